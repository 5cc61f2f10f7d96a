// The main quests, and the tutorial that leads through the newbie ones: step by step, each of them
// agreed with the server.
#pragma once

#include <deque>

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Quest.h"
#include "platform/core/Clock.h"

class TutorialStep;

struct QuestReward {
  int questID = 0;
  std::string title;
  List<BonusInfoData> bonuses;
};

class QuestManager : public Model {
 public:
  QuestManager();
  static QuestManager& instance() { return singleton<QuestManager>(); }

  List<QuestInfoData> mainQuests;  // the one to do first stands first

  void initialize();
  void requestQuestes();

  void startTutorial(const Ptr<QuestInfoData>& quest);
  // Opens what waits after the login, one window at each call, or goes on with the tutorial.
  enum class Closed { None, Activities };
  void executeTutorial(Closed closed = Closed::None);
  void runNextStep();
  void completeStep(int questID, int stepID);
  void hideTutorial();
  bool leadOn(const QuestInfoData& quest);  // back to the step that waits; false without one

  void endQuest(const QuestReward& reward);
  void reset();  // for a new role, and without the server

 private:
  void listed(int questType, const List<QuestInfoData>& quests);
  bool isLeading() const;
  bool isStepRunning() const;
  bool isAtLastStep() const;
  bool isFinished();
  void openWaiting(int window);
  void awaitRoom();
  bool hasRoomFor(const Ptr<NewbieStepInfoData>& step);
  void pointAtWayOut();
  void stopWaiting();  // for room
  void tryLater(std::function<void()> call);
  void awaitReward();
  void showReward();

  Ptr<QuestInfoData> currentTutorialQuest_;
  Ptr<TutorialStep> currentStep_;
  std::size_t nextStep_ = 0;  // of its steps
  int currentCompleteID_ = 0;
  bool isListed_ = false;            // since the login
  bool isRewarded_ = false;          // for a quest, so that the next list goes on from there
  Scope later_;                      // what has to wait until the player is back
  bool waitsForRoom_ = false;        // until he has closed the window that he uses
  Scope arrow_;                      // which shows him how
  Ptr<NewbieStepInfoData> delayed_;  // the step that had to wait, and the screen on which it did
  int delayedOn_ = 0;
  std::deque<QuestReward> rewards_;
  Scope show_;  // that a reward waits for
  Scope life_;
};
