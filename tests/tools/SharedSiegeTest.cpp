// Players who fight for one city meet in one battle.
#include <gtest/gtest.h>

#include <iostream>
#include <memory>
#include <sstream>

#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "server/rules/Contests.h"
#include "server/rules/CrossQuest.h"
#include "server/rules/CrossWar.h"
#include "server/rules/Battle.h"
#include "server/rules/Field.h"
#include "server/rules/Heroes.h"
#include "server/rules/Merits.h"
#include "server/rules/Sieges.h"
#include "support/Rounds.h"
#include "support/ServerPlayer.h"

using namespace BattleType;

namespace {

constexpr int WEI = 1, SHU = 2, WU = 3;

WorldType worldWith(Map map) { return map == Map::Home ? WorldType::Home : WorldType::Cross; }

struct Lord : OtherPlayer {
  using OtherPlayer::OtherPlayer;

  Json& hero(std::size_t place = 0) { return visitor.role()["heroes"][place]; }
  // With that many men, who aren't refilled: he has no food.
  void send(std::size_t place, int to, int men) {
    visitor.setNumbers({{ROLEBASE_FOOD, 0}});
    hero(place).update({{"hp", men}, {"hpMax", std::max(men, 1000)}, {"isWaiting", 0}});
    ASSERT_TRUE(sendAtOnce(visitor, hero(place)["heroID"], to, WorldType::Home));
  }
  std::string look(int at, Map map = Map::Home) {
    return ask(map == Map::Home ? "CG_VIEW_WORLD_BATTLE" : "CG_CROSS_VIEW_WORLD_BATTLE",
               {{"cityID", at}});
  }
  std::string choose(const Json& heroUUID, int tactic) {
    return ask("CG_CHOOSE_BATTLE",
               {{"heroUUID", heroUUID}, {"actionType", ACTION_TYPE_SKILL}, {"attackId", tactic}});
  }
  int hears(const std::string& message, const std::string& words = "") {
    return static_cast<int>(std::ranges::count_if(heard, [&](const auto& each) {
      return each.first == message && each.second.dump().find(words) != std::string::npos;
    }));
  }
};

struct SharedSiegeTest : testing::Test {
  Json& city(int id) { return cityOf(world.realm, id); }
  int cityHeldBy(int country) {
    for (int id = 4; id <= cityCount(); ++id) {
      if (city(id)["country"] == country && sizeOf(id) <= 2) return id;
    }
    return 0;
  }

  QuietRealm world;
  Lord cao{world.realm, "Cao Cao", WEI}, liu{world.realm, "Liu Bei", SHU};
};

TEST_F(SharedSiegeTest, WhoeverOpensItComesIntoTheSameBattleAndItsEndIsTheEndForAll) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 900);
  cao.heard.clear();
  liu.send(0, target, 5000);
  const int told = cao.hears("GC_SYSTEM_MESSAGE", "Your heroes are attacked at");
  EXPECT_GT(told, 0);
  liu.send(1, target, 5000);
  EXPECT_EQ(cao.hears("GC_SYSTEM_MESSAGE", "Your heroes are attacked at"), told) << "once";

  for (Lord* lord : {&liu, &cao}) ASSERT_EQ(lord->look(target), "");
  Json* battle = shownBattle(liu.visitor);
  ASSERT_TRUE(battle);
  EXPECT_EQ(shownBattle(cao.visitor), battle);
  EXPECT_EQ(Field(liu.visitor, *battle).side(), LOCATION_ATTRACK);
  EXPECT_EQ(Field(cao.visitor, *battle).side(), LOCATION_DEFANCE);
  const Json& front = (*battle)["fight"]["sides"][1][0]["id"];
  EXPECT_EQ(front, cao.hero()["heroUUID"]) << "his own hero stands before the garrison";
  EXPECT_EQ(cao.told("GC_ENTER_BATTLEFIELD")["awaitAttackHeros"].size(), 2u);

  const int silver = liu.visitor.number(ROLEBASE_SILVER);
  Field(liu.visitor, *battle).decide(LOCATION_ATTRACK);
  for (Lord* lord : {&liu, &cao}) {
    EXPECT_EQ(lord->told("GC_BATTLE_FINISH_REWARD")["win"], LOCATION_ATTRACK);
    EXPECT_FALSE(shownBattle(lord->visitor));
    EXPECT_FALSE(lord->hero()["heroState"].get<int>() & SOLDIER_STATE_BATTLE);
  }
  EXPECT_EQ(city(target)["country"], SHU);
  EXPECT_EQ(cao.hero()["cityID"], WEI);
  EXPECT_EQ(cao.told("GC_BATTLE_FINISH_REWARD")["silver"], 0);
  const Json won = liu.told("GC_BATTLE_FINISH_REWARD");
  EXPECT_EQ(won["enemyName"], "Cao Cao");
  EXPECT_GE(won["silver"], 900 * sizeOf(target)) << "the city's is among it";
  EXPECT_GE(liu.visitor.number(ROLEBASE_SILVER), silver + won["silver"].get<int>());
  EXPECT_EQ(liu.hears("GC_SYSTEM_MESSAGE", "Silver +"), 0);
}

