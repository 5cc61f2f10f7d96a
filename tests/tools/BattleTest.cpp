// The local server's battles: what it tells of them must add up for whoever watches.
#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "server/rules/Field.h"
#include "support/BattleWatcher.h"
#include "support/Rounds.h"
#include "support/ServerPlayer.h"
#include "support/Talk.h"

namespace {

using namespace BattleType;

std::vector<bool> ends;
const BattleEnds ENDS{
    {"test battle", [](Visitor&, bool isWon, const Json&) { ends.push_back(isWon); }}};

struct BattleTest : testing::Test {
  using Heard = std::pair<std::string, Json>;

  void SetUp() override { ends.clear(); }
  void TearDown() override {
    EXPECT_EQ(client.errors, 0);
    NResponder::dispatch(ApplicationCMD::ROLE_END);
  }

  // The real client takes what was heard meanwhile.
  void look() {
    for (const auto& [message, fields] : std::exchange(player.heard, {})) {
      last[message] = fields;
      const int id = Talk::book().message(message)->id;
      if (id >= MessageType::GC_JOIN_WAITQUEUE && id <= MessageType::GC_BATTLE_HERO_AMEND)
        Talk::say(message, fields);
    }
    if (!isBusy) client.play();
  }
  Json heroes() {
    Json ids = Json::array();
    for (const Json& hero : player.visitor.role()["heroes"]) {
      if (hero.value("isWaiting", 0) == 0 && hero["hp"].get<int>() * 10 > hero["hpMax"])
        ids.push_back(hero["heroUUID"]);
    }
    return ids;
  }
  // Whom the player commands now, also when he hasn't seen him step forward yet.
  Json front() {
    const Json* battle = shownBattle(player.visitor);
    const Json own = battle ? (*battle)["fight"]["sides"][0] : Json();
    return own.empty() ? Json("0") : own[0]["id"];
  }
  void rest() {
    for (Json& hero : player.visitor.role()["heroes"]) {
      hero.update({{"hp", hero["hpMax"]}, {"heroState", SOLDIER_STATE_IDLE}});
      hero.erase("cross");
    }
    player.visitor.setNumbers(
        {{ROLEBASE_FOOD, 9000}, {ROLEBASE_SILVER, 20000}, {ROLEBASE_FREE_PHANTOM_AMOUNT, 5}});
  }
  void offer(const Json& battle) {
    client.isOver = false;
    ASSERT_EQ(fight(player.visitor, battle, "test battle"), "");
    look();
    if (player.visitor.role()["battles"]["offer"].is_null()) return;  // it has begun
    const Json asked = {{"id", last["GC_BATTLE_INFO"]["id"]},
                        {"battleType", battle["type"]},
                        {"joinBattleHeros", heroes()}};
    ASSERT_EQ(player.ask("CG_START_BATTLE", asked), "");
    look();
  }

