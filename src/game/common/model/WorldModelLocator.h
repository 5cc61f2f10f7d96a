// The world of the player's own server, and what the game knows besides its map.
#pragma once

#include "game/common/world/WorldModel.h"

struct DiplomacyCountryData;

class WorldModelLocator : public WorldModel {
 public:
  WorldModelLocator();
  static WorldModelLocator& instance();

  List<DiplomacyCountryData> diplomacyCountrys;  // whose tribes can't like the player any better

  // An activity outside the game, until the player has seen it.
  std::string activityMsg, activityBtnLabel, activityUrl;

 private:
  Scope life_;
};
