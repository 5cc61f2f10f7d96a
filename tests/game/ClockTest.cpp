#include <gtest/gtest.h>

#include <set>

#include "game/common/managers/TimerManager.h"
#include "platform/core/Loop.h"

namespace {

struct ClockTest : testing::Test {
  void TearDown() override { TimerManager::reset(); }

  void listen(const Ptr<TimerClock>& clock) {
    clock->registCallBack(
        scope, [this] { ++ends; },
        [this](double part) {
          ++reports;
          progress = part;
        });
  }
  void pass(Time time, Time step = 16ms) {
    for (; time > 0ms; time -= step) Loop::turn(std::min(time, step));
  }

  Scope scope;
  int ends = 0, reports = 0;
  double progress = -1;
};

TEST_F(ClockTest, ACountdownReportsEachSecondAndItsEnd) {
  const auto clock = TimerManager::addClock(5, 30);
  listen(clock);
  EXPECT_EQ(clock->leftTimeFormat(), "00:30");
  pass(1100ms);
  EXPECT_EQ(reports, 2);
  EXPECT_EQ(clock->leftTimeFormat(), "00:28");
  pass(29s);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(progress, 1);
  EXPECT_FALSE(TimerManager::running());
  listen(clock);
  EXPECT_EQ(ends, 2);
}

TEST_F(ClockTest, StartingAgainKeepsWhoListensAndTheTotalSetsTheStart) {
  listen(TimerManager::addClock("5", 30));
  pass(10s);
  const auto clock = TimerManager::addClock(5, 20, 1000, 1, 80);
  EXPECT_EQ(clock->progress(), 0.75);
  EXPECT_EQ(clock->leftTime(), 20000);
  pass(21s);
  EXPECT_EQ(ends, 1);
}

TEST_F(ClockTest, ALongAbsenceEndsWhatRanOutMeanwhile) {
  listen(TimerManager::addClock("area_item_3", 300));
  TimerManager::addClock("other", 3600);
  Loop::turn(600s);
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(TimerManager::running());
  EXPECT_EQ(TimerManager::getClock("other")->leftTimeFormat(), "50:00");
}

TEST_F(ClockTest, ACountdownOfWeeksReportsNoMoreThanOnceASecond) {
  listen(TimerManager::addClock("festival", 30 * 24 * 3600));
  pass(10s);
  EXPECT_LE(reports, 11);
}

TEST_F(ClockTest, NoSecondIsSkippedHoweverShortTheTurnsOfTheLoopAre) {
  for (const Time turn : {300us, 6944us, 16667us}) {
    const auto clock = TimerManager::addClock(5, 60);
    Scope label;
    std::set<std::string> shown;
    clock->registCallBack(label, nullptr, [&](double) { shown.insert(clock->leftTimeFormat()); });
    pass(31s, turn);
    EXPECT_GE(shown.size(), 30u) << turn.count();
  }
}

TEST_F(ClockTest, AMistakeOfOneListenerCostsTheOtherClocksNothing) {
  TimerManager::addClock("a", 1)->registCallBack(scope, [] { throw std::runtime_error("wrong"); });
  const auto other = TimerManager::addClock("b", 300);
  Loop::turn(100s);
  EXPECT_EQ(other->leftTime(), 200000);
}

TEST_F(ClockTest, AMethodGivenTwiceCountsOnceAndNothingLeftIsToldToo) {
  struct View : Owner {
    void over() { said += "over "; }
    void show(double progress) { said += std::to_string(static_cast<int>(progress * 4)) + " "; }
    std::string said;
  };
  const auto view = make<View>();
  const auto clock = TimerManager::addClock(5, 3, 1000, 1, 4);
  for (int i = 0; i < 2; ++i) clock->registCallBack(view.get(), &View::over, &View::show);
  Loop::turn(3s);
  EXPECT_EQ(view->said, "1 1 4 over ");
  view->said.clear();
  clock->started().add(scope, [&] { view->said += clock->leftTimeFormat() + " "; });
  TimerManager::addClock(5, 0);
  EXPECT_EQ(view->said, "00:00 over ");
}

TEST_F(ClockTest, WhoListensHearsOfTheNextRolesClocksToo) {
  const auto clock = TimerManager::addClock(5, 30);
  listen(clock);
  pass(10s);
  TimerManager::reset();
  EXPECT_EQ(clock->leftTimeFormat(), "00:00");
  EXPECT_EQ(progress, 0);
  TimerManager::addClock(5, 2);
  pass(3s);
  EXPECT_EQ(ends, 1);
}

TEST_F(ClockTest, ACallbackMayRemoveItsClockAndACycleRepeats) {
  const auto clock = TimerManager::addClock(1, 1, 1000, 3);
  listen(clock);
  clock->registCallBack(scope, [] { TimerManager::removeClock(1); });
  pass(2500ms);
  EXPECT_EQ(ends, 0);
  pass(1s);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(TimerManager::getClock(1));
  EXPECT_EQ(TimerManager::addClock(2, -1)->running(), false);
}

}  // namespace
