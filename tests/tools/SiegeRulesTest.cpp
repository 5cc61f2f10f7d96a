#include <gtest/gtest.h>

#include "game/constant/BattleType.h"
#include "server/rules/Battle.h"
#include "server/rules/Court.h"
#include "server/rules/Field.h"
#include "server/rules/Roster.h"
#include "server/rules/Sieges.h"
#include "support/ServerPlayer.h"

using namespace BattleType;

namespace {

struct SiegeRulesTest : testing::Test {
  static constexpr int WEI = 1, SHU = 2, WU = 3;

  void SetUp() override { player.visitor.isPlaying = true; }
  Json& hero(std::size_t place = 0) { return player.visitor.role()["heroes"][place]; }
  Json& city(int id) { return cityOf(player.realm, id); }
  // An ordinary one, held by that country.
  int cityHeldBy(int country) {
    for (int id = 4; id <= cityCount(); ++id) {
      if (city(id)["country"] == country && sizeOf(id) <= 2) return id;
    }
    return 0;
  }
  void send(std::size_t place, int to, int men) {
    hero(place).update({{"hp", men}, {"hpMax", std::max(men, 1000)}, {"isWaiting", 0}});
    ASSERT_TRUE(sendAtOnce(player.visitor, hero(place)["heroID"], to, WorldType::Home));
  }
  int state(std::size_t place = 0) { return hero(place)["heroState"]; }
  std::string look(int at) { return player.ask("CG_VIEW_WORLD_BATTLE", {{"cityID", at}}); }
  // Whom he commands in the battle that he watches.
  Json led() {
    const std::string id = player.visitor.id();
    return (*shownBattle(player.visitor))["commanders"].value(id, Json::object())["heroes"];
  }

