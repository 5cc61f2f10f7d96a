#include <gtest/gtest.h>

#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/RoleProperties.h"
#include "server/rules/CrossMap.h"
#include "server/rules/CrossWar.h"
#include "server/rules/Field.h"
#include "server/rules/Merits.h"
#include "server/rules/Roster.h"
#include "server/rules/World.h"
#include "support/ServerPlayer.h"

namespace {

struct CrossWarRulesTest : testing::Test {
  void SetUp() override {
    player.visitor.isPlaying = true;
    while (phaseOf(player.realm, WAR) != "round") nextPhase(player.realm, WAR);
    player.ask("CG_ENTER_CROSS_MAP", {});
  }
  Json& hero() { return player.visitor.role()["heroes"][0]; }
  std::string march(int to) {
    return player.ask(
        "CG_CROSS_REQUEST_MOVE",
        {{"heroID", hero()["heroID"]}, {"targetCityID", to}, {"passByCities", Json::array()}});
  }
  // Along all of his way, until he is there and has fought.
  void arrive() {
    while (!hero()["cross"]["way"].empty()) {
      const Json next = hero()["cross"]["way"][0];
      player.ask("CG_CROSS_START_MOVE", {{"heroID", hero()["heroID"]}, {"targetCityID", next}});
    }
    player.pass(90s);
  }
  Json last(const std::string& message) const {
    for (auto heard = player.heard.rbegin(); heard != player.heard.rend(); ++heard) {
      if (heard->first == message) return heard->second;
    }
    return {};
  }

