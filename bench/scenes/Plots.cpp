// Four builders at work, their countdowns running.
#include "../Scene.h"
#include "game/common/openings/Main.h"
#include "support/City.h"

namespace {

bool buildersWork() {
  auto& views = ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)->views();
  views.showView(ScreenViewType::VIEW_AREA_CITY, AreaOpening{1});
  if (!until([&] { return views.isOpen(ScreenViewType::VIEW_AREA_CITY); }, 5ms)) return false;
  Talk::Json plots = Talk::Json::array();
  for (int index = 0; index < 16; ++index) {
    plots.push_back({{"index", index},
                     {"name", "plot"},
                     {"level", 3},
                     {"modelImage", 1003},
                     {"levelupTime", 3600},
                     {"levelupLeftTime", index < 4 ? 3600 - index : 0},
                     {"canSpeedup", 0}});
  }
  Talk::say("GC_AREA_BUILDING_LIST", {{"areaType", 1}, {"buildings", plots}});
  until([] { return false; }, 5ms, 1s);
  return costsPartOfAll("four builders at work in an area, processor", [](int) {}, 0.1);
}

const Scene PLOTS{"plots", buildersWork};

}  // namespace
