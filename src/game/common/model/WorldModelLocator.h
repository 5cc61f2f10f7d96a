// What the game knows of a world's map outside of it.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/constant/World.h"

class WorldModelLocator : public Model {
 public:
  static WorldModelLocator& instance(World world = World::Home) {
    struct Cross : WorldModelLocator {};
    return world == World::Home ? singleton<WorldModelLocator>() : singleton<Cross>();
  }

  bool needRefreshCivils = true;  // its advisors have changed
  bool needRefreshWorld = false;  // it is entered anew when it opens next
  bool isInHangup = false;        // heroes march and fight by themselves

  // An activity outside the game, until the player has seen it.
  std::string activityMsg, activityBtnLabel, activityUrl;
};
