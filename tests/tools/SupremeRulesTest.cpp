// How the supreme tournament goes on, and what cheers, matches and places bring.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "game/constant/RoleProperties.h"
#include "server/rules/Battle.h"
#include "server/rules/Field.h"
#include "server/rules/SupremeTree.h"
#include "support/ServerPlayer.h"

namespace {

constexpr int OWN_MATCH = 8, OTHER_MATCH = 9;  // as clients know them

struct SupremeRulesTest : testing::Test {
  void SetUp() override {
    nextPhase(player.realm, SUPREME);  // its turn has come
    EXPECT_EQ(player.ask("CG_CROSS_SUPREME_PORTAL", {{"post", -1}}), "");
  }

  Json told(const std::string& message) { return player.told(message); }
  void goTo(const std::string& phase) {
    while (phaseOf(player.realm, SUPREME) != phase) nextPhase(player.realm, SUPREME);
  }
  std::string buy(int kind, const Json& of) {
    return PaidActions::find(kind)->act(player.visitor, of);
  }
  int price(int kind, const Json& of) {
    return PaidActions::find(kind)->price(player.visitor, of).amount;
  }
  int coupons() { return player.visitor.number(ROLEBASE_COUPON); }
  int holders() {
    return static_cast<int>(std::ranges::count_if(
        placesOf(player.realm), [](const Json& place) { return !place.is_null(); }));
  }

  ServerPlayer player;
};

}  // namespace

TEST_F(SupremeRulesTest, EachRoundLeavesHalfOfThePlayers) {
  EXPECT_EQ(told("GC_CROSS_SUPREME_SCHEDULE")["participant"].size(), 31u);
  const std::pair<const char*, int> rounds[] = {{"last-sixteen-battle", 16},
                                                {"last-eight", 24},
                                                {"last-four", 28},
                                                {"final", 30},
                                                {"over", 31}};
  for (const auto& [phase, count] : rounds) {
    goTo(phase);
    EXPECT_EQ(holders(), count) << phase;
  }
  for (int match = 0; match < MATCHES; ++match) EXPECT_GE(winnerOf(player.realm, match), 0);
}

TEST_F(SupremeRulesTest, WhoWinsHisMatchRisesAndGetsItsRaisedReward) {
  EXPECT_EQ(buy(ConsumeType::CROSS_SUPREME_MULTIPLE, {OWN_MATCH}), "");
  EXPECT_EQ(told("GC_CROSS_SUPREME_CONTEST_PANEL")["coupon"], 80);
  EXPECT_EQ(player.ask("CG_CROSS_SUPREME_BATTLE", {{"id", OWN_MATCH}}), "");
  EXPECT_EQ(told("GC_CROSS_SUPREME_FORMATION")["id"], OWN_MATCH);
  const Json form = player.visitor.role()["battles"]["offer"];
  const int before = coupons();
  (*BattleEnds::find(form["over"]))(player.visitor, true, form["of"]);
  EXPECT_EQ(placesOf(player.realm)[OWN_MATCH - 1]["roleUUID"], player.visitor.id());
  EXPECT_EQ(coupons(), before + 80);
  player.ask("CG_CROSS_SUPREME_CONTEST_INFO", {{"id", OWN_MATCH}});
  const Json sides = told("GC_CROSS_SUPREME_CONTEST_PANEL")["contestants"];
  EXPECT_EQ(sides[0]["winCount"], 1);
  EXPECT_EQ(sides[1]["winCount"], 0);
  goTo("last-eight");
  EXPECT_EQ(placesOf(player.realm)[OWN_MATCH - 1]["roleUUID"], player.visitor.id());
  EXPECT_NE(buy(ConsumeType::CROSS_SUPREME_MULTIPLE, {OWN_MATCH}), "") << "it is over";
}

TEST_F(SupremeRulesTest, WhatAPlayerReadsOfHisCouponsIsAllThatHeGets) {
  player.visitor.isPlaying = true;
  player.visitor.report("CG_REQUEST_QUEST_LIST");  // he reads his messages
  EXPECT_EQ(buy(ConsumeType::CROSS_SUPREME_CHEERS, {OTHER_MATCH, 2 * OTHER_MATCH}), "");
  EXPECT_EQ(buy(ConsumeType::CROSS_SUPREME_MULTIPLE, {OWN_MATCH}), "");
  const int before = coupons();
  player.heard.clear();
  (*BattleEnds::find(SUPREME))(player.visitor, true, OWN_MATCH - 1);
  goTo("last-eight");
  int read = 0;
  for (const auto& [message, fields] : player.heard) {
    const std::string words = fields.dump();
    const auto amount = words.find(": +");
    if (amount != std::string::npos) read += std::stoi(words.substr(amount + 3));
  }
  EXPECT_GT(read, 80);
  EXPECT_EQ(coupons(), before + read);
}

