// What raises a place, by its goods' id: whether another one is of use, or the place is as high as
// can be. The first one comes with some places, and isn't sold before.
#pragma once

#include "../Rules.h"

struct Blueprints : Rules<Blueprints, int, std::function<bool(Visitor& player)>> {
  using Rules::Rules;
};
