#include "game/common/managers/ScreenManager.h"
#include "game/module/world/WorldBase.h"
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
  registWorldWindows();
}
