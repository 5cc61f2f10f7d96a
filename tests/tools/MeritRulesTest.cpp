#include <gtest/gtest.h>

#include "game/constant/BattleType.h"
#include "server/rules/Field.h"
#include "server/rules/Merits.h"
#include "support/ServerPlayer.h"

namespace {

using namespace BattleType;

struct MeritRulesTest : testing::Test {
  Merits ever() { return meritsOf(player.visitor.role()); }
  Merits on(int day) { return meritsOf(player.visitor.role(), "day", day); }
  void win(int type) {
    for (Json& hero : player.visitor.role()["heroes"]) hero["hp"] = hero["hpMax"];
    ASSERT_EQ(fight(player.visitor, {{"type", type}, {"starts", true}}), "");
    Field(player.visitor, *shownBattle(player.visitor)).decide(0);
  }

  ServerPlayer player;
};

TEST_F(MeritRulesTest, WhatHeDoesCountsOnceForTheDayAndForEver) {
  const int today = player.realm.clock.day();
  win(BATTLE_TYPE_SIMPLE);
  const int kills = ever().kills;
  EXPECT_GT(kills, 0);
  int byHeroes = 0;
  for (const Json& hero : player.visitor.role()["heroes"]) byHeroes += meritsOfHero(hero).kills;
  EXPECT_EQ(byHeroes, kills);
  EXPECT_EQ(ever().duels, 0) << "bandits aren't players";

  player.pass(24h);
  EXPECT_EQ(on(today + 1).kills, 0);
  win(BATTLE_TYPE_ARENA);
  EXPECT_EQ(on(today + 1).duels, 1);
  EXPECT_EQ(ever().kills, kills) << "nobody dies in the arena";
  EXPECT_EQ(on(today).kills, kills) << "yesterday can still be read";
  win(BATTLE_TYPE_CROSS);
  EXPECT_EQ(on(today + 1).duels, 1) << "whoever takes a city has fought no duel";
}

TEST_F(MeritRulesTest, BoardsShowWhatHeDidAndPayItOnce) {
  const auto last = [&](const std::string& message) {
    const auto found = std::find_if(player.heard.rbegin(), player.heard.rend(),
                                    [&](const auto& heard) { return heard.first == message; });
    return found == player.heard.rend() ? Json() : found->second;
  };
  const auto kills = [&] {
    player.ask("CG_REQUEST_KILL_RANK", {});
    return last("GC_KILL_RANK");
  };
  EXPECT_EQ(kills()["currentRoundRank"], 0);
  EXPECT_NE(player.ask("CG_RECEIVE_KILL_CHEST_BONUS", {}), "");
  writeDown(player.visitor, {.kills = 90000, .cities = 10}, {&player.visitor.role()["heroes"][0]});
  const Json today = kills();
  const int place = today["currentRoundRank"];
  EXPECT_EQ(today["ranks"][place - 1]["playerName"], "Liu Bei");
  EXPECT_EQ(today["ranks"][place - 1]["level"], player.visitor.number(ROLEBASE_LEVEL));
  for (int chest = today["chestCount"]; chest > 0; --chest)
    EXPECT_EQ(player.ask("CG_RECEIVE_KILL_CHEST_BONUS", {}), "");
  EXPECT_NE(player.ask("CG_RECEIVE_KILL_CHEST_BONUS", {}), "");
  EXPECT_NE(player.ask("CG_RECEIVE_KILL_RANK_BONUS", {}), "") << "not before midnight";

  const Json cities = {{"rankType", 0}};
  EXPECT_NE(player.ask("CG_RECEIVE_COMMON_RANK_BONUS", cities), "") << "his level is too low";
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 20}});
  player.ask("CG_REQUEST_COMMON_RANK", cities);
  EXPECT_EQ(last("GC_COMMON_RANK")["heros"].size(), 1u) << "who has taken none isn't shown";
  EXPECT_EQ(player.ask("CG_RECEIVE_COMMON_RANK_BONUS", cities), "");
  EXPECT_NE(player.ask("CG_RECEIVE_COMMON_RANK_BONUS", cities), "");

  player.comeBack();
  player.pass(24h);
  EXPECT_EQ(kills()["todayKills"], 0);
  EXPECT_GT(last("GC_KILL_RANK")["lastRoundRank"], 0);
  EXPECT_EQ(player.ask("CG_RECEIVE_KILL_RANK_BONUS", {}), "");
  EXPECT_NE(player.ask("CG_RECEIVE_KILL_RANK_BONUS", {}), "");
}

TEST_F(MeritRulesTest, AllSeeTheSameMedalsAndTheBestOfTheDayIsPaid) {
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  writeDown(other.visitor, {.medals = 900});
  win(BATTLE_TYPE_SIMPLE);
  const auto open = [](OtherPlayer& one) {
    EXPECT_EQ(one.ask("CG_ACHIEVEMENT_PANEL", {}), "");
    return one.told("GC_ACHIEVEMENT_PANEL");
  };
  const Json his = open(other), own = open(player);
  EXPECT_EQ(his["ranks"], own["ranks"]);
  EXPECT_EQ(own["ranks"][0]["charName"], "Zhang Fei");
  EXPECT_EQ(own["achievement"], 5);
  for (const Json& bonus : own["todayRankBonus"])
    EXPECT_GT(bonus["bonusValue"], 0) << own["todayRank"];
  writeDown(player.visitor, {.medals = 95});
  EXPECT_GT(open(player)["todayRank"], 5) << "lords of high level have done more by noon";
  other.leave();
  player.pass(24h);
  EXPECT_EQ(open(player)["achievement"], 0);
  other.comeBack();
  EXPECT_EQ(open(other)["yestodayRank"], 1);
  EXPECT_EQ(other.ask("CG_ACHIEVEMENT_RANK_REWARDS", {}), "");
  EXPECT_NE(other.ask("CG_ACHIEVEMENT_RANK_REWARDS", {}), "");
}

}  // namespace
