#include "game/common/managers/QuestManager.h"

#include "framework/logger/Log.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WayBack.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Quest.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ReportType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "platform/core/Loop.h"

namespace {

constexpr int MAIN_QUESTS = 1;
constexpr Time ARROW_RETURNS = 5s;  // after a touch elsewhere
constexpr Time SETTLES = 500ms;     // a way back may lead on to a window, which would close others

void note(const std::string& text) { Log::log("QuestManager", text); }

// The window that has to be seen before the tutorial; none of them: 0.
int waitingWindow(QuestManager::Closed closed) {
  auto& player = PlayerModelLocator::instance();
  if (player.outActivity_OpenEbale) return WindowType::WINDOW_ACTIVITY;
  if (LoginModelLocator::instance().dataEventtip) return WindowType::WINDOW_EVENTTIP;
  // The player has just seen it; what it tells stays until the server says otherwise.
  const bool hasNews = closed != QuestManager::Closed::Activities &&
                       GameFuncModelLocator::instance().hasNewActivity &&
                       player.newActivity_LevelEbale != 0 &&
                       WindowManager::hasWindow(WindowType::WINDOW_EXCITINGACTIVITY);
  return hasNews ? WindowType::WINDOW_EXCITINGACTIVITY : 0;
}

// One after the other, and each closes before the tutorial goes on.
bool isOneOfThem(int window) {
  return window == WindowType::WINDOW_ACTIVITY || window == WindowType::WINDOW_EVENTTIP ||
         window == WindowType::WINDOW_EXCITINGACTIVITY;
}

// In the arena, at war between the servers, or in the homes, the farms and other parts of the city.
bool isAway() {
  using namespace ScreenType;
  constexpr int CONTESTS[] = {ARENA_SCREEN, CROSS_WORLD_SCREEN, SUPREME_SCREEN,
                              CROSS_COUNTRY_SCREEN};
  if (std::ranges::count(CONTESTS, ScreenManager::currentScreen()) > 0) return true;
  const auto city = ScreenManager::isOpen(ScreenType::GAMEWORLD_SCREEN)
                        ? ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)
                        : nullptr;
  return city && city->views().currentView() != ScreenViewType::VIEW_MAIN_CITY;
}

bool isOnMap() {
  const int screen = ScreenManager::currentScreen();
  return screen == ScreenType::MISSION_SCREEN || screen == ScreenType::WORLD_SCREEN;
}

}  // namespace

QuestManager::QuestManager() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { reset(); });
}

void QuestManager::initialize() {
  using namespace ApplicationCMD;
  NResponder::add(GC_QUEST_LIST, life_, [this](int questType, const List<QuestInfoData>& quests) {
    listed(questType, quests);
  });
  NResponder::add(EXECUTE_TUTORIAL, life_, [this] { executeTutorial(); });
  NResponder::add(HIDE_TUTORIAL, life_, [this] { hideTutorial(); });
  NResponder::add(ON_DISCONNECT, life_, [this] { reset(); });
  watchPlayer();
  const auto tryNow = [this] {
    if (waitsForRoom_) Loop::clock().after(later_, 0ms, [this] { executeTutorial(); });
  };
  NResponder::add(ON_WINDOW_CLOSE, life_, tryNow);
  NResponder::add(MAINCITY_AREA_SWITCH, life_, tryNow);
  NResponder::add(SCREEN_ENTER, life_, [tryNow](int screen) {
    if (screen == ScreenType::GAMEWORLD_SCREEN) tryNow();
  });
}

void QuestManager::requestQuestes() { QuestCGMessage::CG_REQUEST_QUEST_LIST(MAIN_QUESTS); }

void QuestManager::listed(int questType, const List<QuestInfoData>& quests) {
  TutorialModal::instance().unlockStage();
  if (questType != MAIN_QUESTS) return;
  auto sorted = quests;  // by the text of the number: 9, 12, 100
  std::ranges::stable_sort(sorted, std::greater(),
                           [](const auto& quest) { return textOf(quest->newbieID); });
  const auto isCurrent = [this](const auto& quest) {
    return quest->questID == currentTutorialQuest_->questID;
  };
  if (waitsForRoom_ && std::ranges::none_of(sorted, isCurrent)) {  // a contest's, which is over
    stopWaiting();
    hideTutorial();
    currentTutorialQuest_.reset();
  }
  setProperty(&QuestManager::mainQuests, std::move(sorted), Push::Always);
  if (WindowManager::currentWindow() != WindowType::WINDOW_QUEST_REWARD) isRewarded_ = false;
  if (!std::exchange(isListed_, true) && !currentTutorialQuest_) executeTutorial();
}