  ServerPlayer player;
};

TEST_F(SiegeRulesTest, SeveralHeroesTakeACityTogetherAndPayForItsWallsOnce) {
  const int target = cityHeldBy(WEI), walls = 240 * sizeOf(target);
  send(0, target, walls);
  send(1, target, walls);
  EXPECT_EQ(city(target)["attacker"], SHU);
  EXPECT_TRUE(state() & SOLDIER_STATE_BATTLE);
  player.visitor.setNumbers({{ROLEBASE_OFFICIAL_TOKEN, 1}});
  EXPECT_EQ(player.ask("CG_PUBLISH_OFFICIAL_TOKEN", {{"cityID", target}}), "");
  const Json call = player.told("GC_NEW_OFFICIAL_TOKEN")["token"]["tokenID"];
  player.pass(31s);
  EXPECT_EQ(city(target)["country"], SHU);
  EXPECT_EQ(city(target)["fighting"], 0);
  EXPECT_EQ(player.told("GC_OFFICIAL_TOKEN_EXPIRED")["tokenID"], call) << "nobody is called there";
  EXPECT_EQ(hero(0)["hp"].get<int>() + hero(1)["hp"].get<int>(), walls);
  for (const std::size_t each : {0, 1}) {
    EXPECT_EQ(hero(each)["cityID"], target);
    EXPECT_FALSE(state(each) & SOLDIER_STATE_BATTLE);
  }
}

TEST_F(SiegeRulesTest, AStratagemDoesNotServeWhoTakesTheCity) {
  constexpr int HOLD_FAST = 1;
  const int target = cityHeldBy(WEI);
  OtherPlayer rival(player.realm, "Cao Ren", WEI);
  ASSERT_EQ(rival.ask("CG_USE_BUFF", {{"civilTmplId", HOLD_FAST}, {"targetId", target}}), "");
  send(0, target, 5000);
  player.pass(31s);
  ASSERT_EQ(city(target)["country"], SHU);
  EXPECT_EQ(city(target)["buffs"], Json::array());
}

TEST_F(SiegeRulesTest, TheCampNamesThePlayerWhoseHeroWasTaken) {
  constexpr int CHENG_YUANZHI = 46;
  const int target = cityHeldBy(WEI);
  OtherPlayer rival(player.realm, "Cao Ren", WEI);
  setOffice(rival.visitor, LORD, ROYAL_HALL);
  rival.visitor.role()["heroes"][0]["heroID"] = CHENG_YUANZHI;
  ASSERT_TRUE(sendAtOnce(rival.visitor, CHENG_YUANZHI, target, WorldType::Home));
  send(0, target, 5000);
  ASSERT_EQ(look(target), "");
  Json& camp = player.visitor.role()["camp"];
  camp["level"] = 1;
  int id = 100;
  for (const Json& record : (*shownBattle(player.visitor))["records"]) {
    if (record["name"] != "Cao Ren")  // he has all others already
      camp["captives"].push_back({{"id", id++}, {"hero", record["heroID"]}, {"worked", 0}});
  }
  Field(player.visitor, *shownBattle(player.visitor)).decide(0);
  const Json captive = player.told("GC_SLAVE_INFO")["slave"];
  EXPECT_EQ(captive["heroID"], CHENG_YUANZHI);
  EXPECT_EQ(captive["playerName"], "Cao Ren");
  EXPECT_EQ(captive["official"], "King");
}

TEST_F(SiegeRulesTest, WhoeverLooksAtAHeroInASiegeCommandsHimThere) {
  const auto lookAt = [&](std::size_t place) {
    return player.ask("CG_ENTER_BATTLEFIELD", {{"heroUUID", hero(place)["heroUUID"]}});
  };
  send(0, cityHeldBy(WEI), 5000);
  EXPECT_NE(lookAt(1), "") << "he is at home";
  EXPECT_EQ(lookAt(0), "");
  EXPECT_TRUE(led().contains(hero()["heroUUID"].get<std::string>()));
}

TEST_F(SiegeRulesTest, HeroesDefendTheirOwnCity) {
  const int own = cityHeldBy(SHU);
  sendArmy(player.realm, WU, own, Map::Home);
  send(0, own, 5000);
  EXPECT_EQ(city(own)["attacker"], WU);
  EXPECT_EQ(troopsAt(player.realm, own, Map::Home)["defencers"][0]["heros"], 1 + 2 * sizeOf(own));
  player.pass(31s);
  EXPECT_EQ(city(own)["country"], SHU);
  EXPECT_EQ(city(own)["fighting"], 0);
  EXPECT_EQ(hero()["cityID"], own);
  EXPECT_LT(hero()["hp"], 5000);

  sendArmy(player.realm, WU, own, Map::Home);
  hero()["heroState"] = SOLDIER_STATE_IDLE;
  send(0, own, 5000);
  EXPECT_EQ(look(own), "");
  const Field field(player.visitor, *shownBattle(player.visitor));
  EXPECT_EQ(field.side(), 1) << "by hand, too";
  EXPECT_EQ(field.form()["countries"], Json({WU, SHU}));
}

TEST_F(SiegeRulesTest, WhoComesLaterJoinsTheBattleAndWhoAdvancesBesiegesTheNextCity) {
  const int target = cityHeldBy(WEI);
  send(0, target, 5000);
  ASSERT_EQ(look(target), "");
  EXPECT_EQ(led().size(), 1u);
  send(1, target, 5000);
  EXPECT_EQ(led().size(), 2u);
  const int next = cityHeldBy(WU);
  const Json asked = {{"heros", {hero(1)["heroUUID"]}}, {"cityId", next}};
  EXPECT_EQ(player.ask("CG_AFFIRM_ASSAULT_BATTLE", asked), "");
  EXPECT_EQ(led().size(), 1u);
  EXPECT_EQ(city(next)["attacker"], SHU);
  player.pass(31s);
  EXPECT_EQ(city(next)["country"], SHU);
}

TEST_F(SiegeRulesTest, WhoHasFallenIsNoLongerOneToSendSomewhere) {
  const int target = cityHeldBy(WEI);
  send(0, target, 1);
  send(1, target, 5000);
  ASSERT_EQ(look(target), "");
  EXPECT_EQ(hero()["battleType"], BATTLE_TYPE_COUNTRY);
  for (int blow = 0; blow < 5 && hero()["hp"] > 0; ++blow) player.pass(10s);
  ASSERT_TRUE(shownBattle(player.visitor));
  EXPECT_EQ(hero()["hp"], 0);
  EXPECT_GT(hero()["battleType"], BATTLE_TYPE_JIANGXING) << "he has gone to no other battle";
  EXPECT_EQ(hero(1)["battleType"], BATTLE_TYPE_COUNTRY);

  hero(2).update({{"hp", 1}, {"hpMax", 1000}});
  hero(3).update({{"hp", 5000}, {"hpMax", 5000}});
  lead(player.visitor, {{"type", BATTLE_TYPE_FOG}}, "", {hero(2)["heroUUID"], hero(3)["heroUUID"]});
  for (int blow = 0; blow < 5 && hero(2)["hp"] > 0; ++blow) player.pass(10s);
  ASSERT_TRUE(state(2) & SOLDIER_STATE_BATTLE);
  EXPECT_EQ(hero(2)["hp"], 0);
  EXPECT_EQ(hero(2)["battleType"], BATTLE_TYPE_FOG) << "the list says where he fell";
}

TEST_F(SiegeRulesTest, WhoWinsADuelGoesBackIntoHisLine) {
  const int target = cityHeldBy(WEI);
  for (const std::size_t each : {0, 1, 2}) send(each, target, 5000);
  ASSERT_EQ(look(target), "");
  Json& siege = *shownBattle(player.visitor);
  const auto enemies = [&] { return siege["fight"]["sides"][1].size(); };
  const auto before = enemies();
  const auto challenge = [&](std::size_t place) {
    player.visitor.timers().stop("lure");
    return player.ask("CG_SINGLE_BATTLE", {{"heroUUID", hero(place)["heroUUID"]}});
  };
  const auto duel = [&](std::size_t place, int winner) {
    Json* battle = battleOf(player.visitor, hero(place)["heroUUID"]);
    EXPECT_EQ((*battle)["form"]["type"], BATTLE_TYPE_SINGLE);
    Field(player.visitor, *battle).decide(winner);
  };
  EXPECT_NE(challenge(0), "") << "he stands in front";
  ASSERT_EQ(challenge(1), "");
  EXPECT_EQ(shownBattle(player.visitor), &siege) << "he goes on watching";
  EXPECT_EQ(enemies(), before - 1);
  duel(1, 0);
  EXPECT_TRUE(led().contains(hero(1)["heroUUID"].get<std::string>()));
  EXPECT_EQ(enemies(), before - 1);
  ASSERT_EQ(challenge(2), "");
  duel(2, 1);
  EXPECT_EQ(enemies(), before - 1) << "he came back";
  EXPECT_EQ(hero(2)["cityID"], SHU);
  ASSERT_EQ(challenge(1), "");
  Field(player.visitor, siege).decide(1);
  duel(1, 0);
  EXPECT_EQ(hero(1)["cityID"], SHU) << "the siege is over";
}

TEST_F(SiegeRulesTest, WhatIsLostUnseenIsToldOnceForWhatItWas) {
  using Heard = std::pair<std::string, Json>;
  player.visitor.report("CG_REQUEST_QUEST_LIST");
  const auto hearsHowItEnds = [&](std::size_t place, const std::string& words) {
    player.heard.clear();
    Field(player.visitor, *battleOf(player.visitor, hero(place)["heroUUID"])).decide(1);
    const std::string line = player.told("GC_SYSTEM_MESSAGE")["content"];
    return line.find(words) != line.npos &&
           std::ranges::count(player.heard, "GC_SYSTEM_MESSAGE", &Heard::first) == 1;
  };
  const int target = cityHeldBy(WEI);
  for (const std::size_t each : {0, 1}) send(each, target, 5000);
  ASSERT_EQ(look(target), "");
  ASSERT_EQ(player.ask("CG_SINGLE_BATTLE", {{"heroUUID", hero(1)["heroUUID"]}}), "");
  EXPECT_TRUE(hearsHowItEnds(1, " has lost his duel."));
  player.ask("CG_LEAVE_BATTLE", {});
  EXPECT_TRUE(hearsHowItEnds(0, " holds out. "));
  send(2, SHU, 5000);
  lead(player.visitor, {{"type", BATTLE_TYPE_SIMPLE}}, "", {hero(2)["heroUUID"]});
  player.ask("CG_LEAVE_BATTLE", {});
  EXPECT_TRUE(hearsHowItEnds(2, "Your heroes have lost their battle!"));
}

TEST_F(SiegeRulesTest, WhoseCityTheTribesAttackIsCalledThereAndHearsHisKing) {
  constexpr int TRIBES = 4;
  const int own = cityHeldBy(SHU);
  const auto button = [&] { return player.told("GC_CONDITION_CHAR_FUNC_STATES")["funcs"][0]; };
  const auto calls = [&] { return player.told("GC_BARBARIAN_KING_TOKEN_LIST")["tokens"]; };
  sendArmy(player.realm, TRIBES, own, Map::Home);
  ASSERT_EQ(calls().size(), 1u);
  EXPECT_EQ(calls()[0]["cityID"], own);
  EXPECT_EQ(button()["state"], 1);
  player.pass(4s);
  EXPECT_NE(player.told("GC_CHAT_MSG")["fromRoleName"], "");
  EXPECT_EQ(Json::parse(player.told("GC_CHAT_MSG")["extraInfo"].get<std::string>())["king"], 1);

  const Json asked = {{"tokenID", calls()[0]["tokenID"]}, {"heroIds", {hero()["heroID"]}}};
  EXPECT_EQ(player.ask("CG_RECEIVE_BARBARIAN_KING_TOKEN", asked), "");
  EXPECT_EQ(hero()["cityID"], own);
  EXPECT_TRUE(calls().empty());
  EXPECT_EQ(button()["state"], 0);
  EXPECT_NE(player.ask("CG_RECEIVE_BARBARIAN_KING_TOKEN", asked), "");

  (*BattleEnds::find("palace"))(player.visitor, true, ROYAL_HALL);
  player.heard.clear();
  sendArmy(player.realm, TRIBES, cityHeldBy(SHU), Map::Home);
  player.pass(4s);
  EXPECT_EQ(player.told("GC_CHAT_MSG"), Json()) << "he says himself what he has to say";
}

TEST_F(SiegeRulesTest, WhoFightsElsewhereIsLeftAlone) {
  const int own = cityHeldBy(SHU);
  send(0, own, 5000);
  const auto defenders = [&] {
    return troopsAt(player.realm, own, Map::Home)["defencers"][0]["heros"].get<int>();
  };
  const int all = defenders();
  fight(player.visitor, {{"type", BATTLE_TYPE_GUIDE}});
  EXPECT_EQ(defenders(), all) << "his copy takes part in an exercise";
  fight(player.visitor, {{"type", BATTLE_TYPE_SIMPLE}, {"starts", true}});
  EXPECT_EQ(defenders(), all - 1);
  ASSERT_TRUE(state() & SOLDIER_STATE_BATTLE);
  sendArmy(player.realm, WU, own, Map::Home);
  EXPECT_EQ(look(own), "") << "he looks on";
  EXPECT_EQ(led(), Json());
  Field(player.visitor, *shownBattle(player.visitor)).decide(0);
  EXPECT_EQ(city(own)["country"], WU);
  EXPECT_TRUE(state() & SOLDIER_STATE_BATTLE);
}

TEST_F(SiegeRulesTest, ASiegeEndsWhateverItsPlayersDo) {
  const int target = cityHeldBy(WEI), burning = cityHeldBy(WU);
  send(0, target, 100000);
  sendArmy(player.realm, SHU, burning, Map::Home);
  player.leave();
  player.pass(10min);
  EXPECT_EQ(city(target)["country"], SHU) << "his hero fought on";
  EXPECT_EQ(city(burning)["fighting"], 0);

  player.comeBack();
  const int next = cityHeldBy(WEI);
  send(1, next, 100000);
  EXPECT_EQ(look(next), "");
  player.pass(20s);
  EXPECT_EQ(city(next)["fighting"], 1) << "he commands it";
  player.leave();
  player.pass(5min);
  EXPECT_EQ(city(next)["fighting"], 0);
  EXPECT_FALSE(state(1) & SOLDIER_STATE_BATTLE);
}

TEST_F(SiegeRulesTest, APalaceBurnsNoLongerThanSomebodyFightsForIt) {
  constexpr int PALACE = 5;
  ASSERT_EQ(player.ask("CG_ATTACK_PALACE", {{"palaceId", PALACE}}), "");
  const Json& offer = player.visitor.role()["battles"]["offer"];
  const Json asked = {{"id", offer["id"]}, {"joinBattleHeros", {hero()["heroUUID"]}}};
  ASSERT_EQ(player.ask("CG_START_BATTLE", asked), "");
  player.visitor.report("CG_START_BATTLE", asked);
  const Json& burns = player.realm.state["capital"][std::to_string(SHU)]["burning"]["5"];
  EXPECT_EQ(burns, true);
  player.leave();
  player.pass(2min);
  EXPECT_EQ(burns, false);
}

TEST_F(SiegeRulesTest, NobodyTravelsByLooking) {
  const int target = cityHeldBy(WEI);
  const Json home = hero()["cityID"], silver = player.visitor.number(ROLEBASE_SILVER);
  EXPECT_NE(look(target), "") << "nobody fights there";
  sendArmy(player.realm, WU, target, Map::Home);
  EXPECT_EQ(look(target), "");
  ASSERT_TRUE(shownBattle(player.visitor));
  EXPECT_EQ(hero()["cityID"], home);
  EXPECT_TRUE(state() & SOLDIER_STATE_IDLE);
  {
    Field field(player.visitor, *shownBattle(player.visitor));
    field.decide(0);
  }
  EXPECT_EQ(city(target)["country"], WU) << "what he saw has happened";
  EXPECT_EQ(player.visitor.number(ROLEBASE_SILVER), silver);
}

TEST_F(SiegeRulesTest, WhoHasNoHeroThereSeesTheBattleThatAnotherCommands) {
  OtherPlayer guest(player.realm, "Sun Quan", WU);
  guest.visitor.isPlaying = true;
  const int target = cityHeldBy(WEI);
  const Json asked = {{"cityID", target}};
  send(0, target, 5000);
  EXPECT_NE(guest.ask("CG_VIEW_WORLD_BATTLE", asked), "") << "nobody commands it";
  ASSERT_EQ(look(target), "");
  player.heard.clear();
  EXPECT_EQ(guest.ask("CG_VIEW_WORLD_BATTLE", asked), "");
  EXPECT_TRUE(player.heard.empty());
  EXPECT_FALSE(guest.told("GC_ON_BATTLE").is_null());
  player.pass(9s);
  EXPECT_EQ(guest.told("GC_BATTLE_RESULT"), player.told("GC_BATTLE_RESULT"));
  EXPECT_FALSE(guest.told("GC_BATTLE_RESULT").is_null());
  EXPECT_NE(guest.ask("CG_CALL_REINFORCE", {}), "") << "it isn't his";

  const int silver = guest.visitor.number(ROLEBASE_SILVER);
  Field(player.visitor, *shownBattle(player.visitor)).decide(0);
  EXPECT_EQ(guest.told("GC_BATTLE_FINISH_REWARD")["win"], 0);
  EXPECT_EQ(guest.told("GC_BATTLE_FINISH_REWARD")["silver"], 0);
  EXPECT_EQ(guest.visitor.number(ROLEBASE_SILVER), silver);
}

TEST_F(SiegeRulesTest, TribesHoldTheirOwnWalls) {
  constexpr int TRIBES = 4;
  const int target = cityHeldBy(TRIBES);
  ASSERT_GT(target, 0);
  send(0, target, 3000);
  ASSERT_EQ(look(target), "");
  const Field field(player.visitor, *shownBattle(player.visitor));
  EXPECT_EQ(field.form()["type"], BATTLE_TYPE_TRIBE);
  EXPECT_EQ(field.form()["countries"], Json({SHU, TRIBES}));
  EXPECT_EQ((*shownBattle(player.visitor))["fight"]["sides"][1].size(), 2u * sizeOf(target));
}

TEST_F(SiegeRulesTest, ATribeIsLedByTheChiefOfItsPartOfTheLand) {
  constexpr int TRIBES = 4, YUNNAN = 63, WUWEI = 19, BEIPING = 22, LINHAI = 60;
  const std::pair<int, const char*> CASES[] = {
      {YUNNAN, "Meng Huo"}, {WUWEI, "Cheliji"}, {BEIPING, "Kebineng"}, {LINHAI, "Yan Baihu"}};
  for (const auto& [city, chief] : CASES) {
    const Json& army = armyOf(player.realm, TRIBES, {{"city", city}});
    EXPECT_EQ(inLanguage(heroOf(player.realm, army[0])["name"].get<std::string>(), "en_US"), chief);
  }
}

TEST_F(SiegeRulesTest, AThirdCountrysHeroesMeetTheVictor) {
  const int target = cityHeldBy(WEI);
  send(0, target, 100000);
  city(target).update({{"attacker", WU}, {"army", true}});
  player.pass(31s);
  EXPECT_EQ(city(target)["fighting"], 1);
  EXPECT_EQ(city(target)["attacker"], SHU);
  player.pass(31s);
  EXPECT_EQ(city(target)["country"], SHU);
}

TEST_F(SiegeRulesTest, PlayersOfThreeCountriesMeetAtOneCity) {
  OtherPlayer wei(player.realm, "Cao Cao", WEI), wu(player.realm, "Sun Quan", WU);
  const auto sendOf = [](OtherPlayer& rival, int to, int men) -> Json& {
    Json& hero = rival.visitor.role()["heroes"][0];
    hero.update({{"hp", men}, {"hpMax", 5000}});
    sendAtOnce(rival.visitor, hero["heroID"], to, WorldType::Home);
    return hero;
  };
  const int target = cityHeldBy(WEI), walls = 240 * sizeOf(target);
  const Json& defender = sendOf(wei, target, 1000);
  send(0, target, 5000);
  const Json& third = sendOf(wu, target, 5000);
  EXPECT_EQ(city(target)["attacker"], SHU) << "Wu waits";
  player.pass(31s);
  EXPECT_EQ(city(target)["country"], SHU);
  EXPECT_EQ(hero()["hp"], 4000 - walls);
  EXPECT_EQ(defender["cityID"], WEI) << "the loser goes home";
  EXPECT_EQ(third["hp"], 5000);
  EXPECT_EQ(city(target)["attacker"], WU) << "and now it is his turn";
  player.pass(31s);
  EXPECT_EQ(city(target)["country"], WU);
  EXPECT_EQ(hero()["cityID"], SHU);
}

TEST_F(SiegeRulesTest, AfterHoursOfWarNoFireStaysAndEverybodyIsFree) {
  player.realm.isKept = true;
  player.comeBack();
  player.realm.chance.seed(3);
  const auto any = [&](int below) { return player.realm.draw(below); };
  for (int deed = 0; deed < 2000; ++deed) {
    const std::size_t who = any(2);
    const int where = 1 + any(cityCount());
    switch (any(7)) {
      case 0:
        sendAtOnce(player.visitor, hero(who)["heroID"], where, WorldType::Home);
        break;
      case 1:
        look(hero(who)["cityID"]);
        break;
      case 2:
        look(where);
        break;
      case 3:
        player.ask("CG_START_AUTO_HANGUP",
                   {{"goalCityId", where}, {"heroIds", {hero(who)["heroID"]}}, {"useGold", 0}});
        break;
      case 4:
        player.leave();
        player.pass(std::chrono::seconds(any(200)));
        player.comeBack();
        break;
      case 5:
        player.ask("CG_AFFIRM_RETREAT_BATTLE",
                   {{"heros", {hero(who)["heroUUID"]}}, {"cityId", SHU}});
        break;
      default:
        player.visitor.setHero(hero(who), {{"hp", hero(who)["hpMax"]}});
    }
    player.pass(std::chrono::seconds(any(60)));
  }
  player.leave();
  player.pass(10min);
  for (int id = 1; id <= cityCount(); ++id) EXPECT_EQ(city(id)["fighting"], 0) << cityName(id);
  for (const std::size_t each : {0, 1}) {
    EXPECT_FALSE(state(each) & SOLDIER_STATE_BATTLE);
    EXPECT_EQ(city(hero(each)["cityID"])["country"], SHU) << "nobody rests at an enemy's";
  }
  for (const int capital : capitalsOf(Map::Home)) EXPECT_EQ(city(capital)["country"], capital);
}

TEST_F(SiegeRulesTest, ACapitalStandsAgainstOnePlayer) {
  send(0, WEI, 50000);
  player.pass(31s);
  EXPECT_EQ(city(WEI)["country"], WEI);
  EXPECT_EQ(hero()["cityID"], SHU);
}

TEST_F(SiegeRulesTest, ARefillGoesOnAfterABattle) {
  hero()["hp"] = hero()["hpMax"].get<int>() / 2;
  player.visitor.setNumbers({{ROLEBASE_FOOD, 100000}, {ROLEBASE_SOLDIER_RECRUIT_SPEED, 6000}});
  ASSERT_EQ(player.ask("CG_START_RECRUIT", {{"heroUUDID", hero()["heroUUID"]}}), "");
  fight(player.visitor, {{"type", BATTLE_TYPE_SIMPLE}, {"starts", true}});
  EXPECT_TRUE(state() & SOLDIER_STATE_BATTLE);
  {
    Field field(player.visitor, *shownBattle(player.visitor));
    field.decide(0);
  }
  EXPECT_TRUE(state() & SOLDIER_STATE_RECRUIT);
  player.pass(5min);
  EXPECT_EQ(hero()["hp"], hero()["hpMax"]);
  EXPECT_EQ(state(), SOLDIER_STATE_IDLE);
}

TEST_F(SiegeRulesTest, DutyEndsOnceItsCityIsTaken) {
  const int target = cityHeldBy(WEI), other = cityHeldBy(WU);
  player.ask("CG_START_AUTO_HANGUP",
             {{"goalCityId", target}, {"heroIds", {hero()["heroID"]}}, {"useGold", 0}});
  send(0, other, 50000);
  player.pass(31s);
  ASSERT_EQ(city(other)["country"], SHU);
  EXPECT_TRUE(state() & SOLDIER_STATE_AUTO_ATK) << "it lay on his way";
  send(0, target, 50000);
  player.pass(31s);
  ASSERT_EQ(city(target)["country"], SHU);
  EXPECT_FALSE(state() & SOLDIER_STATE_AUTO_ATK);
  EXPECT_EQ(player.told("GC_HANGUP_STATE")["state"], 2);
  EXPECT_EQ(hero()["battleType"], 0);
  player.leave();
  player.comeBack();
  player.ask("CG_ENTER_WORLD", {});
  EXPECT_EQ(player.told("GC_HANGUP_STATE")["state"], 2) << "he hasn't read yet how it went";
  for (const char* next : {"CG_OPEN_AUTO_HANGUP_PANEL_INFO", "CG_ENTER_WORLD"}) {
    player.heard.clear();
    player.ask(next, {});
    EXPECT_EQ(player.told("GC_HANGUP_STATE")["state"], 0) << next;
  }
}

TEST_F(SiegeRulesTest, OnDutyWhoIsWornOutRecruitsBeforeHeGoesOn) {
  const int target = cityHeldBy(WEI);
  player.visitor.setNumbers({{ROLEBASE_FOOD, 0}, {ROLEBASE_SOLDIER_RECRUIT_SPEED, 6000}});
  player.ask("CG_START_AUTO_HANGUP",
             {{"goalCityId", target}, {"heroIds", {hero()["heroID"]}}, {"useGold", 1}});
  send(0, target, 10);
  EXPECT_EQ(player.ask("CG_SINGLE_BATTLE", {{"heroUUID", hero()["heroUUID"]}}), "");
  player.pass(31s);
  EXPECT_EQ(state(), SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_RECRUIT) << "beaten";
  player.pass(1min);
  EXPECT_EQ(state(), SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_RECRUIT) << "he waits for food";
  player.visitor.setNumbers({{ROLEBASE_FOOD, 100000}, {ROLEBASE_SOLDIER_RECRUIT_SPEED, 6000}});
  player.pass(1min);
  EXPECT_EQ(state(), SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_IDLE);
  EXPECT_EQ(hero()["hp"], hero()["hpMax"]);

  const int own = cityHeldBy(SHU);
  send(0, own, 100);
  EXPECT_EQ(state(), SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_RECRUIT);
  hero().update(
      {{"hp", 600}, {"hpMax", 1000}, {"heroState", SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_IDLE}});
  sendArmy(player.realm, WU, own, Map::Home);
  player.pass(121s);
  EXPECT_LT(hero()["hp"], 500);
  EXPECT_EQ(state(), SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_RECRUIT) << "attacked where he rested";
}

}  // namespace