TEST_F(SupremeRulesTest, WhoLooksAtTheTreeSeesAnotherPlayerComeIn) {
  player.visitor.isPlaying = true;
  OtherPlayer rival(player.realm, "Sun Quan", 3);
  EXPECT_EQ(rival.ask("CG_CROSS_SUPREME_PORTAL", {{"post", -1}}), "");
  const Json tree = told("GC_CROSS_SUPREME_SCHEDULE");
  const int place = sideOf(player.realm, OWN_MATCH - 1, rival.visitor.id());
  EXPECT_EQ(tree["participant"][static_cast<std::size_t>(place)]["name"], "Sun Quan");
  EXPECT_EQ(tree["pop"], 0) << "and nothing opens";
}

TEST_F(SupremeRulesTest, WhoComesTooLateForHisMatchSeesTheTree) {
  const auto come = [&] {
    player.heard.clear();
    EXPECT_EQ(player.ask("CG_CROSS_SUPREME_PORTAL", {{"post", OWN_MATCH}}), "");
    return player.heard.back().first;
  };
  EXPECT_EQ(player.ask("CG_CROSS_SUPREME_BATTLE", {{"id", OWN_MATCH}}), "");
  EXPECT_EQ(come(), "GC_BATTLE_INFO") << "there is time left";
  goTo("last-eight");
  EXPECT_EQ(come(), "GC_CROSS_SUPREME_SCHEDULE");
}

TEST_F(SupremeRulesTest, WhoHasWonEarlyWaitsForTheNextRound) {
  goTo("last-sixteen-battle");
  Json& places = placesOf(player.realm);
  places[7] = places[15], places[8] = places[17];
  EXPECT_FALSE(isOpen(player.realm, 3));
  goTo("last-eight");
  EXPECT_TRUE(isOpen(player.realm, 3)) << "and nobody has decided it for them";
}

TEST_F(SupremeRulesTest, WhileOthersFightTheirLineUpsAreShown) {
  goTo("last-sixteen-battle");
  EXPECT_EQ(player.ask("CG_CROSS_SUPREME_BATTLE", {{"id", OTHER_MATCH}}), "");
  EXPECT_EQ(told("GC_CROSS_SUPREME_FORMATION")["myself"], 0);
  EXPECT_FALSE(told("GC_CROSS_SUPREME_FORMATION")["battleRoles"].empty());
  EXPECT_EQ(player.heard.back().first, "GC_BATTLE_INFO");
  player.pass(4min);
  EXPECT_EQ(player.ask("CG_CROSS_SUPREME_PORTAL", {{"post", OTHER_MATCH}}), "");
  EXPECT_EQ(player.heard.back().first, "GC_CROSS_SUPREME_SCHEDULE") << "he only watched";
}

TEST_F(SupremeRulesTest, CheersGrowDearerAndEndWithTheLineUps) {
  const Json left = {OTHER_MATCH, 2 * OTHER_MATCH}, right = {OTHER_MATCH, 2 * OTHER_MATCH + 1};
  constexpr int CHEER = ConsumeType::CROSS_SUPREME_CHEERS;
  EXPECT_THROW(price(CHEER, {40, 3}), std::out_of_range) << "and nobody's cheers are kept";
  for (const int gold : {0, 10, 20, 40}) {
    EXPECT_EQ(price(CHEER, left), gold);
    EXPECT_EQ(buy(CHEER, left), "");
  }
  EXPECT_EQ(told("GC_CROSS_SUPREME_CHEERS_PANEL")["gold"], -1);
  player.ask("CG_CROSS_SUPREME_CONTEST_INFO", {{"id", OTHER_MATCH}});
  const Json sides = told("GC_CROSS_SUPREME_CONTEST_PANEL")["contestants"];
  EXPECT_EQ(sides[0]["coupon"], 80);
  EXPECT_EQ(sides[1]["coupon"], 40) << "half if they lose";
  EXPECT_NE(buy(CHEER, left), "");
  EXPECT_NE(buy(CHEER, right), "") << "one side only";
  EXPECT_NE(buy(CHEER, {OWN_MATCH, 2 * OWN_MATCH}), "") << "his own match";
  EXPECT_NE(buy(CHEER, {OTHER_MATCH, 20}), "") << "somebody else's";
  goTo("last-sixteen-battle");
  EXPECT_NE(buy(CHEER, {OTHER_MATCH + 1, 2 * OTHER_MATCH + 2}), "") << "too late";
}

TEST_F(SupremeRulesTest, RewardsAreClaimedOnceAndOnlyAtTheEnd) {
  for (const int kind : {0, 1}) {
    EXPECT_NE(player.ask("CG_CROSS_SUPREME_REWARDS_GET", {{"rewardType", kind}}), "");
  }
  goTo("over");
  for (const int kind : {0, 1}) {
    EXPECT_EQ(player.ask("CG_CROSS_SUPREME_REWARDS_GET", {{"rewardType", kind}}), "");
    EXPECT_NE(player.ask("CG_CROSS_SUPREME_REWARDS_GET", {{"rewardType", kind}}), "");
  }
}

