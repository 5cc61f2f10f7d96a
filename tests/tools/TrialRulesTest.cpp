// What the tower and the expedition allow, and what they cost.
#include <gtest/gtest.h>

#include "game/constant/ConsumeType.h"
#include "server/rules/Battle.h"
#include "server/rules/Field.h"
#include "support/ServerPlayer.h"

namespace {

// Battles are not fought out here, but in the test of the world map and the one of running fights:
// endBattle() calls the rule that the offer names for its end, so a test picks victory or defeat
// itself.
struct TrialRulesTest : testing::Test {
  // The battle that was offered last ends so.
  void endBattle(bool isWon) {
    // The offer is taken out and null left in its place, so one offer can't end twice. Where none
    // is open, the ASSERT leaves just this helper and the test goes on, with the failure noted.
    const Json form = std::exchange(player.visitor.role()["battles"]["offer"], Json());
    ASSERT_TRUE(form.is_object());
    (*BattleEnds::find(form["over"]))(player.visitor, isWon, form["of"]);
  }
  // Goes straight to the paid action and past the request, so what comes back is the action's own
  // answer: empty if it was bought.
  std::string buy(int kind) { return PaidActions::find(kind)->act(player.visitor, Json::array()); }
  // Searches from the newest message back, so a test sees the latest state that was sent. It
  // returns a copy, which later messages don't change, and null if there was no such message.
  Json told(const std::string& message) {
    for (auto each = player.heard.rbegin(); each != player.heard.rend(); ++each)
      if (each->first == message) return each->second;
    return {};
  }
  Json& tower() { return player.visitor.role()["tower"]; }

