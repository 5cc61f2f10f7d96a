// What raises a place, by its goods' id: whether another one is of use, or the place is as high as
// can be. The first one comes with some places, and isn't sold before.
#pragma once

#include "../Rules.h"
#include "Items.h"

struct Blueprints : Rules<Blueprints, int, std::function<bool(Visitor& player)>> {
  using Rules::Rules;
};

// The first one for this place, once.
inline void bringBlueprint(Visitor& player, Json& place, int blueprint) {
  if (place["level"] > 0 || std::exchange(place["hasBlueprint"], true) == true) return;
  if (countGoods(player, blueprint) == 0) gainGoods(player, blueprint);
}

// Whoever has parted with the first one needs another.
inline bool isNeeded(Visitor& player, const Json& place, int blueprint, int highest) {
  const int level = place["level"];
  return level > 0 ? level < highest
                   : place.value("hasBlueprint", false) && countGoods(player, blueprint) == 0;
}