void QuestManager::startTutorial(const Ptr<QuestInfoData>& quest) {
  if (currentTutorialQuest_ && currentTutorialQuest_->questID == quest->questID) return;
  note("开始任务引导 ID:" + textOf(quest->questID) + "|新手ID:" + textOf(quest->newbieID));
  if (currentCompleteID_ == quest->questID) return;  // its reward waits
  currentTutorialQuest_ = quest;
  nextStep_ = 0;
  if (!isRewarded_ && !quest->newbieSteps.empty()) {  // by the clock, or after a defeat
    delayed_ = quest->newbieSteps.front();
    delayedOn_ = 0;
  }
  executeTutorial();
}

void QuestManager::executeTutorial(Closed closed) {
  if (!MessageManager::instance().connected()) return;  // that is why the window closed
  later_.end();
  stopWaiting();
  const bool isBusy = isPlayerBusy();
  if (const int window = waitingWindow(closed)) {
    if (!isBusy) return openWaiting(window);
    awaitRoom();
  }
  if (isAtLastStep()) return;
  if (isBusy && isStepRunning()) return;
  if (!currentTutorialQuest_ || nextStep_ >= currentTutorialQuest_->newbieSteps.size()) {
    hideTutorial();
    return isBusy || !isListed_ ? void() : WayBack::follow();
  }
  const auto& next = currentTutorialQuest_->newbieSteps[nextStep_];
  const bool needsRoom = !TutorialStep::needsNoRoom(*next);
  if (isBusy && needsRoom && !TutorialStep::isBegun(*next))
    return tryLater([this] { executeTutorial(); });
  hideTutorial();
  WayBack::forget();
  if (needsRoom && !hasRoomFor(next)) return;
  if (needsRoom) NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, true);
  runNextStep();
}

void QuestManager::openWaiting(int window) {
  const int open = WindowManager::currentWindow();
  const bool isInUse = open != ViewNavigator::NONE && !isOneOfThem(open);
  if (isInUse || !rewards_.empty()) return awaitRoom();
  window == WindowType::WINDOW_EVENTTIP ? WindowManager::showWindow(window, NoticeOpening{})
                                        : WindowManager::setCurrentWindow(window);
}

// Nor does it come between two steps.
void QuestManager::awaitRoom() {
  tryLater([this] { isLeading() ? awaitRoom() : executeTutorial(); });
}

void QuestManager::tryLater(std::function<void()> call) {
  constexpr Time PERIOD = 200ms;
  Loop::clock().after(later_, PERIOD, std::move(call));
}

// Whoever still uses a window, or looks around in his farms, leaves them himself. An arrow shows
// how, and a tap on the quest does it for him. A jump that has waited elsewhere, or follows no
// reward, fetches nobody from a map.
bool QuestManager::hasRoomFor(const Ptr<NewbieStepInfoData>& step) {
  const int screen = ScreenManager::currentScreen();
  const bool hasComeSince = isOnMap() && step == delayed_ && screen != delayedOn_,
             isInWindow = WindowManager::currentWindow() != ViewNavigator::NONE;
  waitsForRoom_ = isInWindow || (TutorialStep::jumps(*step) && (isAway() || hasComeSince));
  if (!waitsForRoom_) return true;
  if (!isOnMap() || step != delayed_) delayedOn_ = screen;
  delayed_ = step;
  pointAtWayOut();
  Loop::clock().every(arrow_, ARROW_RETURNS, [this](int) {
    if (!TutorialModal::instance().isPointing() && !isPlayerBusy()) pointAtWayOut();
  });
  return false;
}

void QuestManager::pointAtWayOut() {
  const int window = WindowManager::currentWindow();
  const bool isInWindow = window != ViewNavigator::NONE;
  const std::string way = !isInWindow ? UINameType::BUTTON_MAINCITY
                          : window == WindowType::WINDOW_CHANGING_EQUIP
                              ? UINameType::BUTTON_GENERAL_EQUIPRETURE
                              : std::string(UINameType::BUTTON_WINDOW_CLOSE) + "_" + textOf(window);
  TutorialModal::instance().pointTarget(
      UIModelLocator::getUI(way), {.direction = isInWindow ? Pointer::Below : Pointer::Above});
}

void QuestManager::stopWaiting() {
  waitsForRoom_ = false;
  arrow_.end();
}

// By a step that runs, or by the next one as soon as the server has agreed. Where the last one only
// points, it does so until the player finds the time.
bool QuestManager::isLeading() const {
  if (!currentTutorialQuest_ || !currentStep_) return false;
  const auto& steps = currentTutorialQuest_->newbieSteps;
  return nextStep_ < steps.size() ||
         (!currentStep_->isOver() && !steps.empty() && !TutorialStep::onlyPoints(*steps.back()));
}

