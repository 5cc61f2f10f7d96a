#include "framework/model/Data.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/component/common/LateAnswer.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Crossarenaclient.h"

void CrossarenaclientHandler::GC_CROSS_ARENA_FORMATION(const List<Long>& formation,
                                                       const std::string&) {
  BattleModelLocator::getInstance().crossArenaHeros = formation;
}

// The clock belongs to the news: the ranking gets the same data again when its tab is chosen.
void CrossarenaclientHandler::GC_CROSS_ARENA_RANK_PANEL(
    const CrossarenaclientGCMessage::GC_CROSS_ARENA_RANK_PANEL& ranking) {
  constexpr int FINAL = 1;
  if (isLateAnswer(WindowType::WINDOW_CROSSARENA_RANK)) return;
  const Data extra = Data::parse(ranking.extraInfo);
  const bool hasRoad = ranking.inRank == 1 && extra.integer("panel") == FINAL;
  WindowManager::setWindowOpen(WindowType::WINDOW_CROSSARENA_ROAD, hasRoad);
  const int leftTime = extra.integer("leftTime");
  if (leftTime > 0) TimerManager::addClock(ClockType::CLOCK_CROSSARENA_RANK, leftTime);
  ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
  WindowManager::showWindow(WindowType::WINDOW_CROSSARENA_RANK, ranking);
}
