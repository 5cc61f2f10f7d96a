// What the rest of the game asks about battles.
#pragma once

#include "game/net/protocol/Long.h"

class BattleManager {
 public:
  // The kind of battle that a hero is in; BATTLE_TYPE_SIMPLE when the server has told none. It is
  // looked up in the world where the player is. With `Checked` it is the world between the servers
  // as long as heroes fight there by themselves.
  enum class CrossAutoAtk { Ignored, Checked };
  static int getHeroBattleType(const Long& heroUUID, CrossAutoAtk cross = CrossAutoAtk::Ignored);

  static void closeAllBattleBeginWindow();  // where armies are lined up
};