// Not one of an earlier quest.
bool QuestManager::isStepRunning() const {
  return currentTutorialQuest_ && currentStep_ && !currentStep_->isOver() &&
         currentStep_->questID() == currentTutorialQuest_->questID;
}

// Cut short, it would never be finished: no other step takes its place.
bool QuestManager::isAtLastStep() const {
  return isStepRunning() && currentTutorialQuest_->questID != currentCompleteID_ &&
         nextStep_ >= currentTutorialQuest_->newbieSteps.size();
}

void QuestManager::runNextStep() {
  TutorialModal::instance().unlockStage();
  if (!currentTutorialQuest_) return;
  const auto& steps = currentTutorialQuest_->newbieSteps;
  const int quest = currentTutorialQuest_->questID;
  if (nextStep_ >= steps.size() || isFinished()) return note("任务完成:" + textOf(quest));
  const auto& next = *steps[nextStep_];
  if (isPlayerBusy() && !TutorialStep::onlyPoints(next) && !TutorialStep::isBegun(next))
    return tryLater([this] { runNextStep(); });
  currentStep_ = TutorialStep::create(steps[nextStep_++], quest);
  note("引导下一步:" + textOf(currentStep_->stepID()));
  LoginManager::webLoadingReport(textOf(quest) + textOf(currentStep_->stepID()),
                                 ReportType::STEP_START);
  currentStep_->execute();
}

bool QuestManager::isFinished() {
  const bool isFinished =
      currentTutorialQuest_ && currentTutorialQuest_->questID == currentCompleteID_;
  if (isFinished) {
    stopWaiting();
    hideTutorial();
    currentStep_.reset();
  }
  return isFinished;
}

void QuestManager::completeStep(int questID, int stepID) {
  if (!currentTutorialQuest_ || !currentStep_) return;
  note("试图提交步骤 currentQuestID:" + textOf(currentTutorialQuest_->questID) + "currentStepID:" +
       textOf(currentStep_->stepID()) + "|" + textOf(questID) + "," + textOf(stepID));
  if (currentTutorialQuest_->questID != questID || currentStep_->stepID() != stepID) return;
  note("提交步骤 questID:" + textOf(questID) + "stepID:" + textOf(stepID));
  LoginManager::webLoadingReport(textOf(questID) + textOf(stepID), ReportType::STEP_END);
  TutorialModal::instance().lockStage();
  NewbieCGMessage::CG_FINISH_NEWBIE_STEP(currentTutorialQuest_->newbieID, stepID);
}

void QuestManager::hideTutorial() {
  TutorialStep::hideTalk();
  FloatIcon::dismiss();
  TutorialModal::instance().hide();
}

bool QuestManager::leadOn(const QuestInfoData& quest) {
  if (waitsForRoom_ && currentTutorialQuest_->questID == quest.questID) {  // he has done with it
    stopWaiting();
    WindowManager::hideAllWindow();
    return runNextStep(), true;
  }
  if (!currentStep_ || currentStep_->isOver() || currentStep_->questID() != quest.questID)
    return false;
  if (currentStep_->leadOn()) return true;
  const auto& steps = currentTutorialQuest_->newbieSteps;
  for (std::size_t i = nextStep_ - 1; i-- > 0;) {  // what led to it is still there
    if (TutorialStep::pointBack(*steps[i])) return true;
  }
  return false;
}

void QuestManager::endQuest(const QuestReward& reward) {
  note("任务奖励 ID:" + textOf(reward.questID));
  currentCompleteID_ = reward.questID;
  rewards_.push_back(reward);
  awaitReward();
  if (!currentStep_ || currentStep_->isOver())
    TutorialModal::instance().hide();  // its link's arrow
  isFinished();
}

// One after the other, each once the player has seen what led to it.
void QuestManager::awaitReward() {
  show_.end();
  Loop::clock().after(show_, SETTLES, [this] { whenAtLeisure(show_, [this] { showReward(); }); });
}

void QuestManager::showReward() {
  if (rewards_.empty() || !MessageManager::instance().connected()) return;
  const QuestReward reward = rewards_.front();
  rewards_.pop_front();
  isRewarded_ = true;
  WindowManager::showWindow(WindowType::WINDOW_QUEST_REWARD, reward, WindowManager::Below::Kept);
  if (!rewards_.empty()) awaitReward();
}

void QuestManager::reset() {
  hideTutorial();
  mainQuests.clear();
  isListed_ = false;
  currentCompleteID_ = -1;
  currentTutorialQuest_.reset();
  currentStep_.reset();
  delayed_.reset();
  rewards_.clear();
  later_.end();
  stopWaiting();
}
