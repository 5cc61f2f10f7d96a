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
  goTo("last-eight");
  EXPECT_EQ(placesOf(player.realm)[OWN_MATCH - 1]["roleUUID"], player.visitor.id());
  EXPECT_NE(buy(ConsumeType::CROSS_SUPREME_MULTIPLE, {OWN_MATCH}), "") << "it is over";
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

TEST_F(SupremeRulesTest, TwoPlayersOfThisServerMeetEachOther) {
  OtherPlayer rival(player.realm, "Sun Quan", 3);
  Json& places = placesOf(player.realm);
  const int own = sideOf(player.realm, OWN_MATCH - 1, player.visitor.id()),
            his = own % 2 == 1 ? own + 1 : own - 1;
  places[his] = entryOf(rival.visitor);
  for (OtherPlayer* each : {static_cast<OtherPlayer*>(&player), &rival})
    EXPECT_EQ(each->ask("CG_CROSS_SUPREME_BATTLE", {{"id", OWN_MATCH}}), "");
  const Json& enemies = player.visitor.role()["battles"]["offer"]["enemies"];
  EXPECT_EQ(enemies[0]["heroUUID"], rival.visitor.role()["heroes"][0]["heroUUID"]);
  goTo("last-sixteen-battle");
  for (OtherPlayer* each : {static_cast<OtherPlayer*>(&player), &rival}) {
    EXPECT_EQ(each->ask("CG_CROSS_SUPREME_PORTAL", {{"post", OWN_MATCH}}), "");
    ASSERT_TRUE(shownBattle(each->visitor));
  }
  Field(rival.visitor, *shownBattle(rival.visitor)).decide(0);
  EXPECT_FALSE(shownBattle(player.visitor)) << "the first result counts for both";
  EXPECT_EQ(told("GC_BATTLE_FINISH_REWARD")["win"], 1);
  EXPECT_EQ(winnerOf(player.realm, OWN_MATCH - 1), his);
}
