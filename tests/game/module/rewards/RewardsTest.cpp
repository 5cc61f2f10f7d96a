/*
 * Checks when rewards are asked for and when they are granted. The first test runs the client and
 * its clock; the others put requests to a ServerPlayer, whose ask returns an empty text on success
 * and a reason on refusal. Time there moves only by pass, so waits of days take no real time.
 */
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
  // Zero seconds means that the reward is ready, and the client asks at once. If the server
  // repeats it, the next question has to wait about a second, or the two would answer each other
  // without pause.
  Talk::say("GC_CLOCK_BONUS_TIME", {{"seconds", 0}});
  EXPECT_EQ(talk->asked(), "CG_CLOCK_BONUS");
  Talk::say("GC_CLOCK_BONUS_TIME", {{"seconds", 0}});
  EXPECT_EQ(talk->asked(), "");
  Loop::turn(1100ms);
  EXPECT_EQ(talk->asked(), "CG_CLOCK_BONUS");
  // The later clock replaces the earlier: nothing is due after 20 seconds, and one question goes
  // out after 31, not a second one for the 90.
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
  // The code is worth 5000 silver and pack 1 another 3000, which makes 8000 in the end. The
  // refused attempts must add nothing.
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
  // Three minutes in the game are too few for the second reward, and the hour away does not count.
  // Two more minutes make five, and then it is granted.
  player.pass(3min);
  player.leave();
  player.pass(1h);
  player.comeBack();
  EXPECT_NE(player.ask("CG_DRAW_CLOCK_BONUS", {}), "");
  player.pass(2min);
  EXPECT_EQ(player.ask("CG_DRAW_CLOCK_BONUS", {}), "") << "the wait has gone on";
}

TEST(GiftRulesTest, GiftsAndLevelGiftsTakeTurnsInOnePlaceOfTheMenu) {
  constexpr int GIFTS = 43, LEVEL_GIFTS = 90;
  ServerPlayer player;
  for (const int function : {GIFTS, LEVEL_GIFTS})
    player.visitor.role()["functions"].push_back(function);
  const auto shown = [&] {
    player.visitor.report("look");
    // Both functions count as shown until a message says otherwise. The messages are read in
    // order, so the latest state of each wins.
    std::map<int, bool> shows{{GIFTS, true}, {LEVEL_GIFTS, true}};
    for (const auto& [message, fields] : player.heard) {
      if (message != "GC_CONDITION_CHAR_FUNC_STATES") continue;
      for (const Json& each : fields["funcs"]) shows[each["funcId"]] = each["state"] == 1;
    }
    return std::pair(shows[GIFTS], shows[LEVEL_GIFTS]);
  };
  EXPECT_EQ(shown(), std::pair(true, true)) << "packs wait, and the menu shows the first";
  // Once all three packs are taken, the gifts leave the menu to the level gifts. When their sale
  // ends after an hour the gifts return, until level 2 starts another sale.
  for (const char* pack : {"1", "2", "3"}) player.ask("CG_GET_PRIZE", {{"id", pack}});
  EXPECT_EQ(shown(), std::pair(false, true));
  player.pass(61min);
  EXPECT_EQ(shown(), std::pair(true, false)) << "the sale is over";
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 2}});
  EXPECT_EQ(shown(), std::pair(false, true)) << "a new level brings the next";
}

TEST(GiftRulesTest, TributeComesForSomeDaysFromTheFirstLookOn) {
  ServerPlayer player;
  const auto claim = [&](int index) {
    return player.ask("CG_REWARD_CLEARANCE", {{"index", index}});
  };
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 3}});
  // Thirty days pass before the first look, yet the full 14 days, or 1209600 seconds, are left, so
  // the time runs from the look and not from the level.
  player.pass(30 * 24h);
  player.ask("CG_CLEARANCE_PANEL", {});
  EXPECT_EQ(player.heard.back().second["leftTime"], 14 * 24 * 3600);
  EXPECT_EQ(claim(0), "");
  player.pass(14 * 24h);
  EXPECT_NE(claim(1), "");
  // On the return the client must be told to close function 3501, as a refused claim alone would
  // leave it in the menu.
  player.comeBack();
  const bool isClosed = std::ranges::any_of(player.heard, [](const auto& news) {
    return news.first == "GC_CLOSE_FUNC_LIST" && news.second["functions"][0] == 3501;
  });
  EXPECT_TRUE(isClosed);
}
