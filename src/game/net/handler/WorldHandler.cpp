#include "framework/bus/NResponder.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Shared.h"
#include "game/net/protocol/World.h"

namespace {

WorldModelLocator& map() { return WorldModelLocator::instance(); }

}  // namespace

void WorldHandler::GC_WORLD_CITY_INFO_UPDATE(
    const WorldGCMessage::GC_WORLD_CITY_INFO_UPDATE& news) {
  map().chests = news.chests;
  map().totalOutput = news.totalOutput;
  map().militarySupply = news.militarySupply;
  map().maxMilitarySupply = news.maxMilitarySupply;
  map().totalKilled = news.totalKilled;
  map().resetCitys(news.cityInfos, news.capitals);
  map().initFogs(news.fogInfos);
  NResponder::dispatch(ApplicationCMD::GC_WORLD_CITY_INFO_UPDATE, news);
}

void WorldHandler::GC_WORLD_CITY_UPDATE(const Ptr<WorldCityInfoData>& cityInfo,
                                        const std::string&) {
  map().updateCity(cityInfo);
  NResponder::dispatch(ApplicationCMD::GC_WORLD_CITY_UPDATE, cityInfo);
}

void WorldHandler::GC_WORLD_FOG_UPDATE(int fogID, int unlocked, int percentage,
                                       const std::string&) {
  map().updateFog(fogID, unlocked, percentage);
}

void WorldHandler::GC_WORLD_CITY_EXTRA_INFO(int cityID, int output,
                                            const List<BattleCityTroopInfoData>& attackers,
                                            const List<BattleCityTroopInfoData>& defencers,
                                            const std::string&) {
  map().showCity(cityID, output, attackers, defencers);
}

void WorldHandler::GC_WORLD_MOVING_HERO_LIST(const List<HeroMoveInfoData>& heroMoveInfos,
                                             const std::string&) {
  map().mediator().setHerosMove(heroMoveInfos);
}

void WorldHandler::GC_COUNTRY_HELP_DESC(const std::vector<std::string>& desc, const std::string&) {
  ActivityManager::instance().setProperty(&ActivityManager::helpDesc, desc);
}

void WorldHandler::GC_START_MOVE(int heroID, int startCityID, int targetCityID, int chestWillOpen,
                                 const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_START_MOVE, heroID, startCityID, targetCityID,
                       chestWillOpen, WorldType::Home);
}

void WorldHandler::GC_STOP_MOVE(int heroID, int currentCityID, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_STOP_MOVE, heroID, currentCityID, WorldType::Home);
}

void WorldHandler::GC_AUTO_HANGUP_PANEL_INFO(
    const WorldGCMessage::GC_AUTO_HANGUP_PANEL_INFO& panel) {
  auto& hangup = HangupMediator::of(panel.cross > 0 ? WorldType::Cross : WorldType::Home);
  if (hangup.takePanel(panel)) WindowManager::showWindow(WindowType::WINDOW_HANGUP, panel);
}
