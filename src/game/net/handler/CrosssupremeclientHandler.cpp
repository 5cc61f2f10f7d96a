#include "framework/model/Data.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/common/openings/Supreme.h"
#include "game/constant/SupremeType.h"
#include "game/constant/WindowType.h"

namespace {

SupremeModelLocator& supreme() { return SupremeModelLocator::instance(); }

// By the kind of panel.
constexpr int PANELS[] = {WindowType::WINDOW_SUPREME_DOUBLE_SELF, WindowType::WINDOW_SUPREME_ZHUWEI,
                          WindowType::WINDOW_SUPREME_RESULT, WindowType::WINDOW_SUPREME_RESULT};

}  // namespace

void CrosssupremeclientHandler::GC_CROSS_SUPREME_SCHEDULE(
    const CrosssupremeclientGCMessage::GC_CROSS_SUPREME_SCHEDULE& news) {
  if (news.participant.size() == std::size(SupremeType::SchedulePosition)) {
    supreme().setProperty(&SupremeModelLocator::dataSchedule, news.participant);
  }
  const bool pops = news.pop == 1;
  const bool isShown = WindowManager::isOpen(WindowType::WINDOW_SUPREME_SCHEDULE);
  if (!pops && (!isShown || news.roundInfo.empty())) return;
  SupremeOpening opening{news.roundInfo, news.enterTime, news.onBattle == 1, {}};
  const Data extra = Data::parse(news.extraInfo);
  if (extra.has("desc")) opening.desc = extra.text("desc");
  pops ? ScreenManager::showScreen(ScreenType::SUPREME_SCREEN, opening)
       : WindowManager::showWindow(WindowType::WINDOW_SUPREME_SCHEDULE, opening);
}

void CrosssupremeclientHandler::GC_CROSS_SUPREME_REWARDS_PANEL(
    const CrosssupremeclientGCMessage::GC_CROSS_SUPREME_REWARDS_PANEL& news) {
  if (ScreenManager::currentScreen() != ScreenType::SUPREME_SCREEN) return;
  WindowManager::showWindow(WindowType::WINDOW_SUPREME_REWARD, news);
}

void CrosssupremeclientHandler::GC_CROSS_SUPREME_CONTEST_PANEL(
    const CrosssupremeclientGCMessage::GC_CROSS_SUPREME_CONTEST_PANEL& news) {
  const int kind = news.contestPanelType;
  if (kind < 0 || kind >= static_cast<int>(std::size(PANELS))) return;
  WindowManager::showWindow(PANELS[kind], news, WindowManager::Below::Kept);
}

void CrosssupremeclientHandler::GC_CROSS_SUPREME_FORMATION(
    int id, int myself, const List<Long>& formation, const List<BattleRoleInfoData>& battleRoles,
    const std::string&) {
  supreme().formationId = id;
  supreme().formationIsSelf = myself == 1;
  supreme().formationHeros = supreme().formationIsSelf ? formation : List<Long>();
  supreme().formationTop = supreme().formationIsSelf ? List<BattleRoleInfoData>() : battleRoles;
}
