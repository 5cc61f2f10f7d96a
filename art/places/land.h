// The lie of the land, shared by land.cpp (where) and world.cpp (how it is drawn).
#pragma once
#include "art.h"

namespace places {
struct Mark {
  Pt at;
  double size;
  int kind;
  unsigned seed;
};  // 0 mountain 1 wood 2 hill
struct River {
  double width;
  Line way;
};
struct Land {
  Line coast;
  std::vector<River> rivers;
  std::vector<Mark> marks;
};
const Land& land();
}  // namespace places
