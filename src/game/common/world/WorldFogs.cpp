// Regions of the home map that lie under clouds until the player has cleared them.
#include "game/common/managers/Leisure.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/world/WorldModel.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Shared.h"
#include "game/net/protocol/World.h"
#include "platform/core/Loop.h"

namespace {

std::vector<int> citiesOf(const WorldFog& region) {
  auto cities = region.cities;
  cities.push_back(region.city);
  return cities;
}

auto find(const List<WorldFogInfoData>& fogs, int fogID) {
  return std::ranges::find(fogs, fogID, [](const auto& fog) { return fog->fogID; });
}

}  // namespace

void WorldModel::initFogs(List<WorldFogInfoData> fogs) {
  finishedFogs.clear();
  std::erase_if(fogs, [this](const auto& fog) {
    return fog->unlocked != 0 || !roadManager_.fogObjList.contains(fog->fogID);
  });
  std::set<int> covered;
  for (const auto& fog : fogs) {
    const auto cities = citiesOf(*roadManager_.fogObjList[fog->fogID]);
    covered.insert(cities.begin(), cities.end());
  }
  setProperty(&WorldModel::fogCities, std::move(covered));
  setProperty(&WorldModel::fogInfos, std::move(fogs));
}

void WorldModel::updateFog(int fogID, int unlocked, int percentage) {
  constexpr int CLEARED = 100;
  const auto fog = find(fogInfos, fogID);
  if (fog == fogInfos.end()) return;
  (*fog)->unlocked = unlocked;
  const bool isNews = std::exchange((*fog)->percentage, percentage) != percentage;
  updateProperty(&WorldModel::fogInfos);
  if (percentage != CLEARED || !isNews) return;
  finishedFogs.push_back(fogID);
  showFinishedFog();
}

void WorldModel::deleteFogByID(int fogID) {
  std::erase(finishedFogs, fogID);
  const auto region = roadManager_.fogObjList.find(fogID);
  if (region == roadManager_.fogObjList.end()) return;
  auto covered = fogCities;
  for (const int city : citiesOf(*region->second)) {
    covered.erase(city);
    if (const auto known = cityInfoArr.find(city); known != cityInfoArr.end()) {
      known->second->unlocked = 1;
    }
  }
  setProperty(&WorldModel::fogCities, std::move(covered));
  auto left = fogInfos;
  std::erase_if(left, [=](const auto& fog) { return fog->fogID == fogID; });
  setProperty(&WorldModel::fogInfos, std::move(left));
  updateProperty(&WorldModel::cityInfos);
  Loop::clock().after(life_, {}, [this] { showFinishedFog(); });  // once that window has closed
}

void WorldModel::showFinishedFog() {
  const int window = WindowType::WINDOW_FOG_FINISH;
  finishing_.end();
  if (finishedFogs.empty()) return;
  whenFree(finishing_, [=, this] {
    const bool isSeen = ScreenManager::isOpen(screen()) && !WindowManager::isOpen(window);
    if (isSeen && !finishedFogs.empty()) WindowManager::showWindow(window, finishedFogs.front());
  });
}