  ServerPlayer player;
};

TEST_F(TrialRulesTest, TheTowerIsClimbedGateByGate) {
  const auto go = [&](int gate) {
    return player.ask("CG_ALTER_TOWER_BARRIER", {{"barrier", gate}});
  };
  EXPECT_NE(player.ask("CG_SWEEP_TOWER_BARRIER", {{"batch", 0}}), "") << "not won yet";
  EXPECT_NE(go(2), "");
  EXPECT_NE(player.ask("CG_ALTER_TOWER_FLOOR", {{"floor", 2}}), "");
  // Defeat comes first, since it must leave the gate at 1; the victory after it moves on to 2. In
  // the other order the defeat would be fought at the second gate.
  for (const bool isWon : {false, true}) {
    EXPECT_EQ(player.ask("CG_CHALLENGE_TOWER_BARRIER", {}), "");
    endBattle(isWon);
    EXPECT_EQ(tower()["gate"], isWon ? 2 : 1);
    EXPECT_EQ(told("GC_TOWER_BARRIER")["barrier"], tower()["gate"]) << "he may look on";
    EXPECT_EQ(told("GC_TOWER_BARRIER")["power"], tower()["power"]);
  }
  EXPECT_EQ(tower()["power"], 18);
  EXPECT_EQ(go(1), "");
  EXPECT_NE(player.ask("CG_CHALLENGE_TOWER_BARRIER", {}), "") << "what is won is swept";
  // The list counts from 0, so the first gate stands at 0 and the second at 1; a gate that was won
  // shows 2.
  EXPECT_EQ(told("GC_TOWER")["barrierState"][0], 2);
  EXPECT_EQ(told("GC_TOWER_BARRIER")["canSweep"], 1);
  EXPECT_EQ(go(2), "");
  // The fight is for gate 2, but he goes back to look at gate 1 before it ends. The victory must
  // count for the gate that the offer remembers, not for the one he looks at.
  EXPECT_EQ(player.ask("CG_CHALLENGE_TOWER_BARRIER", {}), "");
  EXPECT_EQ(go(1), "");
  endBattle(true);
  EXPECT_EQ(told("GC_TOWER")["curBarrier"], 1) << "he looks at another gate meanwhile";
  EXPECT_EQ(told("GC_TOWER")["barrierState"][1], 2);
}

TEST_F(TrialRulesTest, ABatchSweepsAsOftenAsThePowerAllows) {
  // Three gates are won but power is there for two sweeps, so the batch must stop at two: there is
  // a second reward and the power is 0, not below.
  tower().update({{"won", 3}, {"power", 2}});
  EXPECT_EQ(player.ask("CG_SWEEP_TOWER_BARRIER", {{"batch", 1}}), "");
  EXPECT_EQ(tower()["power"], 0);
  EXPECT_EQ(told("GC_SWEEP_TOWER_BARRIER")["rewards"][1]["bonusDesc"], "Silver +600");
  EXPECT_NE(player.ask("CG_SWEEP_TOWER_BARRIER", {{"batch", 0}}), "");
  EXPECT_EQ(buy(ConsumeType::PA_TA_BUY_STREING), "");
  EXPECT_EQ(tower()["power"], 5);
  // A purchase brings 5, as from 0 to 5 above. At 20 it is refused, though the next test buys at
  // 17 and gets to 22: what counts is the power before the purchase, not after it.
  tower()["power"] = 20;
  EXPECT_NE(buy(ConsumeType::PA_TA_BUY_STREING), "");
}

TEST_F(TrialRulesTest, StaminaThatWasBoughtIsThereInFullAndOutlivesTheDay) {
  tower()["power"] = 17;
  EXPECT_EQ(buy(ConsumeType::PA_TA_BUY_STREING), "");
  EXPECT_EQ(told("GC_TOWER_BARRIER")["power"], 22);
  // The new day must neither cut the 22 down nor add to it, while the purchases left read 5.
  player.pass(24h);
  EXPECT_EQ(player.ask("CG_TOWER", {}), "");
  EXPECT_EQ(told("GC_TOWER_BARRIER")["power"], 22);
  EXPECT_EQ(told("GC_TOWER_BARRIER")["powerBuyLeft"], 5);
}

TEST_F(TrialRulesTest, WhoeverWinsTheHighestFloorSeesAnotherOne) {
  // With ten gates to a floor, gate 10 of floor 6 is the 60th, so 59 won makes it the next to
  // fight. Likewise 89 won leads to gate 10 of floor 9, the last there is.
  tower().update({{"won", 59}, {"floor", 6}, {"gate", 10}});
  EXPECT_EQ(player.ask("CG_CHALLENGE_TOWER_BARRIER", {}), "");
  endBattle(true);
  EXPECT_EQ(player.visitor.number(ROLEBASE_TOWER_TOTAL_FLOOR), 7);
  EXPECT_EQ(tower()["floor"], 7);
  tower().update({{"won", 89}, {"floor", 9}, {"gate", 10}});
  // The tower's state was set by hand, which leaves the player's number behind; it has to be set
  // as well, or the check below would not start from floor 9.
  player.visitor.setNumbers({{ROLEBASE_TOWER_TOTAL_FLOOR, 9}});
  EXPECT_EQ(player.ask("CG_CHALLENGE_TOWER_BARRIER", {}), "");
  endBattle(true);
  EXPECT_EQ(player.visitor.number(ROLEBASE_TOWER_TOTAL_FLOOR), 9);
  EXPECT_EQ(tower()["floor"], 9) << "there is nothing above";
}

TEST_F(TrialRulesTest, TheExpeditionGoesStopByStop) {
  const auto fightAt = [&](int stop) { return player.ask("CG_CHALLENGE", {{"barId", stop}}); };
  // The second stop is closed until the first is won.
  EXPECT_NE(fightAt(2), "");
  for (const int stop : {1, 2}) {
    EXPECT_EQ(fightAt(stop), "");
    endBattle(true);
    // Stops count from 1 and the list from 0, so the entry at stop is the one after the stop just
    // won: 1 there means that the next stop has opened.
    EXPECT_EQ(told("GC_EXPEDITION_MAP_PANEL")["expeditionBarInfo"][stop]["passState"], 1)
        << "he may look on";
  }
  EXPECT_NE(fightAt(3), "") << "a chest";
  EXPECT_EQ(player.ask("CG_DRAW_CHESTS_BONUS", {{"barId", 3}}), "");
  EXPECT_NE(player.ask("CG_DRAW_CHESTS_BONUS", {{"barId", 3}}), "") << "it is empty";
  EXPECT_EQ(told("GC_EXPEDITION_MAP_PANEL")["expeditionBarInfo"][3]["passState"], 1);
  // The free reset is used up here. The second is refused, and the way on is the paid one, whose
  // price and question are checked next.
  EXPECT_EQ(player.ask("CG_RESET_EXPEDITION", {}), "");
  EXPECT_NE(player.ask("CG_RESET_EXPEDITION", {}), "") << "only one is free";
  for (const int fights : {2, 0}) {
    player.visitor.role()["expedition"]["fights"] = fights;
    EXPECT_EQ(player.ask("CG_REQUEST_CONSUME", {{"consumeType", ConsumeType::EXPEDITION_RESET},
                                                {"consumeParameters", Json::array()}}),
              "");
    // The message carries its extra as JSON within a string, so it is parsed a second time to
    // reach the sentence.
    EXPECT_EQ(Json::parse(told("GC_CONSUME_COST")["extraInfo"].get<std::string>())["desc"],
              "Fights left today: " + std::to_string(fights) +
                  ". Start the expedition over for 50 gold?");
  }
  EXPECT_EQ(buy(ConsumeType::EXPEDITION_RESET), "");
  // The first stop is open again, which shows that the purchase began the way anew.
  EXPECT_EQ(told("GC_EXPEDITION_MAP_PANEL")["expeditionBarInfo"][0]["passState"], 1);
}

TEST_F(TrialRulesTest, FightsOfTheExpeditionAreCountedAndCanBeBought) {
  // One fight is left, and a defeat uses it up too: 0 remain and the next request is refused.
  player.visitor.role()["expedition"]["fights"] = 1;
  EXPECT_EQ(player.ask("CG_CHALLENGE", {{"barId", 1}}), "");
  endBattle(false);
  EXPECT_EQ(told("GC_EXPEDITION_CHALLGE_INFO_PANEL")["remainChallengeCount"], 0);
  EXPECT_NE(player.ask("CG_CHALLENGE", {{"barId", 1}}), "");
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(buy(ConsumeType::EXPEDITION_CHALLEGE), "");
    EXPECT_NE(buy(ConsumeType::EXPEDITION_CHALLEGE), "") << "one at a time";
    // Set to 0 by hand, as if the fight had been used; otherwise the next purchase would be
    // refused because one is still left.
    player.visitor.role()["expedition"]["fights"] = 0;
  }
  // Now no fight is left, so this refusal comes from the limit of three purchases.
  EXPECT_NE(buy(ConsumeType::EXPEDITION_CHALLEGE), "");
  // The latest message dates from the third purchase, before the count was set to 0 by hand, so it
  // still tells of 1 fight. The whole object is compared, so a further or missing field fails as
  // well.
  EXPECT_EQ(
      told("GC_EXPEDITION_CHALLGE_INFO_PANEL"),
      Json::parse(R"({"remainChallengeCount": 1, "canBuyChallengeCount": 0, "extraInfo": ""})"));
}

