#include <gtest/gtest.h>

#include <fstream>

#include "game/constant/BattleType.h"
#include "server/rules/Battle.h"
#include "server/rules/Contests.h"
#include "server/rules/Field.h"
#include "server/rules/Roster.h"
#include "server/rules/Story.h"
#include "support/Commander.h"

namespace {

std::vector<std::string> begun;
int told = 0;

const Contests CONTESTS{{"trial of strength",
                         {.phases = {{"weights", 30s}, {"ropes", 30s}, {"feast"}},
                          .begin = [](Realm&, const std::string& phase) { begun.push_back(phase); },
                          .tell = [](Visitor&) { ++told; }}}};

}  // namespace

TEST(ContestRulesTest, AContestGoesThroughItsPhasesByTimeOrByHand) {
  ServerPlayer player;
  begun.clear();
  told = 0;
  const std::string name = "trial of strength";
  EXPECT_EQ(phaseOf(player.realm, name), "weights");
  player.pass(31s);
  EXPECT_EQ(phaseOf(player.realm, name), "ropes");
  EXPECT_GT(secondsLeftOf(player.realm, name), 20);
  player.pass(1h);
  EXPECT_EQ(phaseOf(player.realm, name), "feast");
  EXPECT_EQ(secondsLeftOf(player.realm, name), 0);
  nextPhase(player.realm, name);
  EXPECT_EQ(begun, (std::vector<std::string>{"ropes", "feast", "weights"}));
  EXPECT_EQ(told, 3);
}

TEST(ContestRulesTest, DaysThatNobodySawAreOverAtOnce) {
  ServerPlayer player;
  phaseOf(player.realm, "cross-arena");
  player.leave();
  player.pass(365 * 24h);
  EXPECT_LT(contestOf(player.realm, "cross-arena")["number"], 100);
  EXPECT_GT(secondsLeftOf(player.realm, player.realm.state["contests"]["turn"]), 0);
}

TEST(ContestRulesTest, ContestsTakeTurnsByTheClockWithTheirButtonsAndQuests) {
  constexpr struct {
    const char* name;
    int button, quest;
  } ALL[] = {
      {"cross-arena", 74, 1101}, {"war", 68, 1102}, {"quest", 89, 1103}, {"supreme", 79, 1104}};
  ServerPlayer player;
  Json& role = player.visitor.role();
  role["story"]["done"].push_back(971);
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 10}});
  player.visitor.isPlaying = true;
  player.ask("CG_REQUEST_QUEST_LIST", {{"questType", 1}});
  player.visitor.told["list"] = true;
  std::map<int, bool> buttons;  // as the client has them
  std::set<std::string> seen;
  std::set<int> quests;
  for (int minutes = 0; minutes < 8 * 60; ++minutes) {
    for (const auto& [message, fields] : player.heard) {
      if (message == "GC_OPEN_NEW_FUNC_LIST")
        for (const int id : fields["functions"]) buttons[id] = true;
      if (message == "GC_CONDITION_CHAR_FUNC_STATES")
        for (const Json& state : fields["funcs"]) buttons[state["funcId"]] = state["state"] == 1;
    }
    player.heard.clear();
    for (const auto& [name, button, quest] : ALL) {
      const bool isOn = isItsTurn(player.realm, name);
      const auto isIt = [id = quest](const Json& open) { return open["id"] == id; };
      const bool isOpen = std::ranges::any_of(role["story"]["open"], isIt),
                 isKnown = isOpen || quests.contains(quest);  // it brings the button
      EXPECT_EQ(buttons[button], isOn && isKnown) << name << " after " << minutes;
      EXPECT_EQ(isOpen, Story(player.realm).isTimely(quest)) << name << " after " << minutes;
      if (isOpen) quests.insert(quest);
      EXPECT_GT(secondsLeftOf(player.realm, name), 0) << name << " never goes on";
      if (isOn) seen.insert(name);
    }
    player.pass(1min);
  }
  EXPECT_EQ(seen.size(), std::size(ALL));
  EXPECT_EQ(quests.size(), std::size(ALL));
}

