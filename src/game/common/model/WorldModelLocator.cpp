/*
 * Sets up the home world's model and, for as long as it lives, sends requests to guide the player
 * to a city on to the right map's model.
 */
#include "game/common/model/WorldModelLocator.h"

#include "framework/bus/NResponder.h"
#include "framework/util/SingletonFactory.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/constant/ApplicationCMD.h"

WorldModelLocator::WorldModelLocator() : WorldModel(WorldMap::Home) {
  const auto guide = [](WorldType world, int city, const std::string& tip) {
    // Asked at each event, not once at the start, since the same world type means the Quest map
    // during a battle and the War map otherwise.
    const bool isQuest = CrossCountryModelLocator::getInstance().isInBattle;
    const WorldMap between = isQuest ? WorldMap::Quest : WorldMap::War;
    WorldModel::of(world == WorldType::Home ? WorldMap::Home : between).guideToWorldCity(city, tip);
  };
  NResponder::add(ApplicationCMD::GUIDE_TO_CITY, life_, guide);
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { diplomacyCountrys.clear(); });
}

WorldModelLocator& WorldModelLocator::instance() { return singleton<WorldModelLocator>(); }
