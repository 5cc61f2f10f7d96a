// The home city as the server keeps account of it.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "server/rules/Areas.h"
#include "server/rules/Battle.h"
#include "server/rules/Country.h"
#include "server/rules/Field.h"
#include "server/rules/Items.h"
#include "server/rules/Plots.h"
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
  std::string confirm(int type, const Json& parameters = Json::array()) {
    return player.ask("CG_CONFIRM_CONSUME",
                      {{"consumeType", type}, {"consumeParameters", parameters}});
  }
  Json last(const std::string& message) {
    for (auto news = player.heard.rbegin(); news != player.heard.rend(); ++news) {
      if (news->first == message) return news->second;
    }
    return {};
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
  const auto strike = [this] { return confirm(ConsumeType::GOLD_HAMMER); };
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
  EXPECT_EQ(number(ROLEBASE_GOLDOFGIFT), gold - 10);
  player.pass(1s);
  EXPECT_EQ(level(2, 8), 1);
  EXPECT_EQ(level(2, 9), 0) << "three were ordered";
}

TEST_F(CityRulesTest, BuildersWithoutWoodSayWhyAndBeginOnceThereIsSome) {
  player.visitor.setNumbers({{ROLEBASE_WOOD, woodFor(0) - 1}});
  EXPECT_EQ(player.ask("CG_START_AUTO_UPGRADE", {{"areaType", 2}}), "");
  EXPECT_EQ(last("GC_FAILED_MSG")["msg"], "Your builders wait: Not enough wood");
  player.pass(1min);
  EXPECT_EQ(last("GC_BUILDING_UPGRADE_QUEUE")["queueList"][0]["busy"], 1);
  player.pass(1min);
  EXPECT_EQ(level(2, 6), 1);
}

TEST_F(CityRulesTest, FreeDrillsAndThoseForGoldAreCountedApart) {
  player.realm.chance.seed(1);  // much luck brings a new level, and gold with it
  const int gold = player.visitor.gold();
  const auto drill = [this](int isPaid) { return confirm(ConsumeType::YAN_WU, {isPaid}); };
  for (int i = 0; i < 5; ++i) EXPECT_EQ(drill(1), "");
  EXPECT_EQ(last("GC_YAN_WU_PANEL")["freeYanWuNum"], 5);
  EXPECT_NE(drill(1), "") << "the rest of the day costs nothing";
  for (int i = 0; i < 5; ++i) EXPECT_EQ(drill(0), "");
  EXPECT_NE(drill(0), "");
  EXPECT_EQ(player.visitor.gold(), gold - 50);
}

TEST_F(CityRulesTest, TenLessonsCostNoMoreGoldThanTheHeroCanLearnFor) {
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 2}});
  Json& hero = player.visitor.role()["heroes"][0];
  EXPECT_EQ(player.ask("CG_MOVE_DRILL", {{"drillId", 1}, {"heroTempleId", hero["heroID"]}}), "");
  player.visitor.setHero(hero, {{"currentExp", 299}});  // 4500 are left to him, a lesson brings 750
  const int gold = player.visitor.gold();
  EXPECT_EQ(confirm(ConsumeType::DRILL_ADD_EXP, {1, 1}), "");
  EXPECT_EQ(player.visitor.gold(), gold - 60);
  EXPECT_EQ(last("GC_DRILL_ADDEXP")["exp"], 4500);
}

TEST_F(CityRulesTest, WhoLooksOnSeesTheDrillsBonusEnd) {
  const auto bonus = [this] { return last("GC_YAN_WU_PANEL")["extraExp"]; };
  for (int i = 0; i < 5; ++i) confirm(ConsumeType::YAN_WU, {0});
  EXPECT_EQ(bonus(), 20);
  player.pass(11min);
  EXPECT_EQ(bonus(), 0);
}

TEST_F(CityRulesTest, TheDrillFieldIsRaisedByBlueprintsAndLeadsToTheirShop) {
  enum { SHOP, UPGRADE, NONE };
  constexpr int BLUEPRINT = 5203, COUPONS = 1004;
  const auto button = [this] {
    player.ask("CG_OPEN_YAN_WU", {});
    return last("GC_YAN_WU_PANEL")["updateMap"];
  };
  const auto raise = [this] { return player.ask("CG_UPDATE_YANWU_FIELD", {}); };
  EXPECT_EQ(button(), NONE);
  player.visitor.role()["functions"].push_back(COUPONS);
  EXPECT_EQ(button(), SHOP);
  EXPECT_NE(raise(), "");
  gainGoods(player.visitor, BLUEPRINT, 2);
  EXPECT_EQ(button(), UPGRADE);
  EXPECT_EQ(raise(), "");
  EXPECT_EQ(countGoods(player.visitor, BLUEPRINT), 1);
  EXPECT_EQ(button(), NONE) << "the player's own level is too low for another one";
}

