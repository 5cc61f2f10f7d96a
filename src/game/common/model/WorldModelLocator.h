// What the game knows of a world's map outside of it.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/constant/WorldType.h"

class WorldModelLocator : public Model {
 public:
  static WorldModelLocator& instance(WorldType world = WorldType::Home);

  bool needRefreshCivils = true;   // its advisors have changed
  bool needRefreshWorld = false;   // it is entered anew when it opens next
  bool isInHangup = false;         // heroes march and fight by themselves
  int currentSelectedHeroID = -1;  // on the map and in the list of heroes
  bool canSelectSoldier = false;   // while a map is open

  // The open map puts its functions here; without a map they do nothing.
  std::function<void(int cityID)> resetMapPlaceByID = [](int) {};
  std::function<void(int from, int to, int heroID)> gatherHero = [](int, int, int) {};

  // An activity outside the game, until the player has seen it.
  std::string activityMsg, activityBtnLabel, activityUrl;
};
