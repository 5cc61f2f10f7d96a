/*
 * Switches between four panels laid on the same spot, and between buttons that follow the state of
 * the war. Opening asks the server for the schedule; the answer comes to showData(), which sets
 * the buttons, picks the panel and has waitForRound() ask again when the clock runs out. Panels
 * change through showPanel(), which also chooses between joining and claiming. The reward dialog
 * reports through REWARDS_GONE that nothing is left to claim.
 */
#include "game/module/crossWorld/CrossServerBattleWindow.h"

#include "framework/model/Data.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/constant/WindowType.h"
#include "game/module/crossWorld/BattleMatchScheduleDialog.h"
#include "game/module/crossWorld/CrossBattleCelebrationDialog.h"
#include "game/module/crossWorld/CrossBattleRankDialog.h"
#include "game/module/crossWorld/CrossFetchRewardDialog.h"

namespace {

constexpr Point CORNER{24, 10};
constexpr float BUTTONS = 432, PITCH = 170;

}  // namespace

void CrossServerBattleWindow::initialize() {
  TabWindow::initialize();
  schedule_ = add(make<BattleMatchScheduleDialog>(), CORNER);
  ranks_ = add(make<CrossBattleRankDialog>(CrossBattleRankDialog::Ranking::Servers), CORNER);
  stars_ = add(make<CrossBattleRankDialog>(CrossBattleRankDialog::Ranking::Stars), CORNER);
  celebration_ = add(make<CrossBattleCelebrationDialog>(), CORNER);

  using This = CrossServerBattleWindow;
  makeButton("CrossBattle.rankListBtnName", 24, &This::showRanks);
  makeButton("CrossBattle.starListBtnName", 24 + PITCH, &This::showStars);
  matches_ = makeButton("CrossBattle.matchListBtnName", 24 + 2 * PITCH, &This::askSchedule);
  // Shares its place with matches_; showData() shows one and hides the other.
  celebrate_ = makeButton("CrossBattle.btnCelebration", 24 + 2 * PITCH, &This::showCelebration);
  celebrate_->setVisible(false);
  reward_ = makeButton("CrossBattle.getRewardBtnName", 752, &This::openRewards);
  join_ = makeButton("CrossBattle.join", 752, &This::joinWar);
  showPanel(nullptr);
  always(ApplicationCMD::GC_CROSS_DATA, &This::showData);
  always(REWARDS_GONE, [this] { reward_->setEnabled(false); });
}

Ptr<GButton> CrossServerBattleWindow::makeButton(const char* key, float x,
                                                 void (CrossServerBattleWindow::*action)()) {
  const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {x, BUTTONS});
  made->on(TRIGGERED, this, action);
  return made;
}

void CrossServerBattleWindow::onOpen() {
  // Nothing can be claimed until an answer with "bonus" in it arrives.
  reward_->setEnabled(false);
  askSchedule();
}

void CrossServerBattleWindow::onClose() {
  // Without this the clock could still ask the server on behalf of a closed window.
  waiting_.end();
  showPanel(nullptr);
}

void CrossServerBattleWindow::showPanel(const Ptr<Node>& panel) {
  for (const Ptr<Node>& each :
       {Ptr<Node>(schedule_), Ptr<Node>(ranks_), Ptr<Node>(stars_), Ptr<Node>(celebration_)}) {
    each->setVisible(each == panel);
  }
  // The celebration panel hides both join_ and reward_; elsewhere an open round offers the first
  // and a closed one the second.
  const bool isOn = CrossWorldModelLocator::getInstance().roundOpen,
             hasClaim = panel == celebration_;  // of its own
  join_->setVisible(isOn && !hasClaim);
  reward_->setVisible(!isOn && !hasClaim);
}

// "close" says that the last round has been fought.
void CrossServerBattleWindow::showData(const CrossGCMessage::GC_CROSS_DATA& news) {
  const Data more = Data::parse(news.extraInfo);
  const bool isOver = more.has("close");
  // Empty extra info tells nothing about the prizes, so the button keeps its state.
  if (!news.extraInfo.empty()) reward_->setEnabled(more.has("bonus"));
  matches_->setVisible(!isOver);
  celebrate_->setVisible(isOver);
  isOver ? schedule_->count(news) : schedule_->show(news);
  // News can come while the window is closed: the buttons follow it, but no panel is shown and no
  // new wait begins.
  if (!isOpen()) return;
  isOver ? showRanks() : showPanel(schedule_);
  waitForRound();
}

// Once it begins, or the prizes of the last one are gone, what the player looks at is out of date.
void CrossServerBattleWindow::waitForRound() {
  // Each answer starts a new wait; ending the old one first keeps a single callback on the clock.
  waiting_.end();
  const auto clock = TimerManager::getClock(BattleMatchScheduleDialog::UNTIL_ROUND);
  if (!clock || clock->leftTime() <= 0) return;
  clock->registCallBack(waiting_, [this] {
    // celebrate_ is the button, seen once the war is over: from then on it asks whichever panel is
    // open. Before that only a visible schedule asks, so a player reading a ranking isn't moved
    // off it.
    if (schedule_->visible() || celebrate_->visible()) askSchedule();
  });
}

void CrossServerBattleWindow::showRanks() {
  showPanel(ranks_);
  ranks_->refreshData();
}

void CrossServerBattleWindow::showStars() {
  showPanel(stars_);
  stars_->refreshData();
}

void CrossServerBattleWindow::askSchedule() { CrossCGMessage::CG_CROSS_ENTER(); }

void CrossServerBattleWindow::showCelebration() {
  showPanel(celebration_);
  CrossCGMessage::CG_CROSS_COUNTRY_BONUS();
}

void CrossServerBattleWindow::joinWar() {
  ScreenManager::setCurrentScreen(ScreenType::CROSS_WORLD_SCREEN);
  WindowManager::hideWindow(WindowType::GROUP_CROSS_RANK);
}

void CrossServerBattleWindow::openRewards() {
  WindowManager::showWindow(WindowType::WINDOW_CROSS_REWARD, {}, WindowManager::Below::Kept);
}