TEST_F(SharedSiegeTest, EachCommandsHisOwnAndNobodyIsWaitedForInVain) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 900);
  liu.send(0, target, 900);
  liu.send(1, target, 900);
  ASSERT_EQ(liu.look(target), "");
  ASSERT_EQ(cao.look(target), "");
  const auto rounds = [&] { return cao.hears("GC_BATTLE_RESULT"); };
  EXPECT_EQ(cao.hears("GC_START_TIMER", cao.hero()["heroUUID"]), 1);
  const Json asked = {{"heros", {liu.hero(1)["heroUUID"]}}, {"cityId", WEI}};
  EXPECT_NE(cao.ask("CG_AFFIRM_RETREAT_BATTLE", asked), "") << "he isn't his";
  cao.choose(liu.hero()["heroUUID"], 1);
  liu.choose(liu.hero()["heroUUID"], 2);
  EXPECT_EQ(rounds(), 0) << "the other may still choose";
  cao.choose(cao.hero()["heroUUID"], 3);
  EXPECT_EQ(rounds(), 1);
  const Json round = cao.told("GC_BATTLE_RESULT");
  EXPECT_EQ(round, liu.told("GC_BATTLE_RESULT"));
  const Json& first = round["battleResults"][0]["attackHero"][0];
  EXPECT_EQ(first["attackId"], first["location"] == 0 ? 2 : 3);

  cao.ask("CG_LEAVE_BATTLE", {});
  while (!(*shownBattle(liu.visitor))["isChoosing"]) world.pass(1s);
  const int before = liu.hears("GC_BATTLE_RESULT");
  liu.choose((*shownBattle(liu.visitor))["fight"]["sides"][0][0]["id"], 2);
  EXPECT_EQ(liu.hears("GC_BATTLE_RESULT"), before + 1) << "who looks away is played for";
}

TEST_F(SharedSiegeTest, AlliesWinTogetherAndEachHasHisOwnLossesAndSpoils) {
  Lord zhang(world.realm, "Zhang Fei", SHU);
  const int target = cityHeldBy(WEI);
  liu.send(0, target, 5000);
  for (const std::size_t hero : {0, 1}) zhang.send(hero, target, 700);
  ASSERT_EQ(liu.look(target), "");
  ASSERT_EQ(zhang.look(target), "");
  const auto line = [&](int side) -> Json& {
    return (*shownBattle(liu.visitor))["fight"]["sides"][side];
  };
  EXPECT_EQ(line(0).size(), 3u);
  const Json back = {{"heros", {zhang.hero(1)["heroUUID"]}}, {"cityId", SHU}};
  EXPECT_EQ(zhang.ask("CG_AFFIRM_RETREAT_BATTLE", back), "");
  EXPECT_EQ(line(0).size(), 2u);
  EXPECT_EQ(zhang.hero(1)["hp"], 700);
  while (line(1).size() > 1) line(1).erase(1);
  while (shownBattle(zhang.visitor)) world.pass(5s);
  EXPECT_EQ(city(target)["country"], SHU);
  for (Lord* lord : {&liu, &zhang}) {
    const Json end = lord->told("GC_BATTLE_FINISH_REWARD");
    const int men = lord == &liu ? 5000 : 700;
    EXPECT_GE(end["silver"], 900 * sizeOf(target));
    EXPECT_EQ(end["friendFossTotalHp"], men - lord->hero()["hp"].get<int>());
    EXPECT_EQ(meritsOf(lord->visitor.role()).cities, 1);
    EXPECT_EQ(lord->hero()["cityID"], target);
  }
  EXPECT_EQ(zhang.told("GC_BATTLE_FINISH_REWARD")["enemyLossTotalHp"], 0) << "he stood behind";
  const Json end = liu.told("GC_BATTLE_FINISH_REWARD");
  EXPECT_EQ(end["highKill"], end["enemyLossTotalHp"]) << "all fell to his only hero";
}

TEST_F(SharedSiegeTest, WhoComesAsTheLastBlowFallsBeginsTheNextSiegeAndTheDefenderHearsHowItEnded) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 900);
  liu.send(0, target, 900);
  ASSERT_EQ(liu.look(target), "");
  (*shownBattle(liu.visitor))["fight"]["sides"][0] = Json::array();
  liu.send(1, target, 5000);
  cao.visitor.report("CG_REQUEST_QUEST_LIST");
  cao.heard.clear();
  while (shownBattle(liu.visitor)) world.pass(1s);
  EXPECT_EQ(cao.hears("GC_SYSTEM_MESSAGE", "holds out"), 1);
  EXPECT_EQ(cao.hears("GC_SYSTEM_MESSAGE", "Spoils: silver +"), 1);
  EXPECT_EQ(liu.hero()["cityID"], SHU);
  EXPECT_EQ(liu.hero(1)["cityID"], target);
  EXPECT_EQ(city(target)["fighting"], 1);
}