TEST_F(CityRulesTest, TheTradingHouseGrowsOnlyUntilAllItsMerchantsHaveCome) {
  constexpr int BLUEPRINT = 5202, NOT_YET = 0;
  const auto missing = [&] {
    player.ask("CG_COMMERCE_PANEL", {});
    const Json merchants = last("GC_COMMERCE_PANEL")["merchantInfos"];
    return std::ranges::count(merchants, Json(NOT_YET),
                              [](const Json& one) { return one["state"]; });
  };
  gainGoods(player.visitor, BLUEPRINT, 9);
  while (missing() > 0) ASSERT_EQ(player.ask("CG_COMMERCE_UPDATE", {}), "");
  EXPECT_EQ(last("GC_COMMERCE_PANEL")["couponId"], 0);
  EXPECT_NE(player.ask("CG_COMMERCE_UPDATE", {}), "");
}

TEST_F(CityRulesTest, TradeCoinsBuyTroopTokens) {
  constexpr int TIMBER = 1, HORSES = 5, PRICE = 4;
  const auto trade = [&](int merchant) {
    return player.ask("CG_MERCHANT_EXCHANGE", {{"merchantId", merchant}});
  };
  player.visitor.role()["commerce"]["level"] = 2;
  player.visitor.setNumbers({{ROLEBASE_SILVER, 5000}, {ROLEBASE_SPECIALTOKEN, 0}});
  EXPECT_NE(trade(HORSES), "") << "he has no coins yet";
  for (int i = 0; i < PRICE; ++i) EXPECT_EQ(trade(TIMBER), "");
  EXPECT_EQ(trade(HORSES), "");
  EXPECT_EQ(number(ROLEBASE_SPECIALTOKEN), 2);
  EXPECT_EQ(number(ROLEBASE_COMMERCE_MONEY), 0);
}

TEST_F(CityRulesTest, WhoBeatsAnotherCountrysPlayersTakesSomeOfTheirHeroesEachDay) {
  constexpr int ARENA = 8, MOST = 4;
  const int own = number(ROLEBASE_COUNTRY);
  Json& camp = player.visitor.role()["camp"];
  const auto win = [&](int country, const Json& enemies = {16}) {
    lead(player.visitor,
         {{"type", ARENA},
          {"country", country},
          {"lord", "Cao"},
          {"enemies", enemies},
          {"isSure", true}},
         "", {player.visitor.role()["heroes"][0]["heroUUID"]});
    Field(player.visitor, *shownBattle(player.visitor)).playAll();
    return camp["captives"].size();
  };
  const std::size_t before = camp["captives"].size();
  EXPECT_EQ(win(own % 3 + 1), before) << "there is no camp yet";
  camp["level"] = 1;
  EXPECT_EQ(win(own), before);
  EXPECT_EQ(win(own % 3 + 1), before + 1);
  const Json captive = last("GC_SLAVE_INFO")["slave"];
  EXPECT_EQ(captive["playerName"], "Cao");
  EXPECT_EQ(captive["country"], own % 3 + 1);
  OtherPlayer rival(player.realm, "Sun Quan", own % 3 + 1);
  const Json heroes = heroesOf(player.realm, rival.visitor.id());
  EXPECT_EQ(win(own % 3 + 1, Json::array({heroes[0]})), before + 2);
  EXPECT_EQ(camp["captives"].back()["hero"], heroes[0]["heroID"]);
  for (int i = 0; i < MOST; ++i) win(own % 3 + 1);
  EXPECT_EQ(camp["captives"].size(), before + MOST);
  const Json work = {{"slaveId", captive["id"]}};
  EXPECT_EQ(player.ask("CG_SLAVE_WORK", work), "");
  EXPECT_NE(player.ask("CG_SLAVE_WORK", work), "");
  player.visitor.timers().stop("flight", captive["id"]);
  player.pass(24h);
  EXPECT_EQ(last("GC_SLAVE_LIST")["slaveList"][2]["worked"], 0) << "the new day is told";
  EXPECT_EQ(player.ask("CG_SLAVE_WORK", work), "");
  EXPECT_EQ(win(own % 3 + 1), before + MOST + 1);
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