  ServerPlayer player;
  BattleWatcher client;
  bool isBusy = false;  // showing earlier rounds while others come
  std::map<std::string, Json> last;
};

TEST_F(BattleTest, AThousandRandomBattlesEndAndTheirNumbersAgree) {
  Fight chance{.seed = 7};
  constexpr int TYPES[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 14, 15};
  std::set<int> winners;
  constexpr int BATTLES = rounds(1000);
  for (int battle = 0; battle < BATTLES; ++battle) {
    rest();
    offer({{"type", TYPES[chance.below(14)]}, {"seed", battle}, {"level", 1 + chance.below(12)}});
    for (int turn = 0; turn < 2000 && !client.isOver; ++turn) {
      const Json hero = player.visitor.role()["heroes"][chance.below(5)]["heroUUID"];
      switch (chance.below(30)) {
        case 0:
          player.ask("CG_SINGLE_BATTLE", {{"heroUUID", hero}});
          break;
        case 1:
          player.ask("CG_PHANTOM_BATTLE_NEW", {{"heroUUID", "0"}});
          break;
        case 2:
          player.ask("CG_CALL_REINFORCE", Json::object());
          break;
        case 3:
          player.ask("CG_AFFIRM_RETREAT_BATTLE", {{"heros", {hero}}, {"cityId", 2}});
          break;
        case 4:
          player.ask("CG_ENTER_BATTLEFIELD", {{"heroUUID", hero}});
          break;
        default:
          player.ask("CG_CHOOSE_BATTLE", {{"heroUUID", front()},
                                          {"actionType", 1 + chance.below(2)},
                                          {"attackId", 1 + chance.below(4)}});
      }
      if (chance.below(3) == 0) player.pass(std::chrono::seconds(chance.below(12)));
      isBusy = chance.below(3) != 0;
      look();
    }
    player.pass(1h);  // what he has left, such as a duel
    isBusy = false;
    look();
    ASSERT_TRUE(client.isOver) << battle;
    winners.insert(client.battle.resultWin);
    ASSERT_EQ(player.realm.state["battles"]["running"], Json::object());
    for (const Json& hero : player.visitor.role()["heroes"])
      ASSERT_NE(hero["heroState"], SOLDIER_STATE_BATTLE);
    ASSERT_EQ(client.errors, 0) << battle;
  }
  EXPECT_EQ(ends.size(), static_cast<std::size_t>(BATTLES));
  if (BATTLES == 1000) EXPECT_EQ(winners.size(), 2u) << "either may win, though the enemy seldom";
}

TEST_F(BattleTest, TheSameSeedBringsTheSameBattle) {
  const auto play = [&](int seed) {
    rest();
    offer({{"type", 3}, {"seed", seed}, {"starts", true}});
    std::string all;
    while (!client.isOver) {
      player.pass(10s);
      for (const auto& [message, fields] : player.heard) {
        if (message == "GC_BATTLE_RESULT") all += fields.dump();
      }
      look();
    }
    return all;
  };
  const std::string first = play(5);
  EXPECT_EQ(play(5), first);
  EXPECT_NE(play(6), first);
}

TEST_F(BattleTest, AFewStandOnTheFieldAndTheOthersWaitForTheirTurn) {
  offer({{"type", 3}, {"seed", 1}, {"starts", true}});
  look();
  const auto& side = client.battle.attackers;
  EXPECT_EQ(side.soldiers.size(), 3u);
  EXPECT_GT(std::ranges::count(side.awaitHeros, BATTLE_STATE_WAIT, &HeroBattleInfoData::heroState),
            1);
  while (!client.isOver) {
    EXPECT_EQ(side.soldiers.size(), std::min<std::size_t>(side.awaitHeros.size(), 3));
    player.pass(10s);
    look();
  }
}

TEST_F(BattleTest, TheFirstBattleIsWonWhateverThePlayerDoes) {
  for (int seed = 0; seed < 50; ++seed) {
    client.isOver = false;
    ASSERT_EQ(player.ask("CG_REQUEST_NEWBIE_BATTLE", {{"battleID", 1}}), "");
    player.ask("CG_LEAVE_BATTLE", {});
    ASSERT_EQ(player.ask("CG_REQUEST_NEWBIE_BATTLE", {{"battleID", 1}}), "");
    ASSERT_EQ(player.realm.state["battles"]["running"].size(), 1u) << "he is back in it";
    look();
    const Json heroes = player.visitor.role()["heroes"];
    while (!client.isOver) {
      player.ask("CG_CHOOSE_BATTLE",
                 {{"heroUUID", front()}, {"actionType", 2}, {"attackId", 1 + seed % 3}});
      player.pass(5s);
      look();
    }
    EXPECT_EQ(client.battle.resultWin, LOCATION_ATTRACK);
    EXPECT_EQ(player.visitor.role()["heroes"], heroes) << "an exercise costs no soldier";
  }
}

TEST_F(BattleTest, WhoCannotLoseLosesHisHeroesAllTheSameButForTheLast) {
  const Troop weak{.id = "1", .most = 100, .left = 100, .attack = 1, .defence = 1},
      strong{.id = "2", .most = 9000, .left = 9000, .attack = 900, .defence = 900};
  Fight battle{.seed = 3, .spared = 0};
  battle.sides = {{{weak, weak, weak}, {strong}}};
  for (int round = 0; round < 8; ++round) battle.play({battle.decide(0), battle.decide(1)});
  ASSERT_EQ(battle.sides[0].size(), 1u);
  EXPECT_EQ(battle.sides[0][0].left, 1);
}

TEST_F(BattleTest, TheParadeShowsAllThereIs) {
  const Json& parade = player.realm.script.table("parade");
  ASSERT_EQ(fight(player.visitor, parade["battle"]), "");
  Field(player.visitor, *shownBattle(player.visitor)).parade(parade["rounds"]);
  std::set<int> results, states;
  for (const auto& [message, fields] : player.heard) {
    if (message != "GC_BATTLE_RESULT") continue;
    for (const Json& action : fields["battleResults"]) {
      for (const char* list : {"attackHero", "defenseHeros"}) {
        for (const Json& record : action[list]) {
          const Json more = Json::parse(record["extraInfo"].get<std::string>());
          results.insert({record["result"], more.value("Result", 0), more.value("GEResult", 0)});
          for (const Json& state : record["effectActions"]) states.insert(state["key"].get<int>());
        }
      }
    }
  }
  look();
  EXPECT_TRUE(client.isOver);
  for (int result = ACTION_HIT; result <= ACTION_MISS; ++result)
    EXPECT_TRUE(results.contains(result)) << result;
  EXPECT_EQ(states, (std::set{BATTLE_BUFF_CONFUSED, BATTLE_BUFF_INSPIRE, BATTLE_BUFF_DULL,
                              BATTLE_BUFF_EMPTY_CITY, BATTLE_BUFF_INSPIRE2}));
  EXPECT_TRUE(last.contains("GC_BATTLE_ROUND_REWARD"));
}

TEST_F(BattleTest, ABattleEndsWhileThePlayerIsAwayAndChangesHisHeroes) {
  offer({{"type", 0}, {"seed", 1}});
  EXPECT_EQ(player.visitor.role()["heroes"][0]["heroState"], SOLDIER_STATE_BATTLE);
  player.pass(12s);
  player.leave();
  last.clear();
  player.comeBack();
  player.visitor.report("CG_ENTER_GAME");
  look();
  EXPECT_TRUE(last.contains("GC_ENTER_BATTLEFIELD")) << "it still goes on";
  EXPECT_GT(last["GC_START_TIMER"]["startTimer"], 0) << "and he may choose";
  player.leave();
  player.pass(3600s);
  player.heard.clear();
  player.comeBack();
  EXPECT_EQ(ends, std::vector{true});
  EXPECT_EQ(player.visitor.role()["heroes"][0]["heroState"], SOLDIER_STATE_IDLE);
  EXPECT_EQ(std::ranges::count(player.heard, "GC_BATTLE_FINISH_REWARD", &Heard::first), 0);
  player.visitor.report("CG_REQUEST_QUEST_LIST");
  EXPECT_EQ(player.told("GC_SYSTEM_MESSAGE")["content"], "Spoils: silver +800");
}

TEST_F(BattleTest, OnAutoTheAdvisorCommandsAlsoWhileNobodyLooks) {
  int men[2] = {};
  for (int isAuto : {0, 1}) {
    player.ask("CG_BATTLE_AUTO", {{"isAuto", isAuto}});
    for (int seed = 0; seed < 20; ++seed) {
      rest();
      offer({{"type", 0}, {"seed", seed}});
      player.leave();
      player.pass(3600s);
      player.comeBack();
      for (const Json& hero : player.visitor.role()["heroes"]) men[isAuto] += hero["hp"].get<int>();
    }
  }
  EXPECT_GT(men[1], men[0]);
}

TEST_F(BattleTest, ItIsDecidedForEitherSideWithinARoundOrTwo) {
  for (int seed = 0; seed < 40; ++seed) {
    SCOPED_TRACE(seed);
    const int winner = seed % 2;
    rest();
    offer({{"type", 10}, {"seed", seed}, {"starts", true}});
    player.pass(std::chrono::seconds(seed));
    if (!shownBattle(player.visitor)) continue;
    look();
    Field(player.visitor, *shownBattle(player.visitor)).decide(winner);
    const auto rounds = std::ranges::count(player.heard, "GC_BATTLE_RESULT", &Heard::first);
    EXPECT_LE(rounds, 3);
    look();
    EXPECT_TRUE(client.isOver);
    EXPECT_EQ(client.battle.resultWin, winner);
  }
}

TEST_F(BattleTest, EachCallForAidBringsOthers) {
  offer({{"type", 1}});
  const Json& battle = *shownBattle(player.visitor);
  for (int call = 0; call < 2; ++call) {
    player.visitor.timers().stop("help");
    const std::size_t before = battle["fight"]["sides"][0].size();
    EXPECT_EQ(player.ask("CG_CALL_REINFORCE", {}), "");
    EXPECT_EQ(battle["fight"]["sides"][0].size(), before + 2);
  }
  std::set<Json> heroes;
  for (const Json& troop : battle["fight"]["sides"][0])
    heroes.insert(battle["records"][troop["id"].get<std::string>()]["heroID"]);
  EXPECT_EQ(heroes.size(), battle["fight"]["sides"][0].size());
}

TEST_F(BattleTest, WhatIsRefusedCostsNothing) {
  ASSERT_EQ(fight(player.visitor,
                  {{"type", 0}, {"grain", 50}, {"price", {{"amount", 9999}, {"currency", 9}}}}),
            "");
  look();
  const Json role = player.visitor.role();
  const Json id = last["GC_BATTLE_INFO"]["id"], all = heroes();
  const auto start = [&](const Json& battle, const Json& who) {
    return player.ask("CG_START_BATTLE",
                      {{"id", battle}, {"battleType", 0}, {"joinBattleHeros", who}});
  };
  EXPECT_NE(start(id, all), "") << "too dear";
  EXPECT_NE(start(id, Json::array()), "");
  EXPECT_NE(start(id, {all[0], all[0]}), "") << "the same hero twice";
  EXPECT_NE(start(id, {"77"}), "") << "somebody else's";
  EXPECT_NE(start(id.get<int>() + 1, all), "");
  EXPECT_EQ(player.visitor.role()["numbers"], role["numbers"]);

  offer({{"type", 3}});
  const Json first = front();
  EXPECT_NE(player.ask("CG_AFFIRM_RETREAT_BATTLE", {{"heros", {first}}, {"cityId", 2}}), "");
  player.visitor.setNumbers({{ROLEBASE_FREE_PHANTOM_AMOUNT, 0}});
  EXPECT_NE(player.ask("CG_PHANTOM_BATTLE_NEW", {{"heroUUID", "0"}}), "");
}

}  // namespace
