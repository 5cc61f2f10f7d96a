// The local server's battles: what it tells of them must add up for whoever watches.
#include <gtest/gtest.h>

#include "game/constant/BattleType.h"
#include "server/rules/Field.h"
#include "support/ServerPlayer.h"

namespace {

using namespace BattleType;

std::vector<bool> ends;
const BattleEnds ENDS{
    {"test battle", [](Visitor&, bool isWon, const Json&) { ends.push_back(isWon); }}};

// Sees a battle as the client does: by what it was told, in the order in which it shows it.
struct Witness {
  struct Troop {
    std::string id;
    int left;
  };

  void see(const std::string& message, const Json& fields) {
    if (message == "GC_ENTER_BATTLEFIELD") {
      for (auto& side : sides) side.clear();
      isOver = false;
      known.clear();
      for (const char* line : {"awaitAttackHeros", "awaitDefenseHeros"}) meet(fields[line]);
    }
    if (message == "GC_JOIN_WAITQUEUE") meet(fields["awaitHeros"]);
    if (message == "GC_ON_BATTLE") {
      for (const Json& troop : fields["joinSoldiers"]) {
        EXPECT_TRUE(known.contains(troop["heroUUID"]));
        sides[fields["location"].get<int>()].push_back({troop["heroUUID"], troop["soldierHp"]});
      }
    }
    if (message == "GC_REMOVE_WAITQUEUE") {
      auto& side = sides[fields["location"].get<int>()];
      const std::string id = fields["heroUUID"];
      EXPECT_EQ(std::erase_if(side, [&](const Troop& troop) { return troop.id == id; }), 1u);
      known.erase(id);
    }
    if (message == "GC_START_TIMER") {
      const std::string id = fields["heroUUID"];
      EXPECT_TRUE(id == sides[0][0].id || id == sides[1][0].id);
    }
    if (message == "GC_BATTLE_RESULT") watch(fields["battleResults"]);
    if (message == "GC_BATTLE_FINISH_REWARD") {
      isOver = true;
      winner = fields["win"];
      EXPECT_TRUE(sides[1 - winner].empty());
      EXPECT_FALSE(sides[winner].empty());
    }
  }

  void meet(const Json& heroes) {
    for (const Json& hero : heroes) EXPECT_TRUE(known.insert(hero["heroUUID"]).second);
  }

  void watch(const Json& actions) {
    ASSERT_FALSE(actions.empty());
    ASSERT_TRUE(!sides[0].empty() && !sides[1].empty());
    for (const Json& action : actions) {
      for (const char* list : {"defenseHeros", "attackHero"}) {
        const Json &first = action[list][0],
                   more = Json::parse(first["extraInfo"].get<std::string>());
        if (more.contains("GEHeroId")) {
          lose(first["location"], more["GEHeroId"], more["GEHp"], more["GECurHp"]);
          results.insert(more["GEResult"].get<int>());
        }
      }
    }
    for (const Json& action : actions) {
      const Json& actor = action["attackHero"][0];
      for (const char* list : {"defenseHeros", "attackHero"}) {
        for (const Json& each : action[list]) {
          results.insert(each["result"].get<int>());
          for (const Json& state : each["effectActions"]) states.insert(state["key"].get<int>());
        }
      }
      const int side = actor["location"];
      EXPECT_EQ(actor["heroId"].get<std::string>(), sides[side][0].id)
          << "only who stands in front acts";
      EXPECT_GT(sides[side][0].left, 0) << "the dead don't";
      const Json more = Json::parse(actor["extraInfo"].get<std::string>());
      if (more.contains("HeroId")) {
        lose(side, more["HeroId"], more["Hp"], more["CurHp"]);
        results.insert(more["Result"].get<int>());
      }
      for (const Json& target : action["defenseHeros"])
        lose(target["location"], target["heroId"], target["hp"], target["curHp"]);
    }
    for (auto& side : sides) std::erase_if(side, [](const Troop& t) { return t.left == 0; });
  }

  void lose(int side, const std::string& id, int loss, int left) {
    const auto found = std::ranges::find(sides[side], id, &Troop::id);
    ASSERT_NE(found, sides[side].end());
    EXPECT_EQ(found->left - loss, left);
    EXPECT_GE(left, 0);
    found->left = left;
  }

  std::array<std::vector<Troop>, 2> sides;
  std::set<std::string> known;
  std::set<int> results, states;
  bool isOver = false;
  int winner = -1;
};

struct BattleTest : testing::Test {
  using Heard = std::pair<std::string, Json>;

  void SetUp() override { ends.clear(); }

