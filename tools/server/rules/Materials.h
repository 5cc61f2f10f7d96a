// What markets trade in: materials have numbers of their own.
#pragma once

#include <iterator>

#include "game/constant/CapitalType.h"
#include "game/constant/ItemType.h"

// A `MaterialType` as the `CapitalType` that a purse holds.
inline int currencyOf(int material) {
  using namespace CapitalType;
  constexpr int CURRENCIES[] = {TYPE_NULL,   TYPE_SILVER,   TYPE_WOOD,          TYPE_FOOD,
                                TYPE_STEEL,  TYPE_SOLDIERS, TYPE_GEM,           TYPE_PURIFY_STEEL,
                                TYPE_ADORN,  TYPE_COUPON,   TYPE_CHARACTER_EXP, TYPE_HERO_SPIRIT,
                                TYPE_XINGYUN};
  const bool isKnown = material > 0 && material < static_cast<int>(std::size(CURRENCIES));
  return isKnown ? CURRENCIES[material] : TYPE_NULL;
}
