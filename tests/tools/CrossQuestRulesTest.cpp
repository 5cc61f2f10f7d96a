#include <gtest/gtest.h>

#include "game/constant/BattleType.h"
#include "server/rules/CrossMap.h"
#include "server/rules/CrossQuest.h"
#include "server/rules/CrossWar.h"
#include "server/rules/Tokens.h"
#include "support/ServerPlayer.h"

namespace {

struct CrossQuestRulesTest : testing::Test {
  static constexpr int FIRST = 31, SECOND = 30;  // the quest's cities

  void SetUp() override {
    player.visitor.isPlaying = true;
    reach(QUEST, "battle");
    player.ask("CG_ENTER_CROSS_MAP", {});
  }
  void reach(const char* contest, const char* phase) {
    while (phaseOf(player.realm, contest) != phase) nextPhase(player.realm, contest);
  }
  Json& hero() { return player.visitor.role()["heroes"][0]; }
  Json last(const std::string& message) const {
    for (auto heard = player.heard.rbegin(); heard != player.heard.rend(); ++heard) {
      if (heard->first == message) return heard->second;
    }
    return {};
  }
  Json win(int city) {
    player.ask("CG_CROSS_QUEST_PANEL", {{"cityId", city}});
    return last(city == FIRST ? "GC_CROSS_QUEST_ONE_DETAILINFOS"
                              : "GC_CROSS_QUEST_TWO_DETAILINFOS")["win"];
  }