  ServerPlayer player;
};

TEST_F(CrossWarRulesTest, AllPlayersOfThisServerStandOnOneBoard) {
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  for (OtherPlayer* each : {static_cast<OtherPlayer*>(&player), &other})
    EXPECT_EQ(each->ask("CG_CROSS_RANK_STAR", {{"rankType", 0}}), "");
  const Json board = player.told("GC_CROSS_RANK_STAR");
  EXPECT_EQ(board, other.told("GC_CROSS_RANK_STAR"));
  for (const char* name : {"Liu Bei", "Zhang Fei"})
    EXPECT_NE(board.dump().find(name), std::string::npos) << name;
}

TEST_F(CrossWarRulesTest, TroopsForGoldComeToTheWorldWhereTheyWereAskedFor) {
  player.visitor.setNumbers({{ROLEBASE_SPECIALTOKEN, 0}, {ROLEBASE_GOLDOFCHARGE, 100}});
  player.visitor.setHero(hero(), {{"hp", 1}});
  player.visitor.setHero(hero(), {{"hp", 1}}, WorldType::Cross);
  player.ask("CG_CROSS_SPEED_RECRUIT", {{"heroUUDID", hero()["heroUUID"]}});
  const Json price = player.told("GC_SPEED_RECRUIT");
  ASSERT_EQ(price["heroUUDID"], hero()["heroUUID"]);
  player.ask("CG_CONFIRM_CONSUME", {{"consumeType", ConsumeType::RECRUIT_CD},
                                    {"consumeParameters", {hero()["heroID"]}}});
  EXPECT_EQ(hero()["cross"]["hp"], hero()["hpMax"]);
  EXPECT_EQ(hero()["hp"], 1);
}

TEST_F(CrossWarRulesTest, WhateverIsBarredNobodyIsCutOff) {
  std::set<int> reached{capitalsOf(Map::War).front()};
  int open = 0, barred = 0;
  for (int round = 0; round < cityCount(Map::War); ++round) {
    for (int city = 1; city <= cityCount(Map::War); ++city) {
      if (isBarred(player.realm, city)) continue;
      for (const int from : std::set(reached)) {
        if (isJoined(from, city, Map::War)) reached.insert(city);
      }
    }
  }
  for (int city = 1; city <= cityCount(Map::War); ++city) {
    isBarred(player.realm, city) ? ++barred : ++open;
  }
  EXPECT_GT(barred, 2);
  EXPECT_EQ(static_cast<int>(reached.size()), open);
  for (const int capital : capitalsOf(Map::War)) EXPECT_FALSE(isBarred(player.realm, capital));
  player.pass(121s);
  EXPECT_FALSE(last("GC_CROSS_SHOW_CITYS").is_null());
}

TEST_F(CrossWarRulesTest, WhoCameIntoServiceSinceMarchesToo) {
  int city = 2;
  while (!isJoined(1, city, Map::War) || isBarred(player.realm, city)) ++city;
  hero().erase("cross");
  EXPECT_NE(player.ask("CG_CROSS_STOP_MOVE", {{"heroID", hero()["heroID"]}}), "") << "not there";
  EXPECT_EQ(march(city), "");
  hero()["isWaiting"] = 1;  // at home his lord has put him in reserve
  arrive();
  player.pass(10min);
  EXPECT_TRUE(hero()["cross"]["cityID"].is_number());
  EXPECT_FALSE(hero()["cross"]["heroState"].get<int>() & BattleType::SOLDIER_STATE_BATTLE);
  hero()["cross"]["hp"] = 100000;  // as if he had put off his gear
  strengthenHeroes(player.visitor);
  EXPECT_EQ(hero()["cross"]["hp"], hero()["hpMax"]);
}

TEST_F(CrossWarRulesTest, AHeroTakesACityThereAndStaysWhereHeIsAtHome) {
  const Json home = hero()["cityID"];
  hero()["hpMax"] = hero()["cross"]["hp"] = 100000;
  int enemy = 0;
  for (int city = 1; city <= cityCount(Map::War) && enemy == 0; ++city) {
    if (!isOwn(player.visitor, city, Map::War) && march(city).empty()) enemy = city;
  }
  ASSERT_GT(enemy, 0);
  const int before = citiesOf(player.realm, Side::Red);
  arrive();
  EXPECT_TRUE(isOwn(player.visitor, enemy, Map::War));
  EXPECT_EQ(hero()["cross"]["cityID"], enemy);
  EXPECT_EQ(hero()["cityID"], home);
  EXPECT_EQ(last("GC_CROSS_MAP_TOP_INFO")["redCityCount"], before + 1);
  const std::string news = player.told("GC_SYSTEM_MESSAGE").dump();
  EXPECT_NE(news.find(" (Server War) has fallen"), std::string::npos) << news;
}

TEST_F(CrossWarRulesTest, TheGuardsOfACapitalAreAwaitedByTheClock) {
  const auto left = [&] {
    const int capital = capitalsOf(Map::War).front();
    EXPECT_EQ(player.ask("CG_REQUEST_CROSS_WORLD_CITY_EXTRA_INFO", {{"cityID", capital}}), "");
    return last("GC_CROSS_WORLD_CITY_EXTRA_INFO")["leftGuardRefreshTimeInSeconds"].get<int>();
  };
  const int before = left();
  player.pass(1s);
  EXPECT_EQ(left() % 300, (before - 1) % 300);
}

TEST_F(CrossWarRulesTest, WhoFightsInBothWorldsIsLedInTheOneThatIsMeant) {
  const auto cityToAttack = [&](Map map) {
    int city = 1;
    while (isOwn(player.visitor, city, map) || sizeOf(city, map) > 2) ++city;
    return city;
  };
  const int near = cityToAttack(Map::Home), far = cityToAttack(Map::War);
  for (const std::size_t place : {0, 1}) {
    Json& each = player.visitor.role()["heroes"][place];
    each.update({{"hp", 5000}, {"hpMax", 5000}});
    each["cross"]["hp"] = 5000;
    sendAtOnce(player.visitor, each["heroID"], near, WorldType::Home);
    sendAtOnce(player.visitor, each["heroID"], far, WorldType::Cross);
  }
  const Json second = player.visitor.role()["heroes"][1]["heroUUID"];
  for (const char* is : {"begun", "running"}) {
    player.ask("CG_ENTER_BATTLEFIELD", {{"heroUUID", second}});
    EXPECT_FALSE((*shownBattle(player.visitor))["form"]["isCross"]) << is;
    player.ask("CG_CROSS_ENTER_BATTLEFIELD", {{"heroUUID", second}});
    EXPECT_TRUE((*shownBattle(player.visitor))["form"]["isCross"]) << is;
  }
  const Json asked{{"heros", {second}}, {"cityId", 0}};
  EXPECT_EQ(player.ask("CG_CROSS_AFFIRM_RETREAT_BATTLE", asked), "");
  EXPECT_FALSE(battleOf(player.visitor, second, WorldType::Cross));
  EXPECT_TRUE(battleOf(player.visitor, second, WorldType::Home));
}

TEST_F(CrossWarRulesTest, WithItsRoundAllIsDecided) {
  int enemy = 0;
  for (int city = 1; city <= cityCount(Map::War) && enemy == 0; ++city) {
    if (!isOwn(player.visitor, city, Map::War) && march(city).empty()) enemy = city;
  }
  const Json second = player.visitor.role()["heroes"][1];
  hero()["hpMax"] = hero()["cross"]["hp"] = 100000;
  sendAtOnce(player.visitor, hero()["heroID"], enemy, WorldType::Cross);
  ASSERT_EQ(cityOf(player.realm, enemy, Map::War)["fighting"], 1);
  player.ask(
      "CG_CROSS_REQUEST_MOVE",
      {{"heroID", second["heroID"]}, {"targetCityID", enemy}, {"passByCities", Json::array()}});
  nextPhase(player.realm, WAR);
  EXPECT_TRUE(isOwn(player.visitor, enemy, Map::War));
  EXPECT_EQ(meritsIn(player.visitor, Map::War).cities, 1);
  const int cities = citiesOf(player.realm, Side::Red);
  cityOf(player.realm, enemy, Map::War)["country"] = 5;
  player.ask("CG_CROSS_STOP_MOVE", {{"heroID", second["heroID"]}});
  player.pass(5min);
  EXPECT_EQ(citiesOf(player.realm, Side::Red), cities - 1) << "nobody fights there any more";
  EXPECT_NE(march(enemy), "");
}

TEST_F(CrossWarRulesTest, ARoundIsClaimedForNothingThenForGold) {
  const auto claim = [&] { return player.ask("CG_CROSS_BATTLE_BONUS_RECEIVE", {}); };
  player.ask("CG_CROSS_BATTLE_BONUS", {});
  EXPECT_FALSE(last("GC_NON_CROSS_BATTLE_BONUS").is_null()) << "it isn't over";
  nextPhase(player.realm, WAR);
  player.ask("CG_CROSS_BATTLE_BONUS", {});
  EXPECT_TRUE(last("GC_CROSS_BATTLE_BONUS").is_null()) << "he only looked on";
  while (phaseOf(player.realm, WAR) != "round") nextPhase(player.realm, WAR);
  writeDown(player.visitor, {.cities = 1}, {}, WorldType::Cross);
  nextPhase(player.realm, WAR);
  player.ask("CG_CROSS_BATTLE_BONUS", {});
  EXPECT_EQ(last("GC_CROSS_BATTLE_BONUS")["occupyCount"], 1) << "others killed all men there";
  while (phaseOf(player.realm, WAR) != "round") nextPhase(player.realm, WAR);
  writeDown(player.visitor, {.kills = 1200, .duels = 3}, {}, WorldType::Cross);
  nextPhase(player.realm, WAR);
  player.visitor.setNumbers({{ROLEBASE_GOLDOFGIFT, 0}, {ROLEBASE_GOLDOFCHARGE, 0}});
  player.ask("CG_CROSS_BATTLE_BONUS", {});
  EXPECT_EQ(last("GC_CROSS_BATTLE_BONUS")["singleCount"], 3);
  EXPECT_EQ(last("GC_CROSS_BATTLE_BONUS")["consumeGold"], 0);
  player.ask("CG_CROSS_ENTER", {});
  const std::chrono::seconds left(last("GC_CROSS_DATA")["startTime"].get<int>());
  EXPECT_EQ(last("GC_CROSS_BATTLE_BONUS")["bonusLimitTime"], left.count());
  player.pass(left - 2s);
  EXPECT_EQ(claim(), "");
  EXPECT_EQ(last("GC_CROSS_BATTLE_BONUS")["consumeGold"], 20);
  EXPECT_EQ(last("GC_CROSS_BATTLE_BONUS")["leftBonusCount"], 2);
  EXPECT_NE(claim(), "") << "he has no gold";
  player.visitor.gain(CapitalType::TYPE_GOLD_CHARGE, 70);
  EXPECT_EQ(claim(), "");
  EXPECT_EQ(claim(), "");
  player.heard.clear();
  player.ask("CG_CROSS_BATTLE_BONUS", {});
  EXPECT_EQ(player.heard.back().first, "GC_NON_CROSS_BATTLE_BONUS");
}

}  // namespace
