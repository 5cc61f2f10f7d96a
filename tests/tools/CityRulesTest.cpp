// The home city as the server keeps account of it.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "server/rules/Areas.h"
#include "server/rules/Country.h"
#include "support/ServerPlayer.h"

namespace {

// Of a lord without office in a young country, so that only his buildings yield.
struct CityRulesTest : testing::Test {
  CityRulesTest() {
    countryIn(player.realm, player.visitor.number(ROLEBASE_COUNTRY))["level"] = 0;
    player.visitor.setNumbers({{ROLEBASE_OFFICIAL_LEVEL, 0}});
    tellSpeeds(player.visitor);
  }

  int number(int property) { return player.visitor.number(property); }
  std::string raise(int area, int index) {
    return player.ask("CG_UPGRADE_BUILDING", {{"areaType", area}, {"index", index}});
  }
  int level(int area, int index) {
    return player.visitor
        .role()["areas"][std::to_string(area)]["levels"][static_cast<std::size_t>(index)];
  }
  ServerPlayer player;
};

TEST_F(CityRulesTest, ABuildingIsPaidTakesItsTimeAndRaisesTheOutput) {
  const int silver = number(ROLEBASE_SILVER), speed = number(ROLEBASE_SILVER_OUTPUT_SPEED),
            limit = number(ROLEBASE_SILVER_MAX);
  EXPECT_EQ(raise(1, 6), "");
  EXPECT_EQ(number(ROLEBASE_SILVER), silver - 200);
  EXPECT_NE(raise(1, 6), "");
  EXPECT_EQ(raise(1, 12), "");
  EXPECT_NE(raise(1, 7), "") << "both builders are busy";
  EXPECT_NE(raise(9, 0), "");
  player.leave();
  player.pass(61s);
  player.comeBack();
  EXPECT_EQ(level(1, 6), 1);
  EXPECT_EQ(number(ROLEBASE_SILVER_OUTPUT_SPEED), speed / 6 * 7) << "six homes stood there";
  EXPECT_EQ(number(ROLEBASE_SILVER_MAX), limit + 5000);
}

TEST_F(CityRulesTest, TheGoldenHammerIsFreeOnceAndOnlyWhereSomethingIsBuilt) {
  const auto strike = [this] {
    return player.ask("CG_CONFIRM_CONSUME", {{"consumeType", ConsumeType::GOLD_HAMMER},
                                             {"consumeParameters", Json::array()}});
  };
  const int gold = number(ROLEBASE_GOLDOFGIFT);
  EXPECT_NE(strike(), "");
  EXPECT_EQ(number(ROLEBASE_FREE_GOLD_HAMMER_AMOUNT), 1);
  player.ask("CG_START_AUTO_UPGRADE", {{"areaType", 2}});
  EXPECT_EQ(strike(), "");
  EXPECT_EQ(number(ROLEBASE_FREE_GOLD_HAMMER_AMOUNT), 0);
  EXPECT_EQ(number(ROLEBASE_GOLDOFGIFT), gold);
  player.pass(1s);
  EXPECT_EQ(level(2, 6) + level(2, 7), 2);
  EXPECT_EQ(strike(), "");
  EXPECT_EQ(number(ROLEBASE_GOLDOFGIFT), gold - 20);
  player.pass(1s);
  EXPECT_EQ(level(2, 8), 1);
  EXPECT_EQ(level(2, 9), 0) << "three were ordered";
}

TEST_F(CityRulesTest, SilverGrowsWithTimeFasterForGoldAndNeverPastItsLimit) {
  const int before = number(ROLEBASE_SILVER), speed = number(ROLEBASE_SILVER_OUTPUT_SPEED);
  player.pass(1h);
  EXPECT_EQ(number(ROLEBASE_SILVER), before + speed);
  EXPECT_EQ(
      player.ask("CG_CHANGE_INCOME_MODE", {{"areaType", 1}, {"incomeMode", 2}, {"timeMode", 1}}),
      "");
  player.pass(1h);
  EXPECT_EQ(number(ROLEBASE_SILVER), before + 3 * speed);
  player.pass(24h);
  EXPECT_EQ(number(ROLEBASE_SILVER_OUTPUT_SPEED), speed) << "it was bought for a day";
  player.visitor.setNumbers({{ROLEBASE_SILVER, 49999}});
  player.pass(1h);
  EXPECT_EQ(number(ROLEBASE_SILVER), 50000);
  player.visitor.setNumbers({{ROLEBASE_SILVER, 60000}});
  player.pass(1h);
  EXPECT_EQ(number(ROLEBASE_SILVER), 60000) << "rewards may go beyond it";
}

}  // namespace