TEST(ContestRulesTest, WhoWaitsForAContestIsToldTheTimeUntilItGoesOn) {
  ServerPlayer player;
  player.realm.chance.seed(1);  // the quest before it may be decided early
  player.ask("CG_CROSS_SUPREME_SCHEDULE", {});
  const int wait = player.told("GC_CROSS_SUPREME_SCHEDULE")["enterTime"];
  player.pass(std::chrono::seconds(wait) - 5s);
  EXPECT_EQ(phaseOf(player.realm, "supreme"), "last-sixteen");
  EXPECT_TRUE(isItsTurn(player.realm, "supreme"));
  player.pass(6s);
  EXPECT_EQ(phaseOf(player.realm, "supreme"), "last-sixteen-battle");
}

TEST(ContestRulesTest, ThePlayersServerIsCalledAsAtTheLogin) {
  std::ifstream file(projectFile("media/config/service.xml"));
  const std::string service{std::istreambuf_iterator(file), {}};
  const auto first = service.find("<server ");
  EXPECT_NE(service.substr(first, 200).find(HOME_SERVER), std::string::npos);
}

TEST(ContestRulesTest, TheFirstRivalsComeFromDifferentServers) {
  ServerPlayer player;
  const Json rivals = rivalsOf(player.realm);
  std::set<Json> servers, ids;
  for (std::size_t i = 0; i < 8; ++i) servers.insert(rivals[i]["server"]);
  for (const Json& rival : rivals) ids.insert(rival["roleUUID"]);
  EXPECT_EQ(servers.size(), 8u);
  EXPECT_EQ(ids.size(), rivals.size());
}

namespace {

Json panelOf(ServerPlayer& player) {
  EXPECT_EQ(player.ask("CG_ARENA", {}), "");
  return player.heard.back().second;
}

// Line-up and battle, to its end.
void fightFor(ServerPlayer& player, const Json& target) {
  ASSERT_EQ(player.ask("CG_SELECT_ARENA_TARGET", {{"charId", target["charId"]}}), "");
  const Json offer{{"id", player.visitor.role()["battles"]["last"]},
                   {"battleType", 8},
                   {"joinBattleHeros", Json::array()}};
  ASSERT_EQ(player.ask("CG_START_BATTLE", offer), "");
  player.visitor.report("CG_START_BATTLE", offer);
  player.pass(20min);
}

}  // namespace

TEST(ArenaRulesTest, WhoBeatsABetterPlayerTakesHisRank) {
  Commander player;
  player.raise(20);
  const Json before = panelOf(player);
  const Json target = before["targets"].back();
  player.realm.chance.seed(3);
  fightFor(player, target);
  const Json after = panelOf(player);
  EXPECT_EQ(after["rank"], target["rank"]);
  EXPECT_EQ(after["challengeLeft"], before["challengeLeft"].get<int>() - 1);
  EXPECT_EQ(after["battleRecords"].size(), 1u);
  player.ask("CG_ARENA_TOP", {{"rankType", 1}});
  std::set<Json> members;
  for (const Json& member : player.heard.back().second["members"]) members.insert(member["charId"]);
  EXPECT_EQ(members.size(), player.heard.back().second["members"].size()) << "nobody stands twice";
}

TEST(ArenaRulesTest, WhoLosesHisRankIsToldTheNewList) {
  Commander player;
  OtherPlayer friendly(player.realm, "Sun Quan", 3);
  player.raise(20);
  const Json target = panelOf(player)["targets"].back(), id = friendly.visitor.id();
  Json& ranks = player.realm.state["arena"]["ranks"];
  std::ranges::replace(ranks, target["charId"], id);
  friendly.visitor.isPlaying = true;
  friendly.ask("CG_ARENA", {});
  const Json before = friendly.told("GC_ARENA_PANEL");
  player.realm.chance.seed(3);
  fightFor(player, {{"charId", id}});
  const Json after = friendly.told("GC_ARENA_PANEL");
  EXPECT_GT(after["rank"], before["rank"]);
  EXPECT_NE(after["targets"], before["targets"]);

  friendly.heard.clear();
  EXPECT_NE(friendly.ask("CG_SELECT_ARENA_TARGET", {{"charId", ranks.back()}}), "");
  EXPECT_EQ(friendly.told("GC_ARENA_PANEL")["targets"], after["targets"]);
}

