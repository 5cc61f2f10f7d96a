#include "game/common/managers/QuestManager.h"

#include "framework/logger/Log.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WayBack.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Quest.h"
#include "game/component/common/InTurn.h"
#include "game/component/common/LateAnswer.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ReportType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "platform/core/Loop.h"
#include "platform/text/Keyboard.h"
#include "platform/text/TextInput.h"

namespace {

constexpr int MAIN_QUESTS = 1;
constexpr int MOST_WAITS = 300;  // a minute
constexpr Time LOOK = 2s;
constexpr Time SETTLES = 500ms;  // a way back may lead on to a window, which would close others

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

bool isTyping() {
  const TextInput* field = Keyboard::focus();
  return field && !field->text().empty();
}

// A line half typed, a wheel that turns, a drawn card, a new level, a function's flight to its
// place.
bool isSomethingShown() {
  constexpr int WON[] = {WindowType::CardHeroInfoPopWindow, WindowType::WINDOW_CARD_ITEM_MATERIAL,
                         WindowType::WINDOW_CARD_LEVELUP, WindowType::WINDOW_SUIT_COM_ANIMATION};
  return isTyping() || isAnswerAwaited() || EffectManager::isShowing() || isNewsShown() ||
         std::ranges::any_of(WON, &WindowManager::isActiving);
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
  NResponder::add(SCREEN_ENTER_START, life_, [this](int screen) {
    awaitReward();
    if (screen == ScreenType::BATTLE_SCREEN || isLeading()) return;
    if (std::exchange(isPostponed_, false))
      Loop::clock().after(life_, 0ms, [this] { executeTutorial(); });
  });
  NResponder::add(ON_WINDOW_OPEN, life_, [this](int) { looksUntil_ = Loop::clock().now() + LOOK; });
  NResponder::add(ON_WINDOW_CLOSE, life_, [this](int window) {
    if (waitsForRoom_) {
      Loop::clock().after(life_, 0ms, [this] {
        if (waitsForRoom_) executeTutorial();
      });
    }
    if (window != WindowType::WINDOW_QUEST_REWARD) return;
    // Once the window has claimed what it showed.
    Loop::clock().after(life_, 0ms, [this] { showReward(ScreenManager::currentScreen()); });
  });
}

void QuestManager::requestQuestes() { QuestCGMessage::CG_REQUEST_QUEST_LIST(MAIN_QUESTS); }

void QuestManager::listed(int questType, const List<QuestInfoData>& quests) {
  TutorialModal::instance().unlockStage();
  if (questType != MAIN_QUESTS) return;
  auto sorted = quests;  // by the text of the number: 9, 12, 100
  std::ranges::stable_sort(sorted, std::greater(),
                           [](const auto& quest) { return textOf(quest->newbieID); });
  setProperty(&QuestManager::mainQuests, std::move(sorted), Push::Always);
}

void QuestManager::startTutorial(const Ptr<QuestInfoData>& quest) {
  if (currentTutorialQuest_ && currentTutorialQuest_->questID == quest->questID) return;
  note("开始任务引导 ID:" + textOf(quest->questID) + "|新手ID:" + textOf(quest->newbieID));
  if (currentCompleteID_ == quest->questID) return;  // its reward waits
  currentTutorialQuest_ = quest;
  nextStep_ = 0;
  executeTutorial();
}

void QuestManager::executeTutorial(Closed closed) {
  if (!MessageManager::instance().connected()) return;  // that is why the window closed
  const int waiting = waitingWindow(closed);
  const bool isFighting = ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN;
  if (isFighting) {  // nothing covers that, nor cuts its step short
    isPostponed_ = isPostponed_ || waiting != 0;
    if (currentStep_ && !currentStep_->isOver()) return;
  }
  switch (const int window = isFighting ? 0 : waiting) {
    case 0:
      break;
    case WindowType::WINDOW_EVENTTIP:
      return WindowManager::showWindow(window, NoticeOpening{});
    default:
      return WindowManager::setCurrentWindow(window);
  }
  if (isAtLastStep()) return;
  hideTutorial();
  if (!currentTutorialQuest_ || nextStep_ >= currentTutorialQuest_->newbieSteps.size())
    return isFighting ? void() : WayBack::follow();
  WayBack::forget();
  const std::size_t next = nextStep_;
  waitsForRoom_ = false;
  if (TutorialStep::needsNoRoom(*currentTutorialQuest_->newbieSteps[next])) return runNextStep();
  if (pointAtWayOut()) return;
  WindowManager::hideAllWindow();
  NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, false, true);
  if (nextStep_ == next) runNextStep();  // a window that closes may have gone on already
}

// Whoever still uses a window closes it himself.
bool QuestManager::pointAtWayOut() {
  const auto close = UIModelLocator::getUI(std::string(UINameType::BUTTON_WINDOW_CLOSE) + "_" +
                                           textOf(WindowManager::currentWindow()));
  waitsForRoom_ = close && close->isOnStage();
  if (waitsForRoom_) TutorialModal::instance().pointTarget(close, {.direction = Pointer::Below});
  return waitsForRoom_;
}

// By a step that runs, or by the next one as soon as the server has agreed.
bool QuestManager::isLeading() const {
  return currentTutorialQuest_ && currentStep_ &&
         (!currentStep_->isOver() || nextStep_ < currentTutorialQuest_->newbieSteps.size());
}

// Cut short, it would never be finished: no other step takes its place.
bool QuestManager::isAtLastStep() const {
  if (!currentTutorialQuest_ || !currentStep_ || currentStep_->isOver()) return false;
  const auto& quest = *currentTutorialQuest_;
  return currentStep_->questID() == quest.questID && quest.questID != currentCompleteID_ &&
         nextStep_ >= quest.newbieSteps.size();
}

void QuestManager::runNextStep() {
  TutorialModal::instance().unlockStage();
  if (!currentTutorialQuest_) return;
  const auto& steps = currentTutorialQuest_->newbieSteps;
  const int quest = currentTutorialQuest_->questID;
  if (nextStep_ >= steps.size() || isFinished()) return note("任务完成:" + textOf(quest));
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
  isFinished();
}

// What the player has just opened isn't covered at once.
bool QuestManager::isLooking() const {
  const int window = WindowManager::currentWindow();
  return window != ViewNavigator::NONE &&
         (!WindowManager::isOpen(window) || Loop::clock().now() < looksUntil_);
}

void QuestManager::awaitReward() {
  Loop::clock().after(show_, SETTLES, [this] { showReward(ScreenManager::currentScreen()); });
}

// One after the other, and none during a battle.
void QuestManager::showReward(int screen) {
  if (rewards_.empty() || screen == ScreenType::BATTLE_SCREEN) return;
  if (!MessageManager::instance().connected()) return;
  if (WindowManager::isActiving(WindowType::WINDOW_QUEST_REWARD)) return;
  show_.end();
  if ((isLooking() || isSomethingShown()) && waited_++ < MOST_WAITS) {
    Loop::clock().after(show_, 200ms, [this] { showReward(ScreenManager::currentScreen()); });
    return;
  }
  waited_ = 0;
  const QuestReward reward = rewards_.front();
  rewards_.pop_front();
  WindowManager::showWindow(WindowType::WINDOW_QUEST_REWARD, reward, WindowManager::Below::Kept);
}

void QuestManager::reset() {
  hideTutorial();
  mainQuests.clear();
  currentCompleteID_ = -1;
  currentTutorialQuest_.reset();
  currentStep_.reset();
  rewards_.clear();
  isPostponed_ = waitsForRoom_ = false;
}
