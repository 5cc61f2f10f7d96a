// What the game knows of battles outside of them.
#pragma once

#include <functional>
#include <map>

#include "framework/util/SingletonFactory.h"
#include "game/constant/WorldType.h"

class BattleModelLocator : public Model {
 public:
  static BattleModelLocator& getInstance() { return singleton<BattleModelLocator>(); }

  int freePhantomAmount = 0;
  bool isAutoBattle = false;
  bool isBattling = false;
  int currentBattleType = 0, countryBattleCityID = 0;

  // Show the menu's summons anew, for the world where the player is now.
  std::function<void()> fixOfficalTokenChange = [] {}, fixPersonalTokenChange = [] {};

  // The kind of battle that each hero is in, by the hero's id.
  std::map<std::string, int>& heros(WorldType world) {
    return world == WorldType::Home ? home_ : cross_;
  }

 private:
  std::map<std::string, int> home_, cross_;
};