  // Tells the witness what was heard meanwhile.
  void look() {
    for (const auto& [message, fields] : std::exchange(player.heard, {})) {
      last[message] = fields;
      witness.see(message, fields);
    }
  }
  Json heroes() {
    Json ids = Json::array();
    for (const Json& hero : player.visitor.role()["heroes"]) {
      if (hero.value("isWaiting", 0) == 0 && hero["hp"].get<int>() * 10 > hero["hpMax"])
        ids.push_back(hero["heroUUID"]);
    }
    return ids;
  }
  void rest() {
    for (Json& hero : player.visitor.role()["heroes"]) {
      hero.update({{"hp", hero["hpMax"]}, {"heroState", SOLDIER_STATE_IDLE}});
      hero.erase("cross");
    }
    player.visitor.role()["numbers"].update({{"414", 9000}, {"410", 20000}, {"442", 5}});
  }
  void offer(const Json& battle) {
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
  Witness witness;
  std::map<std::string, Json> last;
};

TEST_F(BattleTest, AThousandRandomBattlesEndAndTheirNumbersAgree) {
  Fight chance{.seed = 7};
  constexpr int TYPES[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 14, 15};
  std::set<int> winners;
  for (int battle = 0; battle < 1000; ++battle) {
    rest();
    offer({{"type", TYPES[chance.below(14)]},
           {"seed", battle},
           {"level", 1 + chance.below(12)},
           {"of", "Zhuo"}});
    for (int turn = 0; turn < 2000 && !witness.isOver; ++turn) {
      const auto& own = witness.sides[0];
      const Json hero =
          own[static_cast<std::size_t>(chance.below(static_cast<int>(own.size())))].id;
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
          player.ask("CG_CHOOSE_BATTLE", {{"heroUUID", own[0].id},
                                          {"actionType", 1 + chance.below(2)},
                                          {"attackId", 1 + chance.below(4)}});
      }
      if (chance.below(3) == 0) player.pass(std::chrono::seconds(chance.below(12)));
      look();
    }
    ASSERT_TRUE(witness.isOver) << battle;
    winners.insert(witness.winner);
    ASSERT_EQ(player.visitor.role()["battles"]["running"], Json::object());
    for (const Json& hero : player.visitor.role()["heroes"])
      ASSERT_NE(hero["heroState"], SOLDIER_STATE_BATTLE);
    if (HasFailure()) FAIL() << "battle " << battle;
  }
  EXPECT_EQ(ends.size(), 1000u);
  EXPECT_EQ(winners.size(), 2u) << "either may win";
}

TEST_F(BattleTest, TheSameSeedBringsTheSameBattle) {
  const auto play = [&](int seed) {
    rest();
    offer({{"type", 3}, {"seed", seed}, {"of", "Zhuo"}, {"starts", true}});
    std::string all;
    while (!witness.isOver) {
      player.pass(10s);
      for (const auto& [message, fields] : player.heard) {
        if (message == "GC_BATTLE_RESULT") all += fields.dump();
      }
      look();
    }
    // Only the numbers of troops go on from battle to battle.
    return all;
  };
  const std::string first = play(5);
  EXPECT_EQ(play(5), first);
  EXPECT_NE(play(6), first);
}

TEST_F(BattleTest, TheFirstBattleIsWonWhateverThePlayerDoes) {
  for (int seed = 0; seed < 50; ++seed) {
    ASSERT_EQ(player.ask("CG_REQUEST_NEWBIE_BATTLE", {{"battleID", 1}}), "");
    look();
    const Json heroes = player.visitor.role()["heroes"];
    while (!witness.isOver) {
      player.ask(
          "CG_CHOOSE_BATTLE",
          {{"heroUUID", witness.sides[0][0].id}, {"actionType", 2}, {"attackId", 1 + seed % 3}});
      player.pass(5s);
      look();
    }
    EXPECT_EQ(witness.winner, LOCATION_ATTRACK);
    EXPECT_EQ(player.visitor.role()["heroes"], heroes) << "an exercise costs no soldier";
  }
}

TEST_F(BattleTest, TheParadeShowsAllThereIs) {
  const Json& parade = player.realm.script.table("parade");
  ASSERT_EQ(fight(player.visitor, parade["battle"]), "");
  Field(player.visitor, *shownBattle(player.visitor)).parade(parade["rounds"]);
  look();
  EXPECT_TRUE(witness.isOver);
  for (int result = ACTION_HIT; result <= ACTION_MISS; ++result)
    EXPECT_TRUE(witness.results.contains(result)) << result;
  EXPECT_EQ(witness.states, (std::set<int>{1, 2, 3, 5, 7}));
  EXPECT_TRUE(last.contains("GC_BATTLE_ROUND_REWARD"));
}

TEST_F(BattleTest, ABattleEndsWhileThePlayerIsAwayAndChangesHisHeroes) {
  offer({{"type", 0}, {"of", "Zhuo"}});
  EXPECT_EQ(player.visitor.role()["heroes"][0]["heroState"], SOLDIER_STATE_BATTLE);
  player.pass(12s);
  player.leave();
  player.comeBack();
  look();
  EXPECT_TRUE(last.contains("GC_ENTER_BATTLEFIELD")) << "it still goes on";
  player.leave();
  player.pass(3600s);
  player.heard.clear();
  player.comeBack();
  EXPECT_EQ(ends, std::vector{true});
  EXPECT_EQ(player.visitor.role()["heroes"][0]["heroState"], SOLDIER_STATE_IDLE);
  EXPECT_EQ(std::ranges::count(player.heard, "GC_BATTLE_FINISH_REWARD", &Heard::first), 0);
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

  offer({{"type", 3}, {"of", "Zhuo"}});
  const Json front = witness.sides[0][0].id;
  EXPECT_NE(player.ask("CG_AFFIRM_RETREAT_BATTLE", {{"heros", {front}}, {"cityId", 2}}), "");
  player.visitor.role()["numbers"]["442"] = 0;
  EXPECT_NE(player.ask("CG_PHANTOM_BATTLE_NEW", {{"heroUUID", "0"}}), "");
}

}  // namespace
