#include "game/common/managers/ScreenManager.h"
#include "game/module/world/CrossCountryScreen.h"
#include "game/module/world/CrossWorldScreen.h"
#include "game/module/world/WorldWindows.h"

namespace {

// Of the player's own server.
class World final : public WorldBase {
 public:
  World() : WorldBase(WorldMap::Home) {}
};

}  // namespace

void registWorld() {
  ScreenManager::registScreen<World>(ScreenType::WORLD_SCREEN);
  ScreenManager::registScreen<CrossWorldScreen>(ScreenType::CROSS_WORLD_SCREEN);
  ScreenManager::registScreen<CrossCountryScreen>(ScreenType::CROSS_COUNTRY_SCREEN);
  registWorldWindows();
}
