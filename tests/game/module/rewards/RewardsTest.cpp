#include "game/constant/WindowType.h"
#include "support/CityTest.h"
#include "support/ServerPlayer.h"

namespace {

struct RewardsTest : CityTest {};

int silverOf(ServerPlayer& player) { return player.visitor.number(ROLEBASE_SILVER); }

}  // namespace

TEST_F(RewardsTest, AServerThatKeepsSayingNowIsAskedOnceASecond) {
  WindowManager::setCurrentWindow(WindowType::WINDOW_HOURREWARD);
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_HOURREWARD); }, 5ms));
  talk->asked();
  Talk::say("GC_CLOCK_BONUS_TIME", {{"seconds", 0}});
  EXPECT_EQ(talk->asked(), "CG_CLOCK_BONUS");
  Talk::say("GC_CLOCK_BONUS_TIME", {{"seconds", 0}});
  EXPECT_EQ(talk->asked(), "");
  Loop::turn(1100ms);
  EXPECT_EQ(talk->asked(), "CG_CLOCK_BONUS");
  Talk::say("GC_CLOCK_BONUS_TIME", {{"seconds", 90}});
  Talk::say("GC_CLOCK_BONUS_TIME", {{"seconds", 30}});
  Loop::turn(20s);
  EXPECT_EQ(talk->asked(), "");
  Loop::turn(11s);
  EXPECT_EQ(talk->asked(), "CG_CLOCK_BONUS") << "once, though the clock was started twice";
}

TEST(GiftRulesTest, WhatIsGivenIsGivenOnce) {
  ServerPlayer player;
  const int before = silverOf(player);
  EXPECT_NE(player.ask("CG_EXCHANGE_GIFT", {{"code", "NOTHING"}}), "");
  EXPECT_EQ(player.ask("CG_EXCHANGE_GIFT", {{"code", "TAOYUAN"}}), "");
  EXPECT_NE(player.ask("CG_EXCHANGE_GIFT", {{"code", "TAOYUAN"}}), "");
  EXPECT_EQ(silverOf(player), before + 5000);
  EXPECT_EQ(player.ask("CG_GET_PRIZE", {{"id", "1"}}), "");
  EXPECT_NE(player.ask("CG_GET_PRIZE", {{"id", "1"}}), "");
  EXPECT_EQ(silverOf(player), before + 8000);
}

TEST(GiftRulesTest, OnlyTimeInTheGameIsRewarded) {
  ServerPlayer player;
  player.comeBack();
  EXPECT_NE(player.ask("CG_DRAW_CLOCK_BONUS", {}), "");
  player.pass(61s);
  EXPECT_EQ(player.ask("CG_DRAW_CLOCK_BONUS", {}), "");
  EXPECT_NE(player.ask("CG_DRAW_CLOCK_BONUS", {}), "");
  player.leave();
  player.pass(1h);
  player.comeBack();
  EXPECT_NE(player.ask("CG_DRAW_CLOCK_BONUS", {}), "");
}
