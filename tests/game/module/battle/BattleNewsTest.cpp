/*
 * Checks how server messages about a battle become news that is played one after another, and what
 * state the battle model has afterwards. Messages are queued by Talk::say and take visible effect
 * when play works through them; its result is the number of rounds shown. A field has to be
 * entered first and both sides need troops before a round is played, while a battle result ends
 * the field even without them. The helpers build the smallest messages that do this, with one id
 * tying a hero to his troop.
 */
#include <gtest/gtest.h>

#include <random>

#include "framework/bus/NResponder.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/HeroEvents.h"
#include "platform/device/Device.h"
#include "support/BattleWatcher.h"
#include "support/Rounds.h"
#include "support/Talk.h"

namespace {

using namespace BattleType;
using Json = Talk::Json;

struct BattleNewsTest : testing::Test, BattleWatcher {
  BattleNewsTest() { battle.clearField(); }
  ~BattleNewsTest() override {
    // A test that stops while the game is in the background would otherwise leave it so for the
    // next one.
    Device::setActive(true);
    NResponder::dispatch(ApplicationCMD::ROLE_END);
  }

  template <typename... Records>
  static Json list(const Records&... records) {
    // An explicit array, so that a single record is sent as a list too.
    return Json::array({records...});
  }
  static Json hero(int id, int hp = 100) {
    return {{"heroUUID", id}, {"hp", hp}, {"hpMax", 100}, {"heroState", BATTLE_STATE_WAIT}};
  }
  static Json troop(int id, int hp = 100) {
    return {{"heroUUID", id}, {"soldierHp", hp}, {"soldierMaxHp", 100}};
  }
  static void enter(const Json& attackers, const Json& defenders, int type = 3) {
    Talk::say(
        "GC_ENTER_BATTLEFIELD",
        {{"battleType", type}, {"awaitAttackHeros", attackers}, {"awaitDefenseHeros", defenders}});
  }
  static void join(int location, const Json& troops) {
    Talk::say("GC_ON_BATTLE", {{"location", location}, {"joinSoldiers", troops}});
  }
  // What a hero does to another: how much is lost, and what is left.
  static Json blow(int actor, int target, int hp, int left, int result = ACTION_HIT,
                   int type = ACTION_TYPE_SKILL) {
    // The result is written on both sides of the blow, for the one who strikes and the one who is
    // struck. In the target's record hp is the loss and curHp what remains.
    return {{"attackHero",
             {{{"heroId", actor}, {"actionType", type}, {"attackId", 2}, {"result", result}}}},
            {"defenseHeros",
             list(Json{{"heroId", target}, {"hp", hp}, {"curHp", left}, {"result", result}})}};
  }
  static void round(const Json& actions) {
    Talk::say("GC_BATTLE_RESULT", {{"battleResults", actions}});
  }
};

TEST_F(BattleNewsTest, TheFirstRoundWaitsForBothSidesAndNoneIsLost) {
  enter(list(hero(1)), list(hero(2)));
  // No hero 99 was announced, so his troop must be dropped and not counted among the soldiers.
  join(0, list(troop(1), troop(99)));
  round(list(blow(1, 2, 10, 90)));
  round(list(blow(2, 1, 30, 70)));
  // The defenders have no troops yet, so both rounds stay in the queue and are played once those
  // have joined.
  EXPECT_EQ(play(), 0);
  EXPECT_EQ(battle.attackers.soldiers.size(), 1u) << "a troop without a hero";
  join(1, list(troop(2)));
  EXPECT_EQ(play(), 2);
  EXPECT_EQ(battle.defenders.front()->soldierHp, 90);
  EXPECT_EQ(battle.attackers.hero(Long(0, 1))->hp, 70);
  // The hero was announced as waiting; his troop on the field is what makes him a fighter.
  EXPECT_EQ(battle.attackers.hero(Long(0, 1))->heroState, BATTLE_STATE_FIGHT);
  Talk::say("GC_BATTLE_FINISH_REWARD", {{"win", 1}});
  Talk::say("GC_BATTLE_FINISH_REWARD", {{"win", 1}});
  play();
  EXPECT_TRUE(isOver);
  // The battle is over, so late troops make no news, and the second result above has none left
  // either.
  join(0, list(troop(1)));
  EXPECT_FALSE(battle.nextNews()) << "until another field is entered";
}

TEST_F(BattleNewsTest, AResultEndsABattleWhoseTroopsNeverCame) {
  enter(list(hero(1)), list(hero(2)), BATTLE_TYPE_GUIDE);
  // This round can't be played, as no troops are there. The result that follows ends the battle
  // without showing it.
  round(list(blow(1, 2, 10, 90)));
  EXPECT_EQ(play(), 0);
  EXPECT_FALSE(isOver);
  Talk::say("GC_BATTLE_FINISH_REWARD", {});
  EXPECT_EQ(play(), 0);
  EXPECT_TRUE(isOver);
}

TEST_F(BattleNewsTest, EachFieldBeginsEmpty) {
  // The same field is entered twice; leftovers of the first would make two soldiers and two
  // waiting heroes.
  for (int i = 0; i < 2; ++i) {
    enter(list(hero(1)), list(hero(2)));
    join(0, list(troop(1)));
    join(1, list(troop(2)));
    play();
  }
  EXPECT_EQ(battle.attackers.soldiers.size(), 1u);
  EXPECT_EQ(battle.attackers.awaitHeros.size(), 1u);
}

TEST_F(BattleNewsTest, WhoFightsLeavesWithHisTroopsWhenItIsHisTurn) {
  enter(list(hero(1), hero(3), hero(4)), list(hero(2)));
  join(0, list(troop(1), troop(3)));
  join(1, list(troop(2)));
  round(list(blow(1, 2, 10, 90)));
  // Hero 1 still has a blow in the queue, so his leaving is queued behind it. Hero 4 has no troop
  // on the field and goes at once.
  Talk::say("GC_REMOVE_WAITQUEUE", {{"location", 0}, {"heroUUID", 1}});
  Talk::say("GC_REMOVE_WAITQUEUE", {{"location", 0}, {"heroUUID", 4}});
  EXPECT_TRUE(battle.attackers.hero(Long(0, 1))) << "his last blow is still to be seen";
  EXPECT_FALSE(battle.attackers.hero(Long(0, 4))) << "he only waited";
  EXPECT_EQ(play(), 1);
  // Once the round is played and hero 1 is gone, hero 3 moves up and becomes the current hero as
  // well.
  EXPECT_EQ(battle.attackers.front()->heroUUID, Long(0, 3));
  EXPECT_EQ(battle.attackers.currentHero->heroUUID, Long(0, 3));
}

TEST_F(BattleNewsTest, ARoundShowsClashesSkillsAndBlowsAndWhoFalls) {
  enter(list(hero(1), hero(3)), list(hero(2), hero(4)));
  join(0, list(troop(1), troop(3)));
  join(1, list(troop(2), troop(4)));
  std::string lost;
  // Declared after lost and so destroyed before it, while the string that the listener writes to
  // still exists.
  Scope scope;
  NResponder::add(ApplicationCMD::BATTLE_RESET_FLOOD, scope, [&](const Long& id, int hp) {
    lost += id.toString() + ":" + std::to_string(hp) + " ";
  });
  const Json bounced = blow(2, 2, 5, 70, ACTION_BOUNCE, ACTION_TYPE_FUNCTION);
  // The loss of 15 is told twice, with 75 left both times, and must count once. The blocked 9 must
  // not count at all: 100 - 10 - 15 - 5 - 70 leaves hero 2 with exactly 0. The empty action is
  // passed over, and the last blow meets hero 4, who is next in line.
  round(list(blow(1, 2, 10, 90, ACTION_COLLIDE), blow(2, 1, 20, 80, ACTION_SHOT_DOWN),
             blow(1, 2, 15, 75, ACTION_HIT, ACTION_JUMP_OUT),
             blow(1, 2, 15, 75, ACTION_SKILL, ACTION_TYPE_FUNCTION), bounced,
             blow(1, 2, 9, 1, ACTION_BLOCK, ACTION_TYPE_FUNCTION), Json::object(),
             blow(1, 2, 70, 0), blow(2, 1, 0, 80, ACTION_DODGE), blow(1, 4, 1, 99)));
  auto scene = battle.nextNews();
  while (scene && !std::holds_alternative<BattleRound>(*scene)) scene = battle.nextNews();
  ASSERT_TRUE(scene);
  const auto seen = std::get<BattleRound>(*scene);
  EXPECT_EQ(seen.clash.size(), 2u);
  EXPECT_EQ(seen.skills.size(), 3u);
  EXPECT_EQ(seen.attacks.size(), 3u);
  // The parts are struck in this order, and the losses noted above follow it.
  for (const auto* part : {&seen.clash, &seen.skills, &seen.attacks}) {
    for (const auto& each : *part) battle.strike(each);
  }
  EXPECT_EQ(lost, "2:10 1:20 2:15 2:5 2:70 4:1 ") << "each loss once, on whoever still stands";
  // Hero 2 falls only here, when the round ends: he is reported among the fallen, removed, and
  // hero 4 takes his place.
  const auto fallen = battle.endRound();
  EXPECT_TRUE(fallen.attackers.empty());
  ASSERT_EQ(fallen.defenders.size(), 1u);
  EXPECT_EQ(battle.defenders.currentHero->heroUUID, Long(0, 4));
  EXPECT_FALSE(battle.defenders.hero(Long(0, 2)));
}

TEST_F(BattleNewsTest, GroundLastsUntilBothSidesAreRidOfIt) {
  Talk::say("GC_ENTER_BATTLEFIELD", {{"battleType", 3},
                                     {"awaitAttackHeros", list(hero(1))},
                                     {"awaitDefenseHeros", list(hero(2))},
                                     {"extraInfo", R"({"groundCountInfos":{"10":[3,2]}})"}});
  join(0, list(troop(1)));
  join(1, list(troop(2)));
  EXPECT_EQ(battle.groundEffects(LOCATION_DEFANCE), std::vector{10});
  const auto spend = [&](int location, int count, int left) {
    // The blow itself costs nothing; the loss stands in the ground's own entries, GEHp and
    // GECurHp.
    Json action = blow(1, 2, 0, 100);
    auto& record = action["defenseHeros"][0];
    record["location"] = location;
    // The field carries JSON as text, hence the dump.
    record["extraInfo"] = Json{
        {"GEHeroId", "2"},
        {"GEResult", 10},
        {"GECurCount", count},
        {"GEHp", 10},
        {"GECurHp", left}}.dump();
    round(list(action));
    EXPECT_EQ(play(), 1);
  };
  // The attackers' record with a count of 1 takes the effect from their side alone. The entry
  // leaves the map when the defenders have had theirs.
  spend(LOCATION_ATTRACK, 1, 90);
  EXPECT_TRUE(battle.groundEffects(LOCATION_ATTRACK).empty());
  EXPECT_EQ(battle.groundEffects(LOCATION_DEFANCE), std::vector{10});
  spend(LOCATION_DEFANCE, 1, 90);
  EXPECT_TRUE(battle.groundEffectMap.empty());
}

TEST_F(BattleNewsTest, WhatHappenedInTheBackgroundTakesEffectButOnlyItsEndIsSeen) {
  enter(list(hero(1)), list(hero(2)));
  join(0, list(troop(1)));
  join(1, list(troop(2)));
  Device::setActive(false);
  // Five rounds bring the troop from 90 down to 50. After the return one round is played, but the
  // losses of the other four must be in the strength too.
  for (int left = 90; left >= 50; left -= 10) {
    round(list(blow(1, 2, 10, left)));
    Talk::say("GC_BATTLE_ROUND_REWARD",
              {{"bonuses", list(Json{{"bonusType", 3}, {"bonusValue", 5}})}});
  }
  Device::setActive(true);
  EXPECT_EQ(play(), 1);
  EXPECT_EQ(battle.defenders.front()->soldierHp, 50);
}

TEST_F(BattleNewsTest, AnOfferTellsWhatItCosts) {
  const auto costs = [&](const Json& extraInfo) {
    Talk::say("GC_BATTLE_INFO", {{"id", 7},
                                 {"battleType", 8},
                                 {"raidName", "x"},
                                 {"goldCost", 50},
                                 {"grainCost", 30},
                                 {"extraInfo", extraInfo.empty() ? "" : extraInfo.dump()}});
    // Costs are written as type:value, so one string checks the kinds, the amounts and their
    // order.
    std::string text;
    for (const auto& cost : battle.costArr)
      text += std::to_string(cost.type) + ":" + std::to_string(cost.value) + " ";
    return text;
  };
  // Gold and grain come first, and the extra cost follows under the currency the message names.
  EXPECT_EQ(costs({{"costAmount", 5}, {"costCurrency", 16}, {"showArray", 1}}), "1:50 7:30 16:5 ");
  EXPECT_TRUE(battle.isSeeRank);
  EXPECT_EQ(costs({{"wuhunCost", 2}}), "1:50 7:30 22:2 ");
  // The flag belongs to the offer: a new one without showArray clears it.
  EXPECT_FALSE(battle.isSeeRank) << "it isn't looked at any more";
  // With priorOpp the extra cost of 2 falls away.
  EXPECT_EQ(costs({{"wuhunCost", 2}, {"priorOpp", 1}}), "1:50 7:30 ");
  // A null value counts as empty, so extraInfo is sent as an empty text and the two plain costs
  // remain.
  EXPECT_EQ(costs(Json()), "1:50 7:30 ");
}

TEST_F(BattleNewsTest, AResultBringsItsRewards) {
  // A complete challenge reward comes first in the list. One without a bonusValue is left out, so
  // the list begins with 20 as usual, and the anger next to it is still read. A towerPrize that is
  // a bare number does no harm.
  const struct {
    const char* extraInfo;
    int first, anger;
  } cases[] = {{"", 20, 0},
               {R"({"towerPrize":1})", 20, 0},
               {R"({"challengeReward":[{"bonusType":9,"bonusValue":4}]})", 9, 0},
               {R"({"challengeReward":[{"bonusType":9}],"anger":6})", 20, 6}};
  for (const auto& c : cases) {
    Talk::say("GC_BATTLE_FINISH_REWARD", {{"exp", 3}, {"silver", 5}, {"extraInfo", c.extraInfo}});
    ASSERT_FALSE(battle.rewards.empty());
    EXPECT_EQ(battle.rewards[0]->bonusType, c.first) << c.extraInfo;
    EXPECT_EQ(battle.baizhanAnger, c.anger);
  }
}

TEST_F(BattleNewsTest, SummonsesBelongToTheirWorldAndTheirRole) {
  auto& functions = GameFuncModelLocator::instance();
  const auto token = [](int id) { return Json{{"tokenID", id}, {"tokenLeftTimeInSeconds", 60}}; };
  Talk::say("GC_PERSONAL_TOKEN_LIST",
            {{"tokens", list(token(1), token(2), token(3))}, {"cross", 0}});
  // Token 4 belongs to the other world, so it must not be counted with the three at home.
  Talk::say("GC_NEW_PERSONAL_TOKEN", {{"token", token(4)}, {"cross", 1}});
  Talk::say("GC_PERSONAL_TOKEN_EXPIRED", {{"tokenID", 2}, {"cross", 0}});
  auto& tokens = battle.personalTokens(WorldType::Home);
  ASSERT_EQ(tokens.size(), 2u);
  // Token 2 has expired, so the remaining ones are 1 and 3 and the menu shows 2.
  EXPECT_EQ(tokens[1].token->tokenID, 3);
  EXPECT_TRUE(functions.personalToken);
  EXPECT_EQ(functions.menu(&GameFuncModelLocator::personalToken).count, 2);
  Loop::step(10s);
  // The time left is counted down from the 60 seconds told, without another message.
  EXPECT_EQ(tokens[0].leftTime(), 50);
  Talk::say("GC_NEW_OFFICIAL_TOKEN", {{"token", token(5)}});
  EXPECT_TRUE(functions.officalToken);
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  // The reference was taken before the role ended, so the list itself must have been emptied.
  EXPECT_TRUE(tokens.empty());
  EXPECT_TRUE(battle.officalTokens(WorldType::Home).empty());
}

// Battles as a server would tell them, with heroes who come and go, a window that is hidden and
// shown again, and messages said twice.
TEST_F(BattleNewsTest, RandomBattlesAddUpToTheLastSoldier) {
  // A fixed seed gives the same battles at each run, so a failing game number can be found again.
  std::mt19937 random(7);
  const auto pick = [&](int count) { return static_cast<int>(random() % count); };
  for (int game = 0; game < rounds(2000); ++game) {
    int next = 1;
    std::vector<std::pair<int, int>> sides[2];  // each hero and his strength, as the server knows
    const auto fresh = [&](int side) {
      // Strengths lie between 50 and 100. The id is fresh within the game, so somebody who left
      // can't be mistaken for a newcomer.
      sides[side].emplace_back(next, 50 + pick(51));
      return next++;
    };
    // One battle in five is announced twice. The second time brings other heroes, so what the
    // first one set up must be gone entirely.
    for (int said = 1 + (pick(5) == 0); said > 0; --said) {
      for (auto& side : sides) side.clear();
      Json heros[2] = {Json::array(), Json::array()}, troops[2] = {Json::array(), Json::array()};
      for (const int side : {0, 1}) {
        for (int count = 1 + pick(4); count > 0; --count) {
          heros[side].push_back(hero(fresh(side)));
          // fresh has already moved next on, so next - 1 is the hero added in the line before.
          troops[side].push_back(troop(next - 1, sides[side].back().second));
        }
      }
      enter(heros[0], heros[1]);
      for (const int side : {0, 1}) join(side, troops[side]);
    }
    while (!sides[0].empty() && !sides[1].empty()) {
      // About one round in six arrives while the game is in the background.
      Device::setActive(pick(6) != 0);
      Json actions = Json::array();
      for (int count = 1 + pick(4); count > 0; --count) {
        const int actor = pick(2);
        auto& target = sides[1 - actor].front();
        // No more is taken than the target has, so the expected strength ends at 0 and not below.
        const int hp = std::min(target.second, pick(60));
        target.second -= hp;
        actions.push_back(blow(sides[actor].front().first, target.first, hp, target.second));
        actions.back()["attackHero"][0]["location"] = actor;
        // The fallen stay at the front until the round is sent, so a further blow would strike, or
        // come from, somebody who is gone.
        if (target.second == 0) break;
      }
      round(actions);
      for (const int side : {0, 1}) {
        std::erase_if(sides[side], [](const auto& each) { return each.second == 0; });
        // A newcomer may join a side that has just lost its last hero, which keeps the battle
        // going.
        if (pick(5) == 0) {
          const int id = fresh(side);
          Talk::say("GC_JOIN_WAITQUEUE", {{"location", side}, {"awaitHeros", list(hero(id))}});
          join(side, list(troop(id, sides[side].back().second)));
        }
        // A side with one hero keeps him, so that it is emptied by blows alone.
        if (sides[side].size() > 1 && pick(6) == 0) {
          const auto gone = sides[side].begin() + pick(static_cast<int>(sides[side].size()));
          // The message is built before the erase, which makes the iterator invalid.
          Talk::say("GC_REMOVE_WAITQUEUE", {{"location", side}, {"heroUUID", gone->first}});
          sides[side].erase(gone);
        }
      }
      // Played in about one turn of three, so that rounds, arrivals and departures pile up
      // between.
      if (pick(3) == 0) play();
    }
    Device::setActive(true);
    play();
    for (const int side : {0, 1}) {
      std::vector<std::pair<int, int>> seen;
      for (const auto& each : battle.side(side).soldiers)
        seen.emplace_back(static_cast<int>(each->heroUUID.toNumber()), each->soldierHp);
      // Compares ids, strengths and order with the server's own account.
      ASSERT_EQ(seen, sides[side]) << "battle " << game;
      ASSERT_EQ(battle.side(side).awaitHeros.size(), sides[side].size()) << "battle " << game;
    }
    for (int said = 1 + pick(2); said > 0; --said) Talk::say("GC_BATTLE_FINISH_REWARD", {});
    play();
    // The exchange also resets the flag; otherwise the first battle's end would pass for that of
    // all later ones.
    ASSERT_TRUE(std::exchange(isOver, false)) << "battle " << game;
  }
  EXPECT_EQ(errors, 0);
  enter(list(hero(1)), list(hero(2)));
  join(0, list(troop(1)));
  join(1, list(troop(2)));
  // 100 less 10 is 90, but the message says 80, which must be counted as an error.
  round(list(blow(1, 2, 10, 80)));
  play();
  EXPECT_EQ(errors, 1) << "a loss that doesn't add up is noticed";
}

}  // namespace