TEST(ArenaRulesTest, WhatIsLeftOfAnOldLineUpDefendsNoRankAlone) {
  ServerPlayer player;
  const Json& heroes = player.visitor.role()["heroes"];
  EXPECT_EQ(player.ask("CG_SAVE_FORMATION", {{"orders", {heroes[2]["heroUUID"]}}}), "");
  const Json defenders = heroesOf(player.realm, player.visitor.id());
  EXPECT_EQ(defenders.size(), 5u);
  EXPECT_EQ(defenders[0]["heroUUID"], heroes[2]["heroUUID"]) << "he still goes first";
}

TEST(ArenaRulesTest, ALineUpThatIsLookedAtCannotBeFought) {
  ServerPlayer player;
  const Json target = panelOf(player)["targets"][0];
  ASSERT_EQ(player.ask("CG_ARENA_TOP_SELECT", {{"charId", target["charId"]}}), "");
  EXPECT_NE(player.ask("CG_START_BATTLE", {{"id", player.visitor.role()["battles"]["last"]},
                                           {"battleType", 8},
                                           {"joinBattleHeros", Json::array()}}),
            "");
}

TEST(ArenaRulesTest, EachMidnightTheRankIsRewardedOnce) {
  ServerPlayer player;
  EXPECT_NE(player.ask("CG_DRAW_ARENA_RANK_PRIZE", {}), "");
  panelOf(player);
  player.pass(24h);
  EXPECT_EQ(panelOf(player)["rewardPrefer"], 1);
  EXPECT_EQ(player.ask("CG_DRAW_ARENA_RANK_PRIZE", {}), "");
  EXPECT_EQ(panelOf(player)["rewardPrefer"], 0);
  EXPECT_NE(player.ask("CG_DRAW_ARENA_RANK_PRIZE", {}), "");
  player.pass(24h);
  const int coupons = player.visitor.number(ROLEBASE_COUPON);
  player.pass(24h);
  EXPECT_GT(player.visitor.number(ROLEBASE_COUPON), coupons) << "the first one was left";
  EXPECT_EQ(panelOf(player)["rewardPrefer"], 1);
}

namespace {

struct CrossArena : ServerPlayer {
  CrossArena() { visitor.setNumbers({{ROLEBASE_LEVEL, 12}}); }

  void moveTo(const std::string& phase) {
    while (phaseOf(realm, "cross-arena") != phase) nextPhase(realm, "cross-arena");
  }
  std::string enter() {  // returns what it leads to
    EXPECT_EQ(ask("CG_CROSS_ARENA", {{"count", 0}}), "");
    return heard.back().first;
  }
};

}  // namespace

TEST(CrossArenaRulesTest, EachPhaseLeadsToItsOwnWindow) {
  CrossArena player;
  EXPECT_EQ(player.enter(), "GC_REGIST_PANEL");
  EXPECT_EQ(player.ask("CG_REGIST", {}), "");
  EXPECT_NE(player.ask("CG_REGIST", {}), "") << "once is enough";
  player.moveTo("line-up-1");
  EXPECT_EQ(player.enter(), "GC_BATTLE_INFO");
  EXPECT_EQ(player.enter(), "GC_BATTLE_INFO");
  player.pass(61s);
  player.enter();
  player.pass(290s);
  EXPECT_EQ(player.enter(), "GC_ROUND_CONTEST_PANEL");
  EXPECT_EQ(player.heard.back().second["roundEnd"], 0);
  player.moveTo("rest-1");
  EXPECT_EQ(player.enter(), "GC_ROUND_CONTEST_PANEL");
  EXPECT_EQ(player.heard.back().second["roundEnd"], 1);
  player.moveTo("ranking");
  EXPECT_EQ(player.enter(), "GC_CROSS_ARENA_RANK_PANEL");
  EXPECT_EQ(player.ask("CG_DRAW_CROSS_ARENA_RANK_REWARD", {}), "");
  EXPECT_NE(player.ask("CG_DRAW_CROSS_ARENA_RANK_REWARD", {}), "") << "claimed";
}

