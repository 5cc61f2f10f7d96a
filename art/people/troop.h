// The parts that soldiers, riders and engines share.
#pragma once
#include "art.h"
namespace people {
struct Pt {
  double x, y;
};
struct Team {
  S cloth, plume;
  bool isLed = false;  // by a general: white horse, golden helmet with long feathers
};
// where the joints are: near arm (a), far arm (b), front leg (f), rear leg (r), each upper and
// lower bone
struct Pose {
  double x = 0, y = 0, lean = 2, nod = 0, au = 18, al = 60, w = 0, bu = 16, bl = 60, fu = 14,
         fl = -2, ru = -12, rl = -18, sway = 0, draw = 0, slide = 0;
  int star = 0, cut = 0;
  bool loose = false;
};
Pose pose(Troop, Move, int frame);
S soldier(Troop, const Team&, const Pose&, bool mounted);
S rider(const Team&, Pose, Move, int frame);
S engine(const Team&, Move, int frame);
}  // namespace people
