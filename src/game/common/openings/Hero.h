// What the windows of heroes are given when they open.
#pragma once

#include "game/constant/HeroType.h"

struct TroopsOpening {};  // the first hero who lacks troops

struct TavernOpening {
  int heroType = HeroType::MILITARY;  // whom it offers first
};

// One of the player's heroes is chosen: who trains in a slot, or who wears a weapon's soul.
struct SelectHeroOpening {
  enum class Purpose { Train, WearSoul };
  int id = 0;  // the slot's or the soul's
  Purpose purpose = Purpose::Train;
};