TEST(CrossArenaRulesTest, TheLastRoundLeadsToTheRanksAndTheRoadAndNobodyLosesTheirCoupons) {
  CrossArena player;
  player.enter();
  EXPECT_EQ(player.ask("CG_REGIST", {}), "");
  player.moveTo("fight-3");
  Json& own = player.visitor.role()["crossArena"];
  own["rounds"]["3"] = {{"win", 1},  {"score", 30}, {"coupon", 20},
                        {"kill", 9}, {"die", 1},    {"oppName", "Ma"}};
  for (const char* phase : {"fight-3", "rest-3"}) {
    player.moveTo(phase);
    EXPECT_EQ(player.enter(), "GC_ROUND_CONTEST_PANEL");
    EXPECT_EQ(player.heard.back().second["dayEnd"], 0) << "its window goes on by itself";
    EXPECT_GT(player.heard.back().second["leftTime"], 0);
  }
  player.moveTo("road");
  EXPECT_EQ(player.enter(), "GC_CROSS_ARENA_RANK_PANEL");
  const int prize = player.heard.back().second["coupon"];
  player.ask("CG_CROSS_ARENA_BRIEF_PANEL", {});
  const Json road = player.heard.back().second;
  EXPECT_EQ(road["complete"], 1) << "nothing is left to be fought";
  const int before = player.visitor.number(ROLEBASE_COUPON);
  player.moveTo("sign-up");
  EXPECT_EQ(player.visitor.number(ROLEBASE_COUPON), before + prize + road["coupon"].get<int>());
}

TEST(CrossArenaRulesTest, AVictoryScoresForThePlayerAsForHisRivalsAndAsHeIsTold) {
  CrossArena player;
  EXPECT_EQ(player.ask("CG_REGIST", {}), "");
  player.moveTo("line-up-1");
  player.enter();
  std::set<int> own, theirs;
  int total = 0;
  for (int victory = 0; victory < 300; ++victory) {
    player.visitor.role()["crossArena"]["rounds"].clear();
    player.visitor.report("battle won", {{"type", BattleType::BATTLE_TYPE_CROSSARENA},
                                         {"kills", 9},
                                         {"losses", 1},
                                         {"country", 1},
                                         {"lord", ""},
                                         {"enemies", Json::array()}});
    EXPECT_EQ(player.enter(), "GC_ROUND_CONTEST_PANEL");
    const Json result = player.heard.back().second;
    own.insert(result["score"].get<int>());
    total += result["score"].get<int>();
    ASSERT_EQ(result["totalScore"], total);
  }
  player.moveTo("rest-1");
  for (const Json& one : contestOf(player.realm, "cross-arena")["contestants"]) {
    const int score = one["score"];
    if (one["server"] >= 0 && score >= *own.begin()) theirs.insert(score);
  }
  EXPECT_GT(theirs.size(), 1u);
  EXPECT_TRUE(std::ranges::includes(own, theirs));
}

TEST(CrossArenaRulesTest, WhoSignsUpBeforeItsTurnTakesPart) {
  CrossArena player;
  player.moveTo("end");
  player.moveTo("sign-up");
  EXPECT_FALSE(isItsTurn(player.realm, "cross-arena"));
  EXPECT_EQ(player.ask("CG_REGIST", {}), "");
  player.moveTo("line-up-1");
  EXPECT_TRUE(isItsTurn(player.realm, "cross-arena"));
  EXPECT_EQ(player.enter(), "GC_BATTLE_INFO");
}