// Two players of this server meet in one battle.
struct SupremeFriendsTest : SupremeRulesTest {
  void SetUp() override {
    SupremeRulesTest::SetUp();
    EXPECT_EQ(rival.ask("CG_CROSS_SUPREME_PORTAL", {{"post", -1}}), "");
    for (OtherPlayer* each : both)
      EXPECT_EQ(each->ask("CG_CROSS_SUPREME_BATTLE", {{"id", OWN_MATCH}}), "");
  }
  static std::string enter(OtherPlayer& who) {
    return who.ask("CG_CROSS_SUPREME_PORTAL", {{"post", OWN_MATCH}});
  }
  int placeOf(OtherPlayer& who) {
    return sideOf(player.realm, OWN_MATCH - 1, who.visitor.id());
  }
  int winner() { return winnerOf(player.realm, OWN_MATCH - 1); }

  OtherPlayer rival{player.realm, "Sun Quan", 3};
  const std::array<OtherPlayer*, 2> both{&player, &rival};
};

TEST_F(SupremeFriendsTest, BothCommandTheSameBattleAndItsEndIsTheEndForBoth) {
  const Json& enemies = player.visitor.role()["battles"]["offer"]["enemies"];
  EXPECT_EQ(enemies[0]["heroUUID"], rival.visitor.role()["heroes"][0]["heroUUID"]);
  const auto& raise = *PaidActions::find(ConsumeType::CROSS_SUPREME_MULTIPLE);
  EXPECT_EQ(raise.act(rival.visitor, {OWN_MATCH}), "");
  goTo("last-sixteen-battle");
  for (OtherPlayer* each : both) EXPECT_EQ(enter(*each), "");
  Json* battle = shownBattle(player.visitor);
  ASSERT_TRUE(battle);
  ASSERT_EQ(shownBattle(rival.visitor), battle);
  EXPECT_EQ(whyNotLead(rival.visitor), "");
  Field(rival.visitor, *battle).decide(1);
  EXPECT_EQ(winner(), placeOf(rival));
  for (OtherPlayer* each : both) EXPECT_FALSE(shownBattle(each->visitor));
  EXPECT_EQ(told("GC_BATTLE_FINISH_REWARD")["win"], 1);
  EXPECT_EQ(told("GC_BATTLE_FINISH_REWARD")["enemyName"], "Sun Quan");
  EXPECT_EQ(rival.told("GC_BATTLE_FINISH_REWARD")["win"], 1);
  EXPECT_EQ(rival.told("GC_BATTLE_FINISH_REWARD")["enemyName"], "Liu Bei");
  EXPECT_EQ(rival.told("GC_BATTLE_FINISH_REWARD")["extraPrompt"], "Winner's reward: coupons +80");
}

TEST_F(SupremeFriendsTest, WhoIsntThereIsPlayedForAndMayComeAndGo) {
  goTo("last-sixteen-battle");
  EXPECT_EQ(enter(player), "");
  const auto sees = [&](OtherPlayer& who) { return shownBattle(who.visitor) != nullptr; };
  player.pass(20s);
  ASSERT_TRUE(sees(player));
  EXPECT_FALSE(sees(rival));
  rival.leave();
  rival.comeBack();
  EXPECT_EQ(rival.ask("CG_CROSS_SUPREME_BATTLE", {{"id", OWN_MATCH}}), "") << "from the tree";
  EXPECT_EQ(shownBattle(rival.visitor), shownBattle(player.visitor));
  player.ask("CG_LEAVE_BATTLE", {});
  EXPECT_FALSE(sees(player));
  EXPECT_EQ(player.ask("CG_CROSS_SUPREME_BATTLE", {{"id", OWN_MATCH}}), "");
  EXPECT_TRUE(sees(player));
  for (OtherPlayer* each : both) each->leave();
  player.pass(2min);
  EXPECT_TRUE(player.realm.state["battles"]["running"].empty());
  EXPECT_GE(winner(), 0);
}

TEST_F(SupremeFriendsTest, TheRoundsEndIsTheirsAndBothReadTheSameResult) {
  goTo("last-sixteen-battle");
  for (OtherPlayer* each : both) EXPECT_EQ(enter(*each), "");
  player.pass(30s);
  ASSERT_TRUE(shownBattle(player.visitor));
  EXPECT_LT(winner(), 0);
  goTo("last-eight");
  for (OtherPlayer* each : both) EXPECT_FALSE(shownBattle(each->visitor));
  const int side = told("GC_BATTLE_FINISH_REWARD")["win"];
  EXPECT_EQ(rival.told("GC_BATTLE_FINISH_REWARD")["win"], side);
  EXPECT_EQ(winner(), placeOf(*both[static_cast<std::size_t>(side)]));
  player.pass(1min);
  EXPECT_EQ(winner(), placeOf(*both[static_cast<std::size_t>(side)]));
}