TEST_F(TrialRulesTest, AStarThatIsBeatenShowsTheNextOne) {
  EXPECT_EQ(player.ask("CG_HERO_STAR_PERSONAL", {}), "");
  // A copy taken before the fight, to compare with both points afterwards.
  const Json first = told("GC_HERO_STAR_PERSONAL")["nextPoint"];
  EXPECT_EQ(player.ask("CG_HERO_STAR_CHALLENGE", {}), "");
  endBattle(true);
  EXPECT_EQ(told("GC_HERO_STAR_PERSONAL")["finishedPoint"], first);
  EXPECT_NE(told("GC_HERO_STAR_PERSONAL")["nextPoint"], first);
}

TEST_F(TrialRulesTest, BattlesOnTheWorldMapEnrageThePlayerWhileTheirEventIsOn) {
  // Offers, starts and plays out one battle and returns the extra line of its reward. It checks
  // with EXPECT, since ASSERT can't be used in a function that returns a value.
  const auto fight = [&] {
    EXPECT_EQ(player.ask("CG_REQUEST_FOG_BATTLE_INFO", {{"fogID", 1}}), "");
    const Json offer = player.visitor.role()["battles"]["offer"];
    const Json first = player.visitor.role()["heroes"][0]["heroUUID"];
    EXPECT_EQ(player.ask("CG_START_BATTLE",
                         {{"id", offer["id"]}, {"joinBattleHeros", Json::array({first})}}),
              "");
    Field(player.visitor, *shownBattle(player.visitor)).playAll();
    // The hero is healed, so that the second battle begins with the same strength as the first.
    Json& hero = player.visitor.role()["heroes"][0];
    hero["hp"] = hero["hpMax"];
    return told("GC_BATTLE_FINISH_REWARD")["extraInfo"];
  };
  player.visitor.role()["rage"] = {
      {"anger", 40}, {"level", 1}, {"strikes", {0, 0, 0}}, {"claimed", {0, 0, 0}}};
  player.realm.state["calendar"] = {{"firstDay", player.realm.clock.day() - 6}};  // a day of rest
  // Without the event the reward tells of no anger and the 40 stay; with it the next battle adds
  // 20, which makes 60.
  EXPECT_EQ(fight(), "");
  EXPECT_EQ(player.visitor.role()["rage"]["anger"], 40);
  player.visitor.report("show activities", Json::object());
  EXPECT_EQ(fight(), R"({"anger":20})");
  EXPECT_EQ(player.visitor.role()["rage"]["anger"], 60);
}