TEST(CrossArenaRulesTest, EachLordsSignUpIsToldOnceInEachContest) {
  CrossArena player;
  const auto news = [&] {
    player.heard.clear();
    for (int i = 0; i < 300; ++i) player.ask("CG_REGIST_QUERY", {});
    std::vector<Json> all;
    for (const auto& [message, fields] : player.heard) all.push_back(fields["content"]);
    return all;
  };
  const auto first = news();
  EXPECT_EQ(first.size(), rivalsOf(player.realm).size());
  EXPECT_EQ(std::set(first.begin(), first.end()).size(), first.size());
  player.moveTo("line-up-1");
  player.moveTo("sign-up");
  EXPECT_EQ(news().size(), first.size());
}

TEST(CrossArenaRulesTest, WhoHasNotSignedUpOnlySeesTheRanking) {
  CrossArena player;
  player.moveTo("line-up-2");
  EXPECT_EQ(player.enter(), "GC_CROSS_ARENA_RANK_PANEL");
  EXPECT_EQ(player.heard.back().second["inRank"], 0);
  EXPECT_NE(player.ask("CG_REGIST", {}), "");
  EXPECT_NE(player.ask("CG_CONTEST_INFO", {}), "");
}

TEST(CrossArenaRulesTest, ARealmThatBeginsAnewForgetsWhoSignedUp) {
  CrossArena player;
  EXPECT_EQ(player.enter(), "GC_REGIST_PANEL");
  EXPECT_EQ(player.ask("CG_REGIST", {}), "");
  player.realm.reset();
  player.moveTo("line-up-1");
  EXPECT_EQ(player.enter(), "GC_CROSS_ARENA_RANK_PANEL");
}

TEST(ArenaRulesTest, PlayersOfTheSameServerMeet) {
  ServerPlayer player;
  OtherPlayer other(player.realm, "Sun & Sons", 3);
  other.ask("CG_ARENA", {});
  panelOf(player);
  Json& ranks = player.realm.state["arena"]["ranks"];
  std::swap(ranks[77], ranks[80]);  // the other is near enough to be challenged, not just above him
  const Json targets = panelOf(player)["targets"];
  const auto found = std::ranges::find(
      targets, "Sun & Sons", [](const Json& target) { return target["name"].get<std::string>(); });
  ASSERT_NE(found, targets.end());
  EXPECT_NE(player.ask("CG_SELECT_ARENA_TARGET", {{"charId", ranks[0]}}), "") << "out of reach";
  const Json target = *found;

  // Each leads his own heroes, and what one of them wins the other has lost.
  Json& hero = other.visitor.role()["heroes"][0];
  strengthen(other.visitor, hero, "gear", {{"atk", 777}});
  hero["hp"] = 1;
  ASSERT_EQ(player.ask("CG_SELECT_ARENA_TARGET", {{"charId", target["charId"]}}), "");
  const Json& offer = player.visitor.role()["battles"]["offer"];
  EXPECT_EQ(offer["enemies"].size(), 5u);
  EXPECT_EQ(offer["enemies"][0]["atk"], hero["atk"]);
  EXPECT_EQ(offer["enemies"][0]["hp"], hero["hpMax"]);
  const Json own = player.visitor.id();
  lead(other.visitor, {{"type", 8}, {"of", own}}, "arena", {hero["heroUUID"]});
  other.heard.clear();
  player.ask("CG_START_BATTLE", {{"id", offer["id"]}, {"joinBattleHeros", Json::array()}});
  Field(player.visitor, *shownBattle(player.visitor)).decide(0);
  EXPECT_FALSE(shownBattle(other.visitor));
  EXPECT_EQ(other.told("GC_BATTLE_FINISH_REWARD")["win"], 1);
  EXPECT_NE(other.told("GC_SYSTEM_MESSAGE").dump().find("Liu Bei"), std::string::npos);

  const Json& records = other.visitor.role()["arena"]["records"];
  EXPECT_NE(records.dump().find("Liu Bei"), std::string::npos);
  EXPECT_NE(panelOf(player)["battleRecords"].dump().find("Sun &amp; Sons"), std::string::npos);
}