TEST_F(SharedSiegeTest, WhoeverIsAwayIsDefendedByHisHeroesAgainstOtherPlayersAlone) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 900);
  cao.leave();
  sendArmy(world.realm, WU, target, Map::Home);
  while (city(target)["fighting"] == 1) world.pass(1min);
  EXPECT_EQ(cao.hero()["hp"], 900);
  city(target)["country"] = WEI;
  cao.hero()["cityID"] = target;
  liu.send(0, target, 5000);
  ASSERT_EQ(liu.look(target), "");
  EXPECT_EQ((*shownBattle(liu.visitor))["fight"]["sides"][1][0]["id"], cao.hero()["heroUUID"]);
}

TEST_F(SharedSiegeTest, ItGoesOnWithoutWhoeverOpenedIt) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 900);
  liu.send(0, target, 900);
  ASSERT_EQ(liu.look(target), "");
  liu.leave();
  ASSERT_EQ(cao.look(target), "");
  ASSERT_EQ((*shownBattle(cao.visitor))["commanders"].size(), 2u);
  for (Lord* lord : {&liu, &cao}) lord->hero()["hpMax"] = 10;  // without his gear
  cao.leave();
  world.pass(10min);
  EXPECT_EQ(city(target)["fighting"], 0);
  for (Lord* lord : {&liu, &cao}) {
    EXPECT_FALSE(lord->hero()["heroState"].get<int>() & SOLDIER_STATE_BATTLE);
    EXPECT_LE(lord->hero()["hp"], 10);
  }
}

TEST_F(SharedSiegeTest, WhoHasFallenStaysSoHoweverOftenHisLordLooks) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 1);
  liu.send(0, target, 50000);
  ASSERT_EQ(liu.look(target), "");
  const auto stands = [&] {
    return Field(cao.visitor, *shownBattle(liu.visitor)).find(cao.hero()["heroUUID"]) != nullptr;
  };
  ASSERT_TRUE(stands());
  while (stands()) world.pass(1s);
  ASSERT_EQ(cao.look(target), "");
  EXPECT_FALSE(stands());
}

TEST_F(SharedSiegeTest, ABattleThatARoleKeptItselfGoesOnInTheRealm) {
  ASSERT_EQ(fight(liu.visitor, {{"type", BATTLE_TYPE_SIMPLE}, {"starts", true}}), "");
  Json& running = world.realm.state["battles"]["running"];
  Json old = *running.begin();
  const Json own = old["commanders"].begin().value();
  old["own"] = own["heroes"];
  old["chosen"] = {{"type", 2}, {"id", 1}};
  old.erase("commanders");
  running = Json::object();
  liu.visitor.role()["battles"].update({{"shown", 1}, {"running", {{"1", old}}}});
  liu.leave();
  liu.comeBack();
  EXPECT_TRUE(battleOf(liu.visitor, liu.hero()["heroUUID"]));
  world.pass(20min);
  EXPECT_EQ(running, Json::object());
  EXPECT_FALSE(liu.hero()["heroState"].get<int>() & SOLDIER_STATE_BATTLE);
}

TEST_F(SharedSiegeTest, WhoFoughtForACityByHimselfInEarlierDaysMeetsAllTheOthers) {
  const int target = cityHeldBy(WEI);
  liu.send(0, target, 900);
  const Json uuid = liu.hero()["heroUUID"];
  for (const char* over : {"siege", "defence"}) {
    liu.hero()["hp"] = 900;
    liu.visitor.role()["battles"]["running"] = {
        {"7", {{"over", over}, {"form", {{"type", 3}}}, {"own", {{uuid, 300}}}}}};
    liu.leave();
    liu.comeBack();
    EXPECT_EQ(liu.hero()["hp"], 300) << over;
    EXPECT_EQ(world.realm.state["battles"]["running"], Json::object()) << over;
  }
  cao.send(0, target, 900);
  ASSERT_EQ(cao.look(target), "");
  EXPECT_TRUE(battleOf(liu.visitor, uuid));
}

