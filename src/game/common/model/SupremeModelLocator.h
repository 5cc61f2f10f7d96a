// The tournament between servers: whose line-up is shown.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Shared.h"

class SupremeModelLocator : public Model {
 public:
  static SupremeModelLocator& instance() { return singleton<SupremeModelLocator>(); }

  int formationId = 0;           // the match
  bool formationIsSelf = false;  // the player fights in it
  List<Long> formationHeros;     // his line-up then, else both sides'
  List<BattleRoleInfoData> formationTop;
};
