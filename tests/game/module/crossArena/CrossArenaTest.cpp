#include "game/common/managers/TimerManager.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;
using namespace WindowType;

struct CrossArenaTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (!IsSkipped()) WindowManager::setWindowOpen(WINDOW_CROSSARENA_RANK, true);
  }
  void say(const std::string& message, const Json& fields, int window) {
    Talk::say(message, fields);
    ASSERT_TRUE(until([=] { return WindowManager::isOpen(window); }, 5ms));
    settle();
  }
  // The ranking is a page of a group.
  void rank(int panel, const Json& more = Json::object()) {
    Json extra{{"panel", panel}};
    extra.update(more);
    say("GC_CROSS_ARENA_RANK_PANEL",
        {{"inRank", 1}, {"rank", 2}, {"coupon", 30}, {"extraInfo", extra.dump()}},
        GROUP_CROSSARENA_RANK);
    talk->asked();
  }
  static void close(int window) {
    WindowManager::hideWindow(window);
    settle();
  }
  static bool hasRoad() { return WindowManager::openTabs(GROUP_CROSSARENA_RANK)->size() == 2; }
};

}  // namespace

TEST_F(CrossArenaTest, AServerThatKeepsNamingTheSamePhaseIsAskedOncePerSecondAtMost) {
  say("GC_REGIST_PANEL", {{"leftTime", 0}}, WINDOW_CROSSARENA_REGISTER);
  EXPECT_EQ(talk->asked(), "CG_REGIST_QUERY");
  Loop::turn(1100ms);
  EXPECT_NE(talk->asked().find("CG_CROSS_ARENA"), std::string::npos);
  EXPECT_FALSE(WindowManager::isOpen(WINDOW_CROSSARENA_REGISTER));
}

TEST_F(CrossArenaTest, WhoClosesTheSignUpIsNotCalledBackAndTheClockRunsOn) {
  say("GC_REGIST_PANEL", {{"leftTime", 5}}, WINDOW_CROSSARENA_REGISTER);
  close(WINDOW_CROSSARENA_REGISTER);
  talk->asked();
  const auto clock = TimerManager::getClock(ClockType::CLOCK_CROSSARENA_BEGIN);
  ASSERT_TRUE(clock && clock->running()) << "the line-up counts on it";
  Loop::turn(6s);
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(CrossArenaTest, AfterTheLastRoundNoOlderCountdownLeadsOn) {
  say("GC_ROUND_CONTEST_PANEL", {{"leftTime", 5}}, WINDOW_CROSSARENA_RESULT);
  EXPECT_FALSE(read(text("CrossAreana.seeRank")));
  say("GC_ROUND_CONTEST_PANEL", {{"dayEnd", 1}, {"roundEnd", 1}}, WINDOW_CROSSARENA_RESULT);
  talk->asked();
  Loop::turn(6s);
  EXPECT_EQ(talk->asked(), "");
  EXPECT_TRUE(read(text("CrossAreana.battleEnd")));
  EXPECT_TRUE(read(text("CrossAreana.seeRank")));
}

TEST_F(CrossArenaTest, WhatClosingARankingDoesDependsOnItsKind) {
  for (const auto& [panel, asked] : {std::pair(0, ""), {1, ""}, {2, "CG_CROSS_ARENA"}, {3, ""}}) {
    rank(panel, {{"leftTime", panel == 3 ? 60 : 0}});
    EXPECT_EQ(hasRoad(), panel == 1);
    close(GROUP_CROSSARENA_RANK);
    EXPECT_EQ(talk->asked(), asked) << panel;
  }
  rank(3, {{"leftTime", 5}});
  Loop::turn(6s);
  settle();
  EXPECT_FALSE(WindowManager::isOpen(GROUP_CROSSARENA_RANK));
  EXPECT_EQ(talk->asked(), "CG_CROSS_ARENA");
}

TEST_F(CrossArenaTest, TheRoadShowsWhatWasFoughtMeanwhile) {
  rank(1);
  WindowManager::setCurrentWindow(WINDOW_CROSSARENA_ROAD);
  std::string asked;
  ASSERT_TRUE(until([&] { return (asked += talk->asked()).find("BRIEF") != asked.npos; }, 5ms));
  settle();
  EXPECT_FALSE(read(text("common.nothingYet"))) << "the server hasn't told yet";
  Talk::say("GC_CROSS_ARENA_BRIEF_PANEL");
  settle();
  EXPECT_TRUE(read(text("common.nothingYet")));
  Json brief{{"couponCoeff", 1.2f},
             {"roundRecords", Json::array({{{"round", 1}, {"finish", 0}}})},
             {"extraInfo", "{\"leftTime\":9}"}};
  Talk::say("GC_CROSS_ARENA_BRIEF_PANEL", brief);
  settle();
  EXPECT_TRUE(read(text("CrossAreana.noFinish")));
  brief["roundRecords"] =
      Json::array({{{"round", 1}, {"finish", 1}, {"oppName", "Elevenchars"}, {"win", 1}}});
  brief["complete"] = 1;
  Talk::say("GC_CROSS_ARENA_BRIEF_PANEL", brief);
  settle();
  EXPECT_FALSE(read(text("CrossAreana.noFinish")));
  EXPECT_TRUE(read("Elevenc"));
  talk->asked();
  Loop::turn(10s);
  settle();
  EXPECT_FALSE(WindowManager::isOpen(GROUP_CROSSARENA_RANK)) << "its frame would stay empty";
  EXPECT_EQ(talk->asked(), "CG_CROSS_ARENA");
}