TEST_F(SharedSiegeTest, WhoArrivesWhileHeFightsElsewhereJoinsAfterwards) {
  const int target = cityHeldBy(WEI);
  liu.hero().update({{"cityID", target}, {"heroState", SOLDIER_STATE_MOVE}});
  liu.visitor.timers().start("arrival", 2s, liu.hero()["heroID"]);
  ASSERT_EQ(fight(liu.visitor, {{"type", BATTLE_TYPE_SIMPLE}, {"starts", true}}), "");
  ASSERT_TRUE(battleOf(liu.visitor, liu.hero()["heroUUID"]));
  world.pass(3s);
  EXPECT_TRUE(liu.hero()["heroState"].get<int>() & SOLDIER_STATE_BATTLE);
  EXPECT_EQ(city(target)["fighting"], 0);
  Field(liu.visitor, *shownBattle(liu.visitor)).decide(LOCATION_ATTRACK);
  world.pass(6s);
  EXPECT_EQ(city(target)["fighting"], 1);
}

TEST_F(SharedSiegeTest, WhoseBattleIsGoneIsFreeAtTheNextLogin) {
  liu.send(0, cityHeldBy(WEI), 900);
  ASSERT_EQ(liu.look(liu.hero()["cityID"]), "");
  liu.leave();
  world.realm.reset();
  liu.comeBack();
  EXPECT_EQ(liu.hero()["heroState"], SOLDIER_STATE_IDLE);
  EXPECT_EQ(liu.hero()["cityID"], SHU);
}

TEST_F(SharedSiegeTest, WhoWasAwayReadsOneLetterOfWhatBecameOfHisMen) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 400);
  cao.send(1, target, 500);
  cao.leave();
  liu.send(0, target, 50000);
  while (city(target)["fighting"] == 1) world.pass(31s);
  ASSERT_EQ(city(target)["country"], SHU);
  EXPECT_EQ(cao.hero(1)["cityID"], WEI);
  cao.heard.clear();
  cao.comeBack();
  EXPECT_GT(cao.hears("GC_HAS_NEW_MAIL"), 0);
  const auto letters = [&] {
    cao.ask("CG_MAIL_LIST", {});
    const Json all = cao.told("GC_MAIL_LIST")["mailInfos"];
    return std::pair(all.size(), all[0]["content"].get<std::string>());
  };
  const auto [count, news] = letters();
  EXPECT_TRUE(news.starts_with("Shu has taken ")) << news;
  EXPECT_TRUE(news.ends_with(". None of your men are left.")) << news;
  cao.leave();
  cao.comeBack();
  EXPECT_EQ(letters().first, count);
}

TEST_F(SharedSiegeTest, WhoeverIsAwayReadsAlsoThatHisCityHoldsOutIfHisMenFoughtForIt) {
  const int target = cityHeldBy(WEI);
  cao.send(0, target, 900);
  const auto letters = [&] {
    cao.heard.clear();
    cao.comeBack();
    cao.ask("CG_MAIL_LIST", {});
    cao.leave();
    return cao.told("GC_MAIL_LIST")["mailInfos"];
  };
  const std::size_t before = letters().size();
  sendArmy(world.realm, COUNTRY_MAN, target, Map::Home);
  liu.send(0, target, 100);  // a third country waits for its turn
  while (city(target)["army"] == true) world.pass(1min);
  city(target).update({{"country", WEI}, {"fighting", 0}});
  EXPECT_EQ(cao.hero()["hp"], 900);
  cao.hero()["cityID"] = target;
  const std::size_t spared = letters().size();
  EXPECT_LE(spared, before + 1) << "of a city that has fallen, say";
  liu.send(1, target, 100);
  while (city(target)["fighting"] == 1) world.pass(31s);
  const Json all = letters();
  EXPECT_EQ(all.size(), spared + 1);
  EXPECT_NE(all.dump().find(" holds out. "), std::string::npos);
}

TEST_F(SharedSiegeTest, InACapitalOnlyThoseFightWhomTheirLordLeadsThereAndTheGuardsStandInFront) {
  const auto defenders = [&]() -> const Json& {
    return (*shownBattle(liu.visitor))["fight"]["sides"][LOCATION_DEFANCE];
  };
  cao.hero()["hp"] = 900;
  cao.heard.clear();
  liu.send(0, WEI, 5000);
  ASSERT_EQ(liu.look(WEI), "");
  EXPECT_EQ(cao.hero()["heroState"], SOLDIER_STATE_IDLE);
  EXPECT_FALSE(battleOf(cao.visitor, cao.hero()["heroUUID"]));
  const std::size_t guards = defenders().size();
  Field(liu.visitor, *shownBattle(liu.visitor)).decide(LOCATION_DEFANCE);
  EXPECT_EQ(cao.hears("GC_SYSTEM_MESSAGE"), 0) << "it was none of his business";

  liu.send(0, WEI, 5000);
  ASSERT_EQ(liu.look(WEI), "");
  ASSERT_EQ(cao.look(WEI), "");
  EXPECT_GT(defenders().size(), guards);
  EXPECT_EQ(defenders()[guards]["id"], cao.hero()["heroUUID"]);
  const Json &second = cao.hero(1)["heroUUID"], home = {{"heros", {second}}, {"cityId", WEI}};
  ASSERT_TRUE(battleOf(cao.visitor, second));
  EXPECT_EQ(cao.ask("CG_AFFIRM_RETREAT_BATTLE", home), "");
  EXPECT_FALSE(battleOf(cao.visitor, second)) << "home is where he is";
  EXPECT_EQ(cao.hero(1)["heroState"], SOLDIER_STATE_IDLE);
  Field(liu.visitor, *shownBattle(liu.visitor)).decide(LOCATION_DEFANCE);
  EXPECT_EQ(cao.hero()["hp"], 900);
  EXPECT_EQ(cao.hero()["heroState"], SOLDIER_STATE_IDLE);
  EXPECT_EQ(cao.hears("GC_SYSTEM_MESSAGE", "holds out"), 1);
}