  ServerPlayer player;
};

TEST_F(CrossQuestRulesTest, SummonedHeroesTakeACityAndDecideTheQuest) {
  const auto claim = [&] {
    return player.ask("CG_CROSS_QUEST_BONUS_RECEIVE", {{"cityId", FIRST}});
  };
  const Json call = last("GC_NEW_CROSS_OFFICIAL_TOKEN")["token"];
  EXPECT_EQ(call["cityID"], FIRST);
  hero()["cross"]["hp"] = 100000;
  const Json answer = {{"tokenID", call["tokenID"]}, {"heros", {hero()["heroID"]}}};
  EXPECT_EQ(player.ask("CG_RECEIVE_CROSS_OFFICIAL_TOKEN", answer), "");
  EXPECT_EQ(hero()["cross"]["cityID"], FIRST);
  EXPECT_NE(claim(), "") << "it isn't decided";
  OtherPlayer other(player.realm, "Zhang Fei", 2);
  const auto calls = [&] {
    tellCalls(other.visitor);
    return other.told("GC_CROSS_OFFICIAL_TOKEN_LIST")["tokens"].size();
  };
  EXPECT_EQ(calls(), 1u);
  player.pass(31s);
  EXPECT_EQ(calls(), 0u) << "it is taken";
  EXPECT_EQ(last("GC_CROSS_QUEST_INFO")["questCityStatus"], Json({1, 0}));
  EXPECT_EQ(last("GC_CROSS_QUEST_INFO")["questName"], "Cities to Take") << "the second one";
  EXPECT_EQ(win(FIRST), 1);
  EXPECT_GT(meritsIn(player.visitor, Map::Quest).kills, 0);
  EXPECT_EQ(claim(), "");
  EXPECT_NE(claim(), "") << "once";
  const auto reward = [&] {
    win(FIRST);
    return last("GC_CROSS_QUEST_ONE_DETAILINFOS")["characterRankInfo"]["rankBonuses"];
  };
  const Json claimed = reward();
  writeDown(player.visitor, {.kills = 100000}, {}, WorldType::Cross);
  EXPECT_EQ(reward(), claimed) << "what he does later brings no more";

  decideCity(player.realm, SECOND, 9);
  EXPECT_EQ(phaseOf(player.realm, QUEST), "battle") << "the victors may look around";
  player.pass(31s);
  EXPECT_EQ(phaseOf(player.realm, QUEST), "results");
  EXPECT_FALSE(last("GC_CROSS_QUEST_OVER").is_null());
  EXPECT_EQ(win(SECOND), 0);

  player.ask("CG_CROSS_SCROCE_RANK_PANEL", {});
  const Json board = last("GC_CROSS_SCROCE_RANK_PANEL")["models"];
  const auto own =
      std::ranges::find(board, "Luoyang", [](const Json& row) { return row["serverName"]; });
  ASSERT_NE(own, board.end());
  EXPECT_EQ((*own)["score"], 1290) << "a victory counts";
}

TEST_F(CrossQuestRulesTest, ARewardThatNobodyClaimedIsPaidOnceAtTheEndAlsoToWhoIsAway) {
  OtherPlayer away(player.realm, "Zhang Fei", 2), loser(player.realm, "Sun Quan", 3);
  OtherPlayer* const all[] = {&player, &away, &loser};
  for (OtherPlayer* each : all) writeDown(each->visitor, {.kills = 200000}, {}, WorldType::Cross);
  away.leave();
  away.visitor.role().erase("crossquest");  // he has been away for long
  for (const int city : {FIRST, SECOND})
    decideCity(player.realm, city, countryOf(player.visitor, Map::Quest));
  const int atFirst = player.visitor.number(ROLEBASE_COUPON);
  const auto claim = [&](int city) {
    return player.ask("CG_CROSS_QUEST_BONUS_RECEIVE", {{"cityId", city}});
  };
  const auto coupons = [&] {
    Json won;
    for (OtherPlayer* each : all) won.push_back(each->visitor.number(ROLEBASE_COUPON) - atFirst);
    return won;
  };
  EXPECT_EQ(claim(FIRST), "");
  const int prize = coupons()[0];
  EXPECT_GT(prize, 0);
  reach(QUEST, "results");
  EXPECT_EQ(coupons(), Json({prize, 0, 0})) << "there is still time";
  reach(QUEST, "trailer");
  EXPECT_EQ(coupons(), Json({2 * prize, 2 * prize, 0}));
  const auto news = [](OtherPlayer& who) { return who.visitor.role()["news"].size(); };
  EXPECT_EQ(news(player), 1u);
  EXPECT_EQ(news(away), 2u);
  EXPECT_EQ(news(loser), 0u);
  EXPECT_NE(claim(SECOND), "") << "from a window that is still open";
  reach(QUEST, "battle");
  reach(QUEST, "trailer");
  EXPECT_EQ(coupons(), Json({2 * prize, 2 * prize, 0}));
}

TEST_F(CrossQuestRulesTest, OfTwoFriendsOneStandsHigher) {
  OtherPlayer other(player.realm, "Sun Quan", 3);
  writeDown(player.visitor, {.kills = 200000}, {}, WorldType::Cross);
  writeDown(other.visitor, {.kills = 300000}, {}, WorldType::Cross);
  EXPECT_EQ(fameIn(other.visitor, Map::Quest).rank, "1");
  EXPECT_EQ(fameIn(player.visitor, Map::Quest).rank, "2");
}

TEST_F(CrossQuestRulesTest, WhoHasOnlyLookedAtTheMapIsNotCalledHome) {
  player.visitor.report("CG_REQUEST_QUEST_LIST");  // he is at home again
  reach(QUEST, "results");
  EXPECT_TRUE(last("GC_CROSS_QUEST_OVER").is_null());
  EXPECT_EQ(last("GC_CROSS_QUEST_START")["start"], 0);
}

TEST_F(CrossQuestRulesTest, HeroesOnDutyThereLeaveThoseAtHomeAlone) {
  using namespace BattleType;
  const Json asked = {{"goalCityId", FIRST}, {"heroIds", {hero()["heroID"]}}, {"useGold", 0}};
  EXPECT_EQ(player.ask("CG_CROSS_START_AUTO_HANGUP", asked), "");
  EXPECT_EQ(last("GC_HANGUP_STATE")["cross"], 1);
  EXPECT_EQ(last("GC_AUTO_HANGUP_PANEL_INFO")["hangUptype"], 1) << "the rebels hold it";
  EXPECT_TRUE(hero()["cross"]["heroState"].get<int>() & SOLDIER_STATE_AUTO_ATK);
  EXPECT_FALSE(hero()["heroState"].get<int>() & SOLDIER_STATE_AUTO_ATK);
  EXPECT_EQ(hangupState(player.visitor), 0);
  reach(QUEST, "results");
  EXPECT_EQ(last("GC_HANGUP_STATE")["state"], 2);
  EXPECT_FALSE(hero()["cross"]["heroState"].get<int>() & SOLDIER_STATE_AUTO_ATK);
}

TEST_F(CrossQuestRulesTest, WhatBeganOnOneMapChangesNothingOnTheOther) {
  player.ask("CG_CROSS_REQUEST_MOVE",
             {{"heroID", hero()["heroID"]}, {"targetCityID", 5}, {"passByCities", Json::array()}});
  player.ask("CG_CROSS_START_MOVE", {{"heroID", hero()["heroID"]}, {"targetCityID", 5}});
  reach(WAR, "round");
  EXPECT_EQ(phaseOf(player.realm, QUEST), "trailer") << "both have the same heroes";
  player.pass(100s);
  EXPECT_EQ(cityOf(player.realm, 5, Map::War)["fighting"], 0);
  player.ask("CG_ENTER_CROSS_MAP", {});
  EXPECT_EQ(hero()["cross"]["cityID"], capitalOf(player.visitor, Map::War));
}

}  // namespace
