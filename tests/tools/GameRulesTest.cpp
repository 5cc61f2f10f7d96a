#include <gtest/gtest.h>

#include "support/ServerPlayer.h"

namespace {

struct GameRulesTest : testing::Test {
  void SetUp() override { player.visitor.report("show activities"); }

  Json last(const std::string& message) const {
    for (auto each = player.heard.rbegin(); each != player.heard.rend(); ++each) {
      if (each->first == message) return each->second;
    }
    return {};
  }
  std::string buy(int kind, int parameter) {
    return player.ask("CG_CONFIRM_CONSUME",
                      {{"consumeType", kind}, {"consumeParameters", {parameter}}});
  }
  std::string turn() { return player.ask("CG_ROULETTE", {{"option", 1}}); }
  std::string take() { return player.ask("CG_ROULETTE", {{"option", 2}}); }
  int gold() { return player.visitor.gold(); }

  ServerPlayer player;
};

}  // namespace

TEST_F(GameRulesTest, ATurnOfTheWheelIsFreeOnceADayAndItsPrizeWaits) {
  const int before = gold();
  EXPECT_NE(take(), "");
  EXPECT_EQ(turn(), "");
  EXPECT_NE(turn(), "") << "the first prize still waits";
  EXPECT_EQ(gold(), before);
  player.pass(24h);
  EXPECT_EQ(take(), "") << "also when the wheel's days are over";
  EXPECT_NE(take(), "");
  player.realm.chance.seed(1);  // not the first prize, which a wheel without one shows, too
  EXPECT_EQ(turn(), "");
  const Json drawn = last("GC_ROULETTE_INTENTION")["post"];
  ASSERT_NE(drawn, 0);
  player.pass(3 * 24h);
  EXPECT_EQ(take(), "") << "also when it has come back";
  EXPECT_EQ(last("GC_ROULETTE_INTENTION")["post"], drawn) << "that prize springs up";
}

TEST_F(GameRulesTest, GoldThatIsSpentBringsChestsAndEachIsOpenedOnce) {
  player.visitor.pay({25});
  player.visitor.report("show 5701");
  EXPECT_EQ(last("GC_GOLD_BOX_INTENTION")["currBoxNum"], 2);
  EXPECT_EQ(last("GC_GOLD_BOX_INTENTION")["currRedBagNum"], 1);
  for (int i = 0; i < 2; ++i) EXPECT_EQ(player.ask("CG_GOLD_BOX_RANDOM", {{"randomType", 1}}), "");
  EXPECT_NE(player.ask("CG_GOLD_BOX_RANDOM", {{"randomType", 1}}), "");
  EXPECT_EQ(player.ask("CG_GOLD_BOX_RANDOM", {{"randomType", 2}}), "");
}

TEST_F(GameRulesTest, WishesAndWaterAreFreeAtFirst) {
  constexpr int WISH = 57, WATER = 66;
  int before = gold();
  for (int i = 0; i < 2; ++i) EXPECT_EQ(buy(WISH, 1), "");
  EXPECT_GE(gold(), before) << "the chest for two wishes may hold gold";
  before = gold();
  for (int i = 0; i < 2; ++i) EXPECT_EQ(buy(WATER, 0), "");
  EXPECT_EQ(gold(), before);
  EXPECT_EQ(buy(WATER, 1), "");
  EXPECT_EQ(gold(), before - 20);
  EXPECT_NE(buy(WISH, 9) + buy(WATER, -1), "");
  EXPECT_NE(player.ask("CG_PICK", {}), "") << "it isn't ripe";
  EXPECT_EQ(buy(WATER, 1), "");
  EXPECT_EQ(player.ask("CG_PICK", {}), "");
  EXPECT_NE(player.ask("CG_PICK", {}), "");
}

TEST_F(GameRulesTest, ReelsTurnOnceADay) {
  EXPECT_EQ(player.ask("CG_ASK_DAILY_BONUS", {}), "");
  EXPECT_NE(player.ask("CG_ASK_DAILY_BONUS", {}), "");
  player.pass(24h);
  EXPECT_EQ(player.ask("CG_ASK_DAILY_BONUS", {}), "");
}

TEST_F(GameRulesTest, AGiftBagIsOnSaleForATimeFromItsLevelOn) {
  constexpr int BUY = 63;
  EXPECT_EQ(player.ask("CG_SHOW_LIMIT_SALE_BAG_PANEL", {}), "");
  EXPECT_EQ(last("GC_LIMIT_SALE_PANEL")["allBags"].size(), 1u);
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 2}});
  EXPECT_EQ(player.ask("CG_SHOW_LIMIT_SALE_BAG_PANEL", {}), "");
  EXPECT_EQ(buy(BUY, 2), "");
  EXPECT_NE(buy(BUY, 2), "") << "bought once";
  player.pass(2h);
  EXPECT_NE(buy(BUY, 1), "") << "too late";
  EXPECT_EQ(player.ask("CG_REWARD_CLEARANCE", {{"index", 0}}), "");
  EXPECT_NE(player.ask("CG_REWARD_CLEARANCE", {{"index", 0}}), "");
  EXPECT_NE(player.ask("CG_REWARD_CLEARANCE", {{"index", 8}}), "") << "of a higher level";
}

TEST_F(GameRulesTest, TheDaysOfTributesBeginAnewWithTheFirstClaim) {
  const auto claim = [&](int index) {
    return player.ask("CG_REWARD_CLEARANCE", {{"index", index}});
  };
  player.ask("CG_CLEARANCE_PANEL", {});
  player.pass(15 * 24h);
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 90}});
  EXPECT_EQ(claim(0), "");
  EXPECT_EQ(claim(1), "");
  player.pass(15 * 24h);
  EXPECT_NE(claim(2), "");
}