TEST_F(SharedSiegeTest, ASummonsToASiegeThatBeginsWithTheEndOfAnotherStaysOpen) {
  Lord sun(world.realm, "Sun Quan", WU);
  const int target = cityHeldBy(WEI);
  liu.send(0, target, 900);
  sun.send(0, target, 5000);
  const auto* call = PaidActions::find(ConsumeType::PERSONAL_TOKEN);
  for (Lord* lord : {&liu, &sun}) ASSERT_EQ(call->act(lord->visitor, {0, target}), "");
  ASSERT_EQ(liu.look(target), "");
  Field(liu.visitor, *shownBattle(liu.visitor)).decide(LOCATION_DEFANCE);
  EXPECT_EQ(city(target)["attacker"], WU);
  const Json open = world.realm.state["tokens"]["open"];
  ASSERT_EQ(open.size(), 1u) << "the other siege is over";
  EXPECT_EQ(open.begin().value()["country"], WU);
  while (city(target)["fighting"] == 1) world.pass(31s);
  EXPECT_TRUE(world.realm.state["tokens"]["open"].empty());
}

TEST_F(SharedSiegeTest, TwoLordsComeToWhoCallsAndPlaysAloneForHisCountry) {
  const int target = cityHeldBy(WEI);
  struct Call {
    const char *request, *goesOut, *ally;
    Json asked;
    int price;
  };
  const Call calls[] = {
      {"CG_CONFIRM_CONSUME",
       "GC_NEW_PERSONAL_TOKEN",
       "Zhang Fei",
       {{"consumeType", ConsumeType::PERSONAL_TOKEN}, {"consumeParameters", {0, target}}},
       20},
      {"CG_PUBLISH_OFFICIAL_TOKEN", "GC_NEW_OFFICIAL_TOKEN", "Zhao Yun", {{"cityID", target}}, 1}};
  liu.visitor.setNumbers({{ROLEBASE_GOLDOFCHARGE, 100}, {ROLEBASE_OFFICIAL_TOKEN, 5}});
  for (const auto& [request, goesOut, ally, asked, price] : calls) {
    SCOPED_TRACE(request);
    const auto held = [&] {
      return liu.visitor.gold() + liu.visitor.number(ROLEBASE_OFFICIAL_TOKEN);
    };
    liu.send(0, target, 5000);
    ASSERT_EQ(liu.look(target), "");
    const Json& battle = *shownBattle(liu.visitor);
    const auto comrades = [&] { return battle["fight"]["sides"][LOCATION_ATTRACK].size(); };
    const std::size_t before = comrades();
    const int full = held();
    EXPECT_EQ(liu.ask(request, asked), "");
    EXPECT_EQ(comrades(), before + 2);
    EXPECT_EQ(held(), full - price);
    {
      Lord other(world.realm, ally, SHU);
      EXPECT_EQ(liu.ask(request, asked), "");
      EXPECT_EQ(other.hears(goesOut), 1) << "he may come himself";
      EXPECT_EQ(comrades(), before + 2);
      other.leave();
    }
    EXPECT_EQ(held(), full - 2 * price);
    (*shownBattle(liu.visitor))["fight"]["sides"][LOCATION_DEFANCE] = Json::array();
    EXPECT_NE(liu.ask(request, asked), "") << "its last round is shown";
    EXPECT_EQ(held(), full - 2 * price) << "nobody comes any more";
    while (shownBattle(liu.visitor)) world.pass(1s);
    const int left = held();
    EXPECT_NE(liu.ask(request, asked), "");
    EXPECT_EQ(held(), left);
    city(target).update({{"country", WEI}, {"attacker", WEI}});
    liu.hero()["cityID"] = SHU;
  }
}

TEST_F(SharedSiegeTest, TheTribesWarriorsComeOnceToEachBattleHoweverOftenItIsLookedAt) {
  liu.visitor.role()["warriors"] = 3;
  const int target = cityHeldBy(WEI);
  liu.send(0, target, 5000);
  for (int look = 0; look < 3; ++look) ASSERT_EQ(liu.look(target), "");
  EXPECT_EQ(liu.visitor.role()["warriors"], 2);
}