TEST_F(TrialRulesTest, AFightThatStillRunsIsShownAgainAndPaysOnce) {
  const std::pair<const char*, Json> FIGHTS[] = {{"CG_HERO_STAR_CHALLENGE", {}},
                                                 {"CG_CHALLENGE_TOWER_BARRIER", {}},
                                                 {"CG_CHALLENGE", {{"barId", 1}}},
                                                 {"CG_REQUEST_RAID_INFO", {{"raidID", 1}}},
                                                 {"CG_REQUEST_FOG_BATTLE_INFO", {{"fogID", 1}}}};
  // Both refer to the living state, so the checks in the loop see what each request has changed.
  // The heroes below are a copy on purpose.
  const Json &battles = player.visitor.role()["battles"],
             &running = player.realm.state["battles"]["running"];
  const Json heroes = player.visitor.role()["heroes"];
  for (const auto& [request, asked] : FIGHTS) {
    SCOPED_TRACE(request);
    // The fights of earlier rounds are still running; putting the heroes back lets each round
    // start with them as they were.
    player.visitor.role()["heroes"] = heroes;
    const std::size_t before = running.size();
    EXPECT_EQ(player.ask(request, asked), "");
    EXPECT_EQ(player.ask("CG_START_BATTLE", {{"id", battles["offer"]["id"]},
                                             {"joinBattleHeros", {heroes[0]["heroUUID"]}}}),
              "");
    // A copy, since leaving and asking again may change the entry itself.
    const Json shown = battles["shown"];
    player.ask("CG_LEAVE_BATTLE", {});
    EXPECT_EQ(player.ask(request, asked), "");
    // The second request must make no new offer but lead back to the battle shown before, so both
    // requests together add just one running battle.
    EXPECT_TRUE(battles["offer"].is_null());
    EXPECT_EQ(battles["shown"], shown);
    EXPECT_EQ(running.size(), before + 1);
  }
}

}  // namespace
