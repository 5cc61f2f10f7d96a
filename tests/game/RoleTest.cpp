/*
 * Feeds the player's model with server messages about properties, heroes and battles, and checks
 * the values, the order of the heroes, the names and the notices that result. A hero has a place
 * in two worlds, Home and Cross, each with its own hp, city and state; inCrossWorld picks the one
 * that the short getters such as hp() read. The player and the other models are shared by all
 * tests, so whatever a test changes in them has to be put back by the test or by TearDown.
 */
#include <gtest/gtest.h>

#include <limits>

#include "framework/bus/NResponder.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/HeroStarChallenge.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/HeroEvents.h"
#include "platform/data/Xml.h"
#include "support/Talk.h"

namespace {

using Json = Talk::Json;

// The role types in property messages. 2 and 9 both address a hero by his id, but 2 writes to his
// place at Home and 9 to the one in Cross.
enum { OF_PLAYER = 1, OF_HERO = 2, OF_CROSS_HERO = 9 };

struct RoleTest : testing::Test {
  void TearDown() override {
    // Ends the bindings and handlers first: they refer to members and locals of the test, and
    // clearing the player must not call them any more.
    view.scope().end();
    player.clear();
    player.inCrossWorld = false;
  }

  // One number serves as both ids, and hp is 100 plus that number, so hero 5 starts with 105 hp in
  // city 7 and state 4.
  static Json hero(int id, int level = 1, int hired = 0) {
    return {{"heroUUID", id}, {"heroID", id}, {"level", level}, {"hireDateInSeconds", hired},
            {"hp", 100 + id}, {"cityID", 7},  {"heroState", 4}};
  }
  // Sends all pairs in one message, so a test can also check that several keys work together.
  static void change(int roleType, int uuid, std::initializer_list<std::pair<int, int>> pairs) {
    Json properties = Json::array();
    for (const auto& [key, value] : pairs) properties.push_back({{"key", key}, {"value", value}});
    Talk::say("GC_PROPERTY_CHANGED_NUMBER",
              {{"roleType", roleType}, {"roleUUID", uuid}, {"properties", properties}});
  }
  static void changeText(int roleType, int uuid, int key, const std::string& value) {
    Talk::say("GC_PROPERTY_CHANGED_STRING", {{"roleType", roleType},
                                             {"roleUUID", uuid},
                                             {"properties", {{{"key", key}, {"value", value}}}}});
  }
  // Writes the ids in list order, each followed by a space, so one comparison covers both members
  // and order.
  static std::string ids(const List<UserHeroData>& heros) {
    std::string text;
    for (const auto& each : heros) text += textOf(each->heroID) + " ";
    return text;
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
  Owner view;
  int told = 0;
};

TEST_F(RoleTest, EachKeyChangesItsOwnValueOfThePlayer) {
  const std::pair<int, int PlayerModelLocator::*> cases[] = {
      {403, &PlayerModelLocator::hp},
      {404, &PlayerModelLocator::level},
      {407, &PlayerModelLocator::goldOfGift},
      {408, &PlayerModelLocator::goldOfCharge},
      {410, &PlayerModelLocator::silver},
      {418, &PlayerModelLocator::specialToken},
      {421, &PlayerModelLocator::vipLevel},
      {424, &PlayerModelLocator::heroCountMax},
      {457, &PlayerModelLocator::towerPowerBuyAmount},
      {458, &PlayerModelLocator::currOpenTowerCount},
      {467, &PlayerModelLocator::adorn},
      {468, &PlayerModelLocator::heroCountWaiting},
      {473, &PlayerModelLocator::star_luck},
      {506, &PlayerModelLocator::guildGoldContribTime}};
  int value = 1000;
  for (const auto& [key, field] : cases) {
    // The value grows with each case, so a key that wrote to another field would leave the
    // expected one with a different number. Key 999 is unknown and must not disturb the key before
    // it.
    change(OF_PLAYER, 1, {{key, ++value}, {999, 5}});
    EXPECT_EQ(player.*field, value) << key;
  }
  // These keys are sent for the player but end up in the models of the bag and of battles.
  change(OF_PLAYER, 1, {{420, 30}, {442, 3}, {455, 1}});
  EXPECT_EQ(ItemModelLocator::instance().bagSize, 30);
  EXPECT_EQ(BattleModelLocator::getInstance().freePhantomAmount, 3);
  EXPECT_TRUE(BattleModelLocator::getInstance().isAutoBattle);
  // This number is 2 to the power of 53. It does not fit into an int, hence the message with
  // texts, and a double still holds it exactly.
  changeText(OF_PLAYER, 1, 513, "9007199254740992");
  EXPECT_EQ(player.currentExp, 9007199254740992.);
  // A text that is no number gives 0 and does not leave the old value.
  changeText(OF_PLAYER, 1, 513, "much");
  EXPECT_EQ(player.currentExp, 0);
}

TEST_F(RoleTest, SpeedFlagsAndMasksFollowTheirRules) {
  // Key 460 and the VIP level, key 421, both lead to a speed: 6 gives 75, 8 gives 100, and 3, 0
  // and -1 give 50. The cases run on the same player one after another, so a lower value must also
  // bring the speed down again.
  const std::tuple<int, int, double> speeds[] = {{460, 6, 75},  {421, 6, 75}, {421, 3, 50},
                                                 {460, 8, 100}, {460, 0, 50}, {460, -1, 50}};
  for (const auto& [key, value, speed] : speeds) {
    change(OF_PLAYER, 1, {{key, value}});
    EXPECT_EQ(player.heroMoveSpeed, speed) << key << " " << value;
  }
  // The two flags read their numbers differently: 2 is not zero and still leaves statusMask off,
  // while isPaddlerOpen takes even -4 as yes.
  const std::tuple<int, int, bool PlayerModelLocator::*, bool> flags[] = {
      {449, 2, &PlayerModelLocator::statusMask, false},
      {449, 3, &PlayerModelLocator::statusMask, true},
      {465, 0, &PlayerModelLocator::isPaddlerOpen, false},
      {465, -4, &PlayerModelLocator::isPaddlerOpen, true}};
  for (const auto& [key, value, flag, expected] : flags) {
    change(OF_PLAYER, 1, {{key, value}});
    EXPECT_EQ(player.*flag, expected) << key << " " << value;
  }
}

TEST_F(RoleTest, AHeroLivesInTwoWorlds) {
  Talk::say("GC_HERO_LIST", {{"heros", {hero(5)}}});
  // Held across the changes below, so they must reach this very record and not a new one.
  const auto mine = player.getUserHeroDataByHeroID(5);
  std::string news;
  NResponder::add(ApplicationCMD::GC_HERO_CITY_ID_CHANGE, view.scope(),
                  [&](int world) { news += "city" + textOf(world) + " "; });
  NResponder::add(ApplicationCMD::ON_HERO_STATE_CHANGE, view.scope(),
                  [&](const auto& who) { news += "state" + textOf(who->heroID) + " "; });
  // bind() calls at once, which is the 1 that told shows after the change in Cross; that change
  // must not count for the hp at Home.
  mine->in(WorldType::Home).bind(&HeroPlace::hp, &view, [&] { ++told; });
  change(OF_CROSS_HERO, 5, {{403, 9}, {419, 3}, {433, 2}, {404, 12}});
  EXPECT_EQ(mine->hp(), 105);
  EXPECT_EQ(mine->heroState(), 4);
  EXPECT_EQ(mine->getHeroState(WorldType::Cross), 2);
  // The level belongs to the hero and not to a place, so the message for Cross changes it for both
  // worlds.
  EXPECT_EQ(mine->level, 12);
  EXPECT_EQ(told, 1);
  change(OF_HERO, 5, {{403, 105}, {419, 8}});
  EXPECT_EQ(told, 2) << "also when nothing differs";
  // City notices name the world, 1 for Cross and 0 for Home, and state notices the hero. The
  // message for Home held no state, so only its city follows.
  EXPECT_EQ(news, "city1 state5 city0 ");
  // The name of the soldiers is taken from Home messages only.
  changeText(OF_CROSS_HERO, 5, 509, "archers");
  EXPECT_EQ(mine->soldierName, "");
  changeText(OF_HERO, 5, 509, "archers");
  EXPECT_EQ(mine->soldierName, "archers");

  player.inCrossWorld = true;
  EXPECT_EQ(mine->hp(), 9);
  Talk::say("GC_HERO_LIST", {{"heros", {hero(5)}}});  // tells only of this world
  player.inCrossWorld = false;
  // Home keeps the 8 it was given above, while the list received in Cross has set the city there
  // from 3 back to 7.
  EXPECT_EQ(player.getUserHeroDataByHeroID(5)->cityID(), 8);
  EXPECT_EQ(player.getUserHeroDataByHeroID(5)->getCityID(WorldType::Cross), 7);
}

TEST_F(RoleTest, HeroesStandByDutyLevelAndService) {
  player.bind(&PlayerModelLocator::heros, &view, [&] { ++told; });
  Talk::say("GC_HERO_LIST", {{"heros", {hero(1, 10, 100), hero(2, 10, 50), hero(4, 12)}}});
  Talk::say("GC_WAITING_HERO_LIST", {{"heros", {hero(3, 20)}}});
  change(OF_HERO, 3, {{469, 1}});
  // Waiting heroes come last whatever their level, then the higher level goes first, then the
  // earlier hire date: 4 has level 12, 2 and 1 both have 10 but 2 was hired at 50 and 1 at 100,
  // and 3 waits in spite of level 20.
  EXPECT_EQ(ids(player.herosAll), "4 2 1 3 ");
  EXPECT_EQ(ids(player.heros), "4 2 1 ");
  EXPECT_EQ(ids(player.herosWaiting), "3 ");
  EXPECT_EQ(told, 4);

  Talk::say("GC_HERO_UPDATE", {{"hero", hero(3, 21)}});
  // The update says nothing about waiting, so the mark has to survive it.
  EXPECT_TRUE(player.herosWaiting[0]->isWaiting);
  EXPECT_EQ(player.herosWaiting[0]->level, 21);
  // 17 has its lowest bit set and 16 has not; only the first opens the function.
  Talk::say("GC_HERO_OPEN_FUNC",
            {{"heroOpenFunc",
              {{{"heroUUID", 3}, {"openFunMark", 17}}, {{"heroUUID", 4}, {"openFunMark", 16}}}}});
  EXPECT_TRUE(player.getUserHeroDataByHeroID(3)->adornState);
  EXPECT_FALSE(player.getUserHeroDataByHeroID(4)->adornState);
  Talk::say("GC_HERO_DELETE", {{"heroID", 2}});
  // There is no hero 99, and deleting him must leave the list alone.
  Talk::say("GC_HERO_DELETE", {{"heroID", 99}});
  Talk::say("GC_HERO_ADD", {{"hero", hero(8, 30)}});
  // A hero added twice stays one entry.
  Talk::say("GC_HERO_ADD", {{"hero", hero(8, 31)}});
  EXPECT_EQ(ids(player.herosAll), "8 4 1 3 ");

  player.heroCountMax = 4;
  // Ids from 0 downwards are rows without a hero. Heroes 8, 4 and 1 take three of the four places
  // and waiting hero 3 takes none, so one free place with id 0 is shown; with three places below
  // there is none.
  EXPECT_EQ(ids(player.getShowHeros()), "8 4 1 3 0 -5 ");
  player.heroCountMax = 3;
  EXPECT_EQ(ids(player.getShowHeros(PlayerModelLocator::Closed | PlayerModelLocator::PlayerBag)),
            "8 4 1 3 -300 -4 -5 ");
}

TEST_F(RoleTest, NumbersBeyondAllMeasureAreBorne) {
  constexpr int MOST = std::numeric_limits<int>::max(), LEAST = std::numeric_limits<int>::min();
  Talk::say("GC_HERO_LIST", {{"heros", {hero(1, 5), hero(2)}}});
  // The lowest level there is must still sort behind level 1; comparing by subtraction would
  // overflow here.
  change(OF_HERO, 1, {{404, LEAST}, {469, 0}});
  for (const int number : {LEAST, MOST}) {
    change(OF_PLAYER, 1, {{407, number}, {408, number}, {424, number}});
    // The number of places comes from the message, so the rows have to be limited or the list
    // would grow to about two thousand million.
    EXPECT_LT(player.getShowHeros().size(), 200u);
  }
  // Gift and charge are both at the maximum; their sum has to stop there and not wrap around.
  EXPECT_EQ(player.gold(), MOST);
  EXPECT_EQ(ids(player.heros), "2 1 ");
  change(OF_PLAYER, 1, {{407, 0}, {408, 0}, {424, 3}});

  // An index and an expiry at the top of the range and a negative count, sent twice in one message
  // and once under a bag that differs from the item's own. Nothing is compared afterwards: the
  // test only asks that the messages are survived.
  const Json item{{"bagId", 3}, {"index", MOST}, {"count", LEAST}, {"expire", MOST}};
  for (const int bag : {1, 3}) {
    Talk::say("GC_BAG_UPDATE", {{"bagId", bag}, {"content", {item, item}}});
  }
  ItemModelLocator::instance().clear();
}

TEST_F(RoleTest, AHeroWhoIsBusyStays) {
  Talk talk;
  const auto tips = Tips::shown();
  LocaleManager::setLang(
      *Xml::read("<l><Hangup><fireAlert text='hangup'/></Hangup><HeroWindow>"
                 "<fireAlert text='battle'/></HeroWindow></l>"));
  Talk::say("GC_HERO_LIST", {{"heros", {hero(5)}}});
  // In the last case the state at Home is still the 4 that allowed the question before, so the
  // refusal can only come from Cross.
  const std::tuple<int, int, const char*> cases[] = {
      {OF_HERO, 64, "hangup "}, {OF_HERO, 4, ""}, {OF_CROSS_HERO, 2, "battle "}};
  for (const auto& [world, state, said] : cases) {
    change(world, 5, {{433, state}});
    player.fireHero(1, 5);
    EXPECT_EQ(tips->take(), said);
    // Either a reason is told or a question is asked, not both. Taking the question away keeps it
    // from counting in the next case.
    EXPECT_EQ(std::exchange(tips->question, {}).has_value(), !*said);
  }
  // None of the questions was accepted, so no hero has been dismissed yet.
  EXPECT_EQ(talk.asked(), "");
  player.fireHero(2, 6);  // an advisor goes without a question
  EXPECT_EQ(talk.asked(), "CG_FIRE_HERO");
  TipManager::setView(nullptr);
}

TEST_F(RoleTest, StatesAndKindsOfBattlesHaveNames) {
  LocaleManager::setLang(*Xml::read(
      "<l><Hangup><defancing text='defends'/><attracking text='attacks'/></Hangup><World>"
      "<soldierMove text='marches'/><soldierFight text='fights'/></World><Battle><battleType8 "
      "text='arena'/></Battle><common><countryNo text='none'/></common></l>"));
  // State 2 with 128 or 64 gives the names of the hangup, but kind 8 has a name of its own that
  // goes before them. State 2 alone falls back to the general name for fighting, and state 4 has
  // none.
  const std::tuple<int, int, const char*> battles[] = {{2 | 128, 3, "defends"},
                                                       {2 | 64, 7, "attacks"},
                                                       {2 | 128, 8, "arena"},
                                                       {2, 9, "fights"},
                                                       {4, 3, ""}};
  for (const auto& [state, kind, name] : battles)
    EXPECT_EQ(BattleType::getHeroBattleTypeName(state, kind), name) << state << " " << kind;
  UserHeroData soldier;
  soldier.in(WorldType::Home).heroState = 1;
  EXPECT_EQ(BattleType::getHeroTypeName(soldier), "marches");
  soldier.in(WorldType::Cross).heroState = 128;
  // The state in Cross silences the march, although the state at Home is still 1; only
  // Hangup::First puts a name to it.
  EXPECT_EQ(BattleType::getHeroTypeName(soldier), "");
  EXPECT_EQ(BattleType::getHeroTypeName(soldier, BattleType::Hangup::First), "defends");
  EXPECT_FALSE(BattleType::checkSoldierInHangup(&soldier));
  // The state of the hero is not enough: the hangup in Cross has to be running as well.
  HangupMediator::of(WorldType::Cross).state = HangupMediator::Running;
  EXPECT_TRUE(BattleType::checkSoldierInHangup(&soldier));
  HangupMediator::of(WorldType::Cross).state = HangupMediator::None;
  // The order is not that of the numbers: 32 goes before 1, but 2 goes before 4, and 64 is not
  // considered at all.
  const std::pair<int, int> leading[] = {{1 | 32, 32}, {2 | 4, 2}, {64, 0}};
  for (const auto& [state, first] : leading) {
    soldier.in(WorldType::Home).heroState = state;
    EXPECT_EQ(PlayerModelLocator::priorHeroState(soldier), first);
  }
  EXPECT_EQ(BattleType::getCountryIcon(6, 1), "countryType_16");
  // Joined, so that "none" proves that just one of the two has a text and the other gives an empty
  // one.
  EXPECT_EQ(BattleType::getCountryName(0) + BattleType::getCountryName(11), "none");
  // The name ends at the first dot, so "a.b.c" gives "a", and a name that begins with a dot
  // becomes empty.
  const std::pair<const char*, const char*> names[] = {
      {"lord.s12", "lord"}, {"a.b.c", "a"}, {"lord", "lord"}, {".x", ""}, {"", ""}};
  for (const auto& [whole, name] : names)
    EXPECT_EQ(PlayerModelLocator::getRoleNameExceptServerName(whole), name);
}

TEST_F(RoleTest, AHeroInBattleIsNamedAfterIt) {
  LocaleManager::setLang(*Xml::read(
      "<l><Battle><battleType0 text='campaign'/><battleType6 text='skirmish'/><battleType8 "
      "text='arena'/></Battle></l>"));
  Talk::say("GC_HERO_LIST", {{"heros", {hero(5), hero(6)}}});
  change(OF_HERO, 5, {{433, 2}, {441, 8}});
  // No kind is sent for hero 6, so he is named after kind 0.
  change(OF_HERO, 6, {{433, 2}});
  change(OF_CROSS_HERO, 5, {{433, 2 | 64}, {441, -1}});
  const auto name = [&](int id) {
    return BattleType::getHeroTypeName(*player.getUserHeroDataByHeroID(id));
  };
  EXPECT_EQ(name(6), "campaign");
  // While nothing runs in Cross his battle at Home names him, although he has a fighting state in
  // both worlds.
  EXPECT_EQ(name(5), "arena");
  // Where heroes fight by themselves between the servers, that battle matters more.
  HangupMediator::of(WorldType::Cross).state = HangupMediator::Running;
  // The kind in Cross is -1, which has no text of its own; the name then comes from battleType6.
  EXPECT_EQ(name(5), "skirmish");
  HangupMediator::of(WorldType::Cross).state = HangupMediator::None;
}

TEST_F(RoleTest, AHeroWhoIsCaughtAgainHasNotBegunToFlee) {
  LocaleManager::setLang(
      *Xml::read("<l><Slave><running text='flees'/><slaving text='held'/></Slave></l>"));
  Talk::say("GC_HERO_LIST", {{"heros", {hero(5)}}});
  const auto name = [&] { return BattleType::getHeroTypeName(*player.getUserHeroDataByHeroID(5)); };
  change(OF_HERO, 5, {{433, 32}});
  EXPECT_EQ(name(), "held");
  Talk::say("GC_SLAVE_ESCAPE_TIME", {{"heroId", 5}, {"escapeTime", 600}});
  EXPECT_EQ(name(), "flees");
  // Leaving state 32 has to forget the escape time. Were it kept, the hero would count as fleeing
  // as soon as he is caught again.
  change(OF_HERO, 5, {{433, 4}});
  change(OF_HERO, 5, {{433, 32}});
  EXPECT_EQ(name(), "held");
}

TEST_F(RoleTest, CostsAreComparedWithWhatThePlayerHas) {
  player.goldOfCharge = 30, player.goldOfGift = 12, player.food = 5, player.currentExp = 7;
  // Type 1 is measured against charge and gift together, 30 + 12 = 42, and a cost equal to that is
  // still enough. Types 16, 20 and 77 are not held back by their cost: 20 passes 99 although
  // getCount() finds only 7.
  const std::tuple<int, int, bool> costs[] = {{1, 42, true}, {2, 43, false}, {7, 5, true},
                                              {7, 6, false}, {16, 99, true}, {20, 99, true},
                                              {77, 99, true}};
  for (const auto& [type, cost, enough] : costs)
    EXPECT_EQ(CapitalType::haveEnough(type, cost), enough) << type << " " << cost;
  // Type 2 counts the gift alone, and -1 is the answer for type 16, for which no amount is kept
  // here.
  const std::pair<int, int> counts[] = {{2, 12}, {7, 5}, {16, -1}, {20, 7}};
  for (const auto& [type, count] : counts) EXPECT_EQ(CapitalType::getCount(type), count);
  EXPECT_EQ(CapitalType::getIcon(2), "capital_1");
}

TEST_F(RoleTest, TheStarMapLeadsToTheNextPoint) {
  EXPECT_TRUE(player.getJiangXingChallengeArr(1, 2).pages.empty());
  // Two pages with the points 1 to 3 and 4 to 6.
  for (int page = 0; page < 2; ++page) {
    auto info = std::make_shared<HeroStarMapInfo>();
    for (int point = 1; point <= 3; ++point) {
      info->pointInfos.push_back(std::make_shared<HeroStarPointInfo>());
      info->pointInfos.back()->id = page * 3 + point;
    }
    player.jiangxingChallengeCfg.push_back(info);
  }
  // The states are 2 for done, 1 for next and 0 for later. With 4 finished and 5 next this gives
  // "222210" on page 1. If the next point is not beyond the finished one, or is not on the map,
  // all count as done and the page index is 2, one past the last page.
  const std::tuple<int, int, const char*, int> cases[] = {
      {4, 5, "222210", 1}, {5, 5, "222222", 2}, {4, 99, "222222", 2}, {0, 1, "100000", 0}};
  for (const auto& [finished, next, states, page] : cases) {
    const auto challenge = player.getJiangXingChallengeArr(finished, next);
    std::string found;
    for (const auto& each : challenge.pages) {
      for (const auto& point : each.points) found += textOf(static_cast<int>(point->state));
    }
    EXPECT_EQ(found, states);
    EXPECT_EQ(challenge.pageIndex, page);
    // Only the last point of the last page is the end, not the last one of each page.
    EXPECT_TRUE(challenge.pages[1].points[2]->isEnd);
    EXPECT_FALSE(challenge.pages[0].points[2]->isEnd);
  }
  player.jiangxingChallengeCfg.clear();
}

}  // namespace
