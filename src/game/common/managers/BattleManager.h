// What the rest of the game asks about battles.
#pragma once

#include "game/net/protocol/Long.h"

class BattleManager {
 public:
  // The kind of battle that a hero is in, as far as the server has told; BATTLE_TYPE_SIMPLE else.
  // It is that of the player's world, unless his heroes fight by themselves between the servers and
  // this matters.
  enum class CrossAutoAtk { Ignored, Checked };
  static int getHeroBattleType(const Long& heroUUID, CrossAutoAtk cross = CrossAutoAtk::Ignored);

  static void closeAllBattleBeginWindow();  // where armies are lined up
};
