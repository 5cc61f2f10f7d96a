/*
 * Plays the server to the arena screen and the window of the best players, and checks which
 * request each tap or opening sends. The screen opens only once its own request is answered, so
 * enter waits for that request and then says the first panel; later panels are said directly to
 * change the state. Reading talk->asked() also empties it, so each check sees just what was sent
 * since the last one.
 */
#include "game/common/managers/ScreenManager.h"
#include "game/common/openings/Battle.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct ArenaTest : CityTest {
  void SetUp() override {
    ScreenManager::unRegisterScene(ScreenType::ARENA_SCREEN);  // others put theirs in its place
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
  }
  void enter(const Json& panel) {
    ScreenManager::setCurrentScreen(ScreenType::ARENA_SCREEN);
    // Each reading empties the record, so the pieces are gathered here until the request turns up
    // among them.
    std::string asked;
    ASSERT_TRUE(
        until([&] { return (asked += talk->asked()).find("CG_ARENA") != asked.npos; }, 5ms));
    EXPECT_FALSE(ScreenManager::isOpen(ScreenType::ARENA_SCREEN));
    Talk::say("GC_ARENA_PANEL", panel);
    ASSERT_TRUE(until([] { return ScreenManager::isOpen(ScreenType::ARENA_SCREEN); }, 5ms));
    settle();
    talk->asked();
  }
  static Json panel(const Json& more = Json::object()) {
    Json panel{{"grade", 1}, {"rank", 12}, {"targets", Json::array({member("Guan Yu", 7)})}};
    panel.update(more);
    return panel;
  }
  static Json member(const std::string& name, int rank) {
    // One more than 2^32, so an id cut to 32 bits would come back as 1.
    return {{"charId", "4294967297"}, {"name", name}, {"rank", rank}, {"level", 9},
            {"hairImg", 1},           {"country", 1}};
  }
  void challenge() {
    const auto name = read("Guan Yu");
    ASSERT_TRUE(name);
    const Rect place = name->bounds(nullptr);
    // The name is just the landmark: the tap lands at the middle of its width, 20 above its top.
    pressAt({place.x + place.width / 2, place.y - 20});
  }

  Ptr<Tips> tips;
};

}  // namespace

TEST_F(ArenaTest, WhatATapOnAnOpponentDoesDependsOnTheFightsThatAreLeft) {
  enter(panel({{"freeChallenge", 2}, {"challengeLeft", 3}}));
  challenge();
  EXPECT_EQ(talk->asked(), "CG_SELECT_ARENA_TARGET");
  EXPECT_EQ(talk->fields("CG_SELECT_ARENA_TARGET")["charId"], "4294967297");
  challenge();
  EXPECT_EQ(talk->asked(), "CG_SELECT_ARENA_TARGET") << "the same one again";
  // Fights are left but no free one, so the tap leads to a payment request instead of the fight.
  Talk::say("GC_ARENA_PANEL", panel({{"challengeLeft", 3}}));
  settle();
  challenge();
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  EXPECT_EQ(talk->fields("CG_REQUEST_CONSUME")["consumeType"], 23);
  Talk::say("GC_FAILED_MSG");
  // A free fight doesn't help when challengeLeft is missing: nothing is sent and the player gets a
  // question.
  Talk::say("GC_ARENA_PANEL", panel({{"freeChallenge", 1}}));
  settle();
  challenge();
  EXPECT_EQ(talk->asked(), "");
  ASSERT_TRUE(tips->question);
  EXPECT_EQ(tips->question->text, text("Arena.countTip"));
}

TEST_F(ArenaTest, TheRewardCanBeClaimedWhenItsTimeHasCome) {
  enter(panel({{"settleTimeLeft", 5}}));
  EXPECT_FALSE(read(text("Arena.rewardGet")));
  Talk::say("GC_ARENA_PANEL", panel());
  // Six seconds outlast the five of the first panel, so a countdown that survived the second panel
  // would show the button here.
  Loop::turn(6s);
  EXPECT_FALSE(read(text("Arena.rewardGet"))) << "the former countdown went on";
  Talk::say("GC_ARENA_PANEL", panel({{"settleTimeLeft", 5}}));
  Loop::turn(6s);
  settle();
  press("Arena.rewardGet");
  EXPECT_EQ(talk->asked(), "CG_DRAW_ARENA_RANK_PRIZE");
}

TEST_F(ArenaTest, TheBestPlayersAreAskedForOnceAtEachOpening) {
  // The repeated 1 and the return to 1 after 2 would both stay silent if an earlier answer were
  // kept.
  for (const int grade : {1, 1, 2, 1}) {
    WindowManager::showWindow(WindowType::WINDOW_TOPMEMBER, TopMemberOpening{grade});
    ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_TOPMEMBER); }, 5ms));
    settle();
    EXPECT_EQ(talk->asked(), "CG_ARENA_TOP");
    EXPECT_EQ(talk->fields("CG_ARENA_TOP")["rankType"], grade);
    WindowManager::hideWindow(WindowType::WINDOW_TOPMEMBER);
    settle();
  }
}
