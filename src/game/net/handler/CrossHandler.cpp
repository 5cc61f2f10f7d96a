#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Official.h"
#include "game/net/protocol/Shared.h"
#include "game/net/protocol/World.h"

namespace {

constexpr int NO_CHEST = -1, NO_LEVEL = -1;

auto& officalTokens() { return BattleModelLocator::getInstance().officalTokens(WorldType::Cross); }
WorldModel& map() { return CrossWorldModelLocator::getInstance().model(); }

// The countries' quest has a war of its own, with the same heroes.
void endWar() {
  if (CrossCountryModelLocator::getInstance().isInBattle) return;
  WorldModel::of(WorldMap::War).mediator().clearMoves();
  HangupMediator::of(WorldType::Cross).doStopHangup();
}

}  // namespace

void CrossHandler::GC_CROSS_CITY_UPDATE(const List<WorldCityInfoData>& cityInfos,
                                        const std::vector<int>& capitals, int selfCountry, int,
                                        const std::string&) {
  PlayerModelLocator::instance().crossCountry = selfCountry;
  map().resetCitys(cityInfos, capitals);
  NResponder::dispatch(ApplicationCMD::GC_WORLD_CITY_INFO_UPDATECROSS);
}

void CrossHandler::GC_CROSS_WORLD_CITY_UPDATE(const Ptr<WorldCityInfoData>& cityInfo,
                                              const std::string&) {
  map().updateCity(cityInfo);
}

void CrossHandler::GC_CROSS_WORLD_CITY_EXTRA_INFO(
    const CrossGCMessage::GC_CROSS_WORLD_CITY_EXTRA_INFO& news) {
  if (!map().isCurrentCity(news.cityID)) return;
  map().description1 = news.description1;
  map().description2 = news.description2;
  map().showCity(news.cityID, 0, news.attackers, news.defencers);
  NResponder::dispatch(ApplicationCMD::GC_GUARDS_REFRESH_TIME, NO_LEVEL,
                       news.leftGuardRefreshTimeInSeconds);
}

void CrossHandler::GC_CROSS_ACTIVITY_STATUS(int activityOpen, int roundOpen, const std::string&) {
  auto& war = CrossWorldModelLocator::getInstance();
  war.setProperty(&CrossWorldModelLocator::activityOpen, activityOpen != 0);
  war.setProperty(&CrossWorldModelLocator::roundOpen, roundOpen != 0);
  officalTokens().replace({});
  if (!war.roundOpen) endWar();
}

void CrossHandler::GC_CROSS_SHOW_CITYS(const std::string&) {
  WorldModel::of(WorldMap::War).setProperty(&WorldModel::precondition, true);
}

void CrossHandler::GC_CROSS_START_MOVE(int heroID, int startCityID, int targetCityID,
                                       const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_START_MOVE, heroID, startCityID, targetCityID, NO_CHEST,
                       WorldType::Cross);
  Log::debug(nullptr, "gcStartMove:heroID=" + textOf(heroID) + ", startCityID=" +
                          textOf(startCityID) + ", toCityID=" + textOf(targetCityID));
}

void CrossHandler::GC_CROSS_STOP_MOVE(int heroID, int currentCityID, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_STOP_MOVE, heroID, currentCityID, WorldType::Cross);
  Log::debug(nullptr,
             "gcStopMove:heroID=" + textOf(heroID) + ", currentCityID=" + textOf(currentCityID));
}

void CrossHandler::GC_CROSS_PHANTOM_INFO(int leftTimeInSeconds, int leftPhantomCount,
                                         const std::string&) {
  CrossWorldModelLocator::getInstance().maxPhantomAmount = leftPhantomCount;
  CrossCountryModelLocator::getInstance().isBorrowForbid = leftTimeInSeconds < 0;
  TimerManager::addClock(ClockType::CLOCK_CALLPHANTOM, std::max(leftTimeInSeconds, 0));
  NResponder::dispatch(ApplicationCMD::GC_CROSS_PHANTOM_INFO);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN_LIST(const List<OfficialTokenData>& tokens,
                                                const std::string&) {
  officalTokens().replace(tokens);
}

void CrossHandler::GC_NEW_CROSS_OFFICIAL_TOKEN(const Ptr<OfficialTokenData>& token,
                                               const std::string&) {
  officalTokens().add(token);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN_EXPIRED(int tokenID, const std::string&) {
  officalTokens().remove(tokenID);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN(int tokens, const std::string&) {
  BattleModelLocator::getInstance().setProperty(&BattleState::crossOfficalTokenCount, tokens);
  NResponder::dispatch(ApplicationCMD::GC_OFFICIAL_TOKEN, tokens);
}

void CrossHandler::GC_CROSS_OFFICIAL_TOKEN_COUNT(int count, const std::string&) {
  Log::log(nullptr, "GC_CROSS_OFFICIAL_TOKEN_COUNT:" + textOf(count));
  BattleModelLocator::getInstance().setProperty(&BattleState::crossOfficalTokenCount, count);
}

void CrossHandler::GC_CROSS_EXPEDITION_SUCCESS(int isSucc, const std::string&) {
  const bool isThere =
      ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN &&
      BattleModelLocator::getInstance().battleType == BattleType::BATTLE_TYPE_CROSS;
  if (isSucc == 0 || !isThere) return;
  WindowManager::showWindow(WindowType::WINDOW_FAR_ARMY_START, {}, WindowManager::Below::Kept);
}

void CrossHandler::GC_CROSS_EXPEDITION_TOKENS(int leftExpeditionTokens, const std::string&) {
  BattleModelLocator::getInstance().setProperty(&BattleState::farArmyCount, leftExpeditionTokens);
  NResponder::dispatch(ApplicationCMD::GC_FAR_ARMY_TOKEN, leftExpeditionTokens);
}