TEST_F(SharedSiegeTest, WhoseOnlyHeroLosesADuelHasHisShareOfTheVictory) {
  Lord zhang(world.realm, "Zhang Fei", SHU);
  const int target = cityHeldBy(WEI);
  liu.send(0, target, 5000);
  zhang.send(0, target, 700);
  ASSERT_EQ(liu.look(target), "");
  ASSERT_EQ(zhang.look(target), "");
  const Json siege = (*shownBattle(liu.visitor))["id"];
  zhang.visitor.setNumbers({{ROLEBASE_SILVER, 1000}});
  ASSERT_EQ(zhang.ask("CG_SINGLE_BATTLE", {{"heroUUID", zhang.hero()["heroUUID"]}}), "");
  Json* duel = battleOf(zhang.visitor, zhang.hero()["heroUUID"]);
  ASSERT_TRUE(duel && (*duel)["id"] != siege);
  const Json& own = (*runningBattle(world.realm, siege))["commanders"][zhang.visitor.id()];
  const std::string experience = std::to_string(CapitalType::TYPE_CHARACTER_EXP);
  EXPECT_LE(4 * (*duel)["form"]["brings"][experience].get<int>(),
            own["brings"][experience].get<int>());
  Field(zhang.visitor, *duel).decide(LOCATION_DEFANCE);
  EXPECT_EQ(zhang.hero()["cityID"], SHU);
  const int silver = zhang.visitor.number(ROLEBASE_SILVER);
  Field(liu.visitor, *runningBattle(world.realm, siege)).decide(LOCATION_ATTRACK);
  EXPECT_GE(zhang.visitor.number(ROLEBASE_SILVER), silver + 900 * sizeOf(target));
  EXPECT_EQ(meritsOf(zhang.visitor.role()).cities, 1);
}

TEST_F(SharedSiegeTest, NobodySetsOutAgainstAForeignCityWithoutMen) {
  const int target = cityHeldBy(WEI), own = cityHeldBy(SHU);
  const auto march = [&](int to) {
    return liu.ask("CG_REQUEST_MOVE", {{"heroID", liu.hero()["heroID"]},
                                       {"targetCityID", to},
                                       {"passByCities", Json::array()}});
  };
  int neighbour = 0;
  for (int id = 4; id <= cityCount() && neighbour == 0; ++id) {
    if (isJoined(SHU, id) && !isCovered(liu.visitor, id)) neighbour = id;
  }
  ASSERT_GT(neighbour, 0);
  liu.hero().update({{"hp", 0}, {"cityID", SHU}});
  city(neighbour)["country"] = WEI;
  EXPECT_NE(march(neighbour), "");
  EXPECT_FALSE(sendAtOnce(liu.visitor, liu.hero()["heroID"], target, WorldType::Home));
  EXPECT_EQ(city(target)["fighting"], 0);
  city(neighbour)["country"] = SHU;
  EXPECT_EQ(march(neighbour), "");
  EXPECT_TRUE(sendAtOnce(liu.visitor, liu.hero()["heroID"], own, WorldType::Home));

  sendArmy(world.realm, WEI, own, Map::Home);
  EXPECT_TRUE(sendAtOnce(liu.visitor, liu.hero()["heroID"], own, WorldType::Home));
  EXPECT_EQ(liu.hero()["heroState"], SOLDIER_STATE_IDLE) << "he may be refilled";
  city(own).update({{"fighting", 0}, {"army", false}});

  ASSERT_EQ(march(SHU), "") << "home";
  liu.hero()["cityID"] = own;
  city(own)["country"] = WEI;  // it falls while he is on his way
  liu.visitor.timers().start("arrival", 1s, liu.hero()["heroID"]);
  world.pass(2s);
  EXPECT_EQ(city(own)["fighting"], 0);
  EXPECT_EQ(liu.hero()["cityID"], SHU);
  EXPECT_EQ(liu.hero()["heroState"], SOLDIER_STATE_IDLE);
}

