#include "framework/bus/NResponder.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ActivityType.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Crossquest.h"

namespace {

CrossCountryModelLocator& quest() { return CrossCountryModelLocator::getInstance(); }

// The scores are there to be read only before the war.
template <typename News>
void showBefore(const News& news) {
  GameFuncModelLocator::instance().openclientSystemList(WindowType::WINDOW_CROSS_COUNTRY_SCORE,
                                                        GameFuncModelLocator::Tab::ShownNow);
  WindowManager::showWindow(WindowType::WINDOW_CROSS_COUNTRY_TASK, news);
}

template <typename News>
void showCity(const News& news) {
  GameFuncModelLocator::instance().closeclientSystemList(WindowType::WINDOW_CROSS_COUNTRY_SCORE);
  WindowManager::showWindow(WindowType::WINDOW_CROSS_COUNTRY_TASK, news);
}

// On its map, also if that still opens, or in a battle there.
bool isThere() {
  return quest().isInCrossCountryScreen ||
         ScreenManager::currentScreen() == ScreenType::CROSS_COUNTRY_SCREEN;
}

// Whoever was there reads at home how it went, once he has seen how his own fight ended.
void leadHome() {
  whenAtLeisure([] {
    if (ScreenManager::currentScreen() != ScreenType::GAMEWORLD_SCREEN)
      ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
    CrossquestCGMessage::CG_OPEN_CROSS_QUEST_PANEL();
  });
}

void decideAll() { std::ranges::fill(quest().questCityStatus, 1); }

}  // namespace

void CrossquestHandler::GC_TRAILER_PANEL_INFO(
    const CrossquestGCMessage::GC_TRAILER_PANEL_INFO& news) {
  showBefore(news);
}

void CrossquestHandler::GC_MATCH_PANEL_INFO(const CrossquestGCMessage::GC_MATCH_PANEL_INFO& news) {
  showBefore(news);
}

void CrossquestHandler::GC_CROSS_QUEST_ONE_DETAILINFOS(
    const CrossquestGCMessage::GC_CROSS_QUEST_ONE_DETAILINFOS& news) {
  showCity(news);
}

void CrossquestHandler::GC_CROSS_QUEST_TWO_DETAILINFOS(
    const CrossquestGCMessage::GC_CROSS_QUEST_TWO_DETAILINFOS& news) {
  showCity(news);
}

void CrossquestHandler::GC_CROSS_QUEST_INFO(const CrossquestGCMessage::GC_CROSS_QUEST_INFO& news) {
  constexpr int RUNS = 1;
  quest().questCityIds = news.questCityIds;
  quest().questCityStatus = news.questCityStatus;
  quest().setProperty(&CrossCountryModelLocator::questName, news.questName);
  quest().setProperty(&CrossCountryModelLocator::questType, news.questType);
  TimerManager::addClock(ClockType::CLOCK_CROSS_COUNTRY_TASK, std::max(news.leftTime, 0));
  List<ActivityInfoData> marks;
  for (const int city : news.questCityIds) {
    if (quest().stateOf(city) != CrossCountryModelLocator::CityState::FoughtOver) continue;
    auto mark = std::make_shared<ActivityInfoData>();
    mark->activityType = ActivityType::CITY_ATK_DEF;
    mark->status = RUNS;
    mark->parameters = {textOf(city)};
    marks.push_back(std::move(mark));
  }
  quest().setProperty(&CrossCountryModelLocator::activities, std::move(marks));
  NResponder::dispatch(ApplicationCMD::GC_CROSS_QUEST_INFO, news);
}

void CrossquestHandler::GC_CROSS_QUEST_START(int start, const std::string&) {
  quest().isInBattle = start > 0;
  decideAll();
  if (quest().isInBattle) return;
  if (isThere()) leadHome();
  WorldModel::of(WorldMap::Quest).mediator().clearMoves();
  HangupMediator::of(WorldType::Cross).doStopHangup();
}

void CrossquestHandler::GC_CROSS_QUEST_OVER(const std::string&) {
  ScreenManager::setLoadingState(false);
  quest().isInBattle = false;
  const bool wasThere = isThere();
  NResponder::dispatch(ApplicationCMD::GC_CROSS_QUEST_OVER);
  decideAll();
  if (wasThere) leadHome();
}