TEST_F(SharedSiegeTest, WhoStandsInABattleDoesNotComeAgainWithALegion) {
  Lord zhang(world.realm, "Zhang Fei", SHU);
  const int target = cityHeldBy(WEI);
  ASSERT_EQ(liu.ask("CG_CREATE_BLOC", {}), "");
  const Json legion = liu.told("GC_UPDATE_BLOC")["bloc"]["blocId"];
  for (const std::size_t hero : {0, 1})
    ASSERT_EQ(zhang.ask("CG_JOIN_BLOC",
                        {{"blocId", legion}, {"heroIds", {zhang.hero(hero)["heroUUID"]}}}),
              "");
  liu.send(1, target, 5000);
  zhang.send(0, target, 5000);
  ASSERT_EQ(liu.look(target), "");
  ASSERT_EQ(liu.ask("CG_EXPEDITION_BATTLE", {{"cityId", target}, {"expeditionType", 2}}), "");
  const auto likenesses = [&](std::size_t hero) {
    const Json& battle = *shownBattle(liu.visitor);
    int count = battleOf(zhang.visitor, zhang.hero(hero)["heroUUID"]) ? 1 : 0;
    for (const Json& troop : battle["fight"]["sides"][0]) {
      const Json copy = battle["heroes"].value(troop["id"].get<std::string>(), Json::object());
      count += copy.value("heroUUID", Json()) == zhang.hero(hero)["heroUUID"];
    }
    return count;
  };
  EXPECT_EQ(likenesses(0), 1);
  EXPECT_EQ(likenesses(1), 1);
  zhang.send(1, target, 5000);
  EXPECT_EQ(likenesses(1), 1) << "he now fights for himself";
  EXPECT_TRUE(battleOf(zhang.visitor, zhang.hero(1)["heroUUID"]));
}

TEST_F(SharedSiegeTest, DutyIsPaidForWhoFallsInBattlesForCitiesAlone) {
  const int target = cityHeldBy(WEI);
  const auto paid = [&] {
    liu.ask("CG_OPEN_AUTO_HANGUP_PANEL_INFO", {});
    return std::stoi(liu.told("GC_AUTO_HANGUP_PANEL_INFO")["killCount"].get<std::string>());
  };
  liu.ask("CG_START_AUTO_HANGUP",
          {{"goalCityId", target}, {"heroIds", {liu.hero()["heroID"]}}, {"useGold", 0}});
  liu.hero()["heroState"] = SOLDIER_STATE_IDLE | SOLDIER_STATE_AUTO_ATK;
  ASSERT_EQ(fight(liu.visitor, {{"type", BATTLE_TYPE_SIMPLE}, {"starts", true}}), "");
  while (shownBattle(liu.visitor)) world.pass(1s);
  EXPECT_GT(meritsOfHero(liu.hero()).kills, 0);
  EXPECT_EQ(paid(), 0);
  const int before = meritsOfHero(liu.hero()).kills;
  liu.send(0, target, 5000);
  ASSERT_EQ(liu.look(target), "");
  while (shownBattle(liu.visitor)) world.pass(1s);
  EXPECT_GT(paid(), 0);
  EXPECT_EQ(paid(), meritsOfHero(liu.hero()).kills - before);
}

// Whatever they do, nobody gains a soldier by it or is left behind.
struct Warlords : SharedSiegeTest, testing::WithParamInterface<Map> {
  static constexpr int HEROES = 3;

  void SetUp() override {
    world.realm.chance.seed(5);
    for (Lord* lord : lords) arrive(*lord);
    openTheMap();
    for (int id = 1; id <= cityCount(map) && place == 0; ++id) {
      const bool isCapital = std::ranges::count(capitalsOf(map), id) > 0;
      if (!isCapital && !isOwn(liu.visitor, id, map) && sizeOf(id, map) <= 2) place = id;
    }
  }
  // Each round of a contest begins anew.
  void openTheMap() {
    const char* contest = map == Map::War ? WAR : QUEST;
    const char* phase = map == Map::War ? "round" : "battle";
    if (map == Map::Home || phaseOf(world.realm, contest) == phase) return;
    while (phaseOf(world.realm, contest) != phase) nextPhase(world.realm, contest);
    missing.clear();
    for (Lord* lord : lords) arrive(*lord);
  }
  void arrive(Lord& lord) {
    lord.visitor.setNumbers({{ROLEBASE_SILVER, 100000}});
    for (Json& hero : lord.visitor.role()["heroes"]) hero["recruitCostGrain"] = 10000000;
    if (map != Map::Home) lord.ask("CG_ENTER_CROSS_MAP", {});
  }
  int any(int below) { return world.realm.draw(below); }
  Json& there(Json& hero) { return placeOf(hero, worldWith(map)); }
  std::string named(const char* request) {
    std::string name = request;
    return map == Map::Home ? name : name.insert(3, "CROSS_");
  }
  void obeyAnOrder(Lord& lord) {
    Json& hero = lord.hero(any(HEROES));
    const Json &uuid = hero["heroUUID"], &id = hero["heroID"];
    if (!lord.visitor.isPlaying) {
      if (any(3) != 0) return;
      lord.comeBack();
      arrive(lord);
      return lord.visitor.report("CG_ENTER_GAME");
    }
    switch (any(14)) {
      case 0:
      case 1:
      case 2:
        sendAtOnce(lord.visitor, id, place, worldWith(map));
        break;
      case 3:
      case 4:
        lord.look(place, map);
        break;
      case 5:
        lord.ask(named("CG_AFFIRM_RETREAT_BATTLE"),
                 {{"heros", {uuid}}, {"cityId", any(2) * capitalOf(lord.visitor, map)}});
        break;
      case 6:
        lord.leave();
        break;
      case 7:
        lord.ask(named("CG_START_AUTO_HANGUP"),
                 {{"goalCityId", place}, {"heroIds", {id}}, {"useGold", 0}});
        break;
      case 8:
        lord.ask(named("CG_SINGLE_BATTLE"), {{"heroUUID", uuid}});
        break;
      case 9:
        any(2) == 0 ? lord.ask("CG_PHANTOM_BATTLE_NEW", {}) : lord.ask("CG_CALL_REINFORCE", {});
        break;
      case 10:
        if (any(4) == 0)
          sendArmy(world.realm, cityOf(world.realm, capital(), map)["country"], place, map);
        break;
      case 11:
        if (!(there(hero).value("heroState", 0) & SOLDIER_STATE_BATTLE)) refill(lord, hero);
        break;
      case 12:
        lord.ask("CG_LEAVE_BATTLE", {});
        break;
      default:
        for (int tactic = 1; tactic <= 3; ++tactic)
          lord.choose(lord.hero(tactic - 1)["heroUUID"], tactic);
    }
  }
  int capital() { return capitalsOf(map)[any(static_cast<int>(capitalsOf(map).size()))]; }
  void refill(Lord& lord, Json& hero) {
    fillRanks(lord.visitor, hero, worldWith(map));
    missing[hero["heroUUID"]] = 0;
  }
  void check() {
    for (Lord* lord : lords) {
      for (Json& hero : lord->visitor.role()["heroes"]) {
        const std::string uuid = hero["heroUUID"];
        const int now = hero["hpMax"].get<int>() - there(hero).value("hp", 0);
        ASSERT_GE(now, missing[uuid]) << hero["name"] << " gained men";
        missing[uuid] = now;
        const bool fights = there(hero).value("heroState", 0) & SOLDIER_STATE_BATTLE;
        const bool isLed = battleOf(lord->visitor, uuid) != nullptr;
        ASSERT_TRUE(fights || !isLed) << hero["name"] << " fights and knows nothing of it";
        const Json at = there(hero).value("cityID", Json(1));
        ASSERT_TRUE(!fights || isLed || cityOf(world.realm, at, map)["fighting"] == 1)
            << hero["name"] << " fights for nothing";
      }
    }
    int sieges = 0;
    for (const Json& battle : world.realm.state["battles"]["running"]) {
      sieges += battle["form"]["type"] != BATTLE_TYPE_SINGLE;
      if (battle["commanders"].size() > 1) shared.insert(battle["id"].get<int>());
    }
    ASSERT_LE(sieges, 1);
  }

  const Map map = GetParam();
  Lord sun{world.realm, "Sun Quan", WU}, zhang{world.realm, "Zhang Fei", SHU},
      zhao{world.realm, "Zhao Yun", SHU};
  const std::vector<Lord*> lords{&cao, &liu, &sun, &zhang, &zhao};
  int place = 0;
  std::map<std::string, int> missing;  // men, by heroes
  std::set<int> shared;                // battles
};

TEST_P(Warlords, FightForOneCityWithoutLosingAnythingButMen) {
  std::stringstream errors;
  const auto shown = std::cerr.rdbuf(errors.rdbuf());
  for (int deed = 0; deed < rounds(4000) && !HasFatalFailure(); ++deed) {
    obeyAnOrder(*lords[any(5)]);
    check();
    if (any(2) == 0) world.pass(std::chrono::seconds(any(20)));
    openTheMap();
    check();
  }
  for (Lord* lord : lords) lord->leave();
  world.pass(20min);
  std::cerr.rdbuf(shown);
  EXPECT_EQ(errors.str(), "");
  EXPECT_GE(shared.size(), static_cast<std::size_t>(rounds(10)));
  EXPECT_EQ(world.realm.state["battles"]["running"], Json::object());
  EXPECT_EQ(cityOf(world.realm, place, map)["fighting"], 0);
  for (Lord* lord : lords) {
    for (Json& hero : lord->visitor.role()["heroes"]) {
      EXPECT_FALSE(there(hero).value("heroState", 0) & SOLDIER_STATE_BATTLE) << hero["name"];
      EXPECT_TRUE(isOwn(lord->visitor, there(hero).value("cityID", 1), map)) << hero["name"];
    }
  }
}

std::string nameOf(const testing::TestParamInfo<Map>& map) {
  constexpr const char* NAMES[] = {"Home", "War", "Quest"};
  return NAMES[static_cast<int>(map.param)];
}
INSTANTIATE_TEST_SUITE_P(Maps, Warlords, testing::Values(Map::Home, Map::War, Map::Quest), nameOf);

}  // namespace
