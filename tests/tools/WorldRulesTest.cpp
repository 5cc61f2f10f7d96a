/*
 * Checks the rules of the world map: supplies and the city they name, bandits, cities with
 * advantages, wars between countries, automatic fighting, events and stratagems. A test sends
 * requests through player, moves the clock with pass(), and then reads the role, the state of the
 * realm or the messages heard. Some states are set by hand first, where reaching them by play
 * would take long. An empty answer to a request means that it was accepted.
 */
#include <gtest/gtest.h>

#include "server/rules/Merits.h"
#include "server/rules/World.h"
#include "support/ServerPlayer.h"

namespace {

struct WorldRulesTest : testing::Test {
  // Counts the messages of one name since heard was last emptied. The lambda names its return type
  // so that the key is handed on by reference and not copied for each message.
  int told(const std::string& message) const {
    return static_cast<int>(std::ranges::count(
        player.heard, message, [](const auto& heard) -> const auto& { return heard.first; }));
  }
  // Looked up anew at each call, so a test sees the supplies as the last request left them.
  const Json& supplies() { return player.visitor.role()["provision"]; }

  ServerPlayer player;
};

TEST_F(WorldRulesTest, SuppliesRunOutAndComeAgainAlsoWhileThePlayerIsAway) {
  while (supplies()["leftProvisions"] > 0) EXPECT_EQ(player.ask("CG_GET_PROVISION_BONUS", {}), "");
  EXPECT_NE(player.ask("CG_GET_PROVISION_BONUS", {}), "");
  EXPECT_GT(supplies()["leftGetBonusTime"], 0);
  // Half an hour brings at least one supply back, so the request that was just refused is
  // accepted.
  player.pass(30min);
  EXPECT_EQ(player.ask("CG_GET_PROVISION_BONUS", {}), "");
  player.leave();
  // The clock is moved directly while nobody is there, so no rule runs in between. What a day
  // brings has to be made up for when the player returns, up to 24.
  player.realm.clock.passed += 24h;
  player.comeBack();
  EXPECT_EQ(supplies()["leftProvisions"], 24);
}

TEST_F(WorldRulesTest, SuppliesNameACityToTakeAndBringSteelOnceItHasFallen) {
  constexpr int STEEL = 5;
  const auto bringsSteel = [&] {
    EXPECT_EQ(player.ask("CG_REQUEST_PROVISION", {}), "");
    return std::ranges::any_of(supplies()["bonuses"],
                               [](const Json& each) { return each["bonusType"] == STEEL; });
  };
  EXPECT_FALSE(bringsSteel());
  const int goal = supplies()["goal"];
  ASSERT_GT(goal, 0);
  EXPECT_FALSE(isOwn(player.visitor, goal));
  EXPECT_EQ(supplies()["cityName"], cityName(goal));
  // The city falls by changing its holder, without a battle. The next request must notice it,
  // bring steel and name another city.
  cityOf(player.realm, goal)["country"] = player.visitor.number(ROLEBASE_COUNTRY);
  EXPECT_TRUE(bringsSteel());
  EXPECT_NE(supplies()["goal"], goal);
  player.pass(24h);
  EXPECT_FALSE(bringsSteel());
}

TEST_F(WorldRulesTest, SuppliesNameNoCityToWhichNoWayLeads) {
  for (int country = 1; country <= COUNTRIES; ++country) {
    OtherPlayer lord(player.realm, "Lord " + std::to_string(country), country);
    Json& supplies = lord.visitor.role()["provision"];
    for (int city = 1; city <= cityCount(); ++city) {
      if (!isCovered(lord.visitor, city)) continue;
      // An old goal is planted that this country can't reach, once for each covered city. The
      // request has to replace it with one that is not covered, not merely keep what it finds.
      supplies["goal"] = city;  // as in earlier days
      EXPECT_EQ(lord.ask("CG_REQUEST_PROVISION", {}), "");
      const int goal = supplies["goal"];
      ASSERT_GT(goal, 0);
      EXPECT_FALSE(isCovered(lord.visitor, goal)) << cityName(goal);
    }
  }
}

TEST_F(WorldRulesTest, WhoBeatsBanditsLearnsFromThem) {
  constexpr int CITY = 2;
  // A copy of the last row of the table, so that the city can be changed without touching the
  // script that the realm reads.
  Json bandits = player.realm.script.table("events").back();
  bandits["cityId"] = CITY;
  player.visitor.role()["events"] = {{std::to_string(CITY), bandits}};
  ASSERT_EQ(player.ask("CG_DO_EVENT", {{"cityId", CITY}, {"parms", {0}}}), "");
  const Json& brings = player.visitor.role()["battles"]["offer"]["brings"];
  // What a victory brings is keyed by number, written as text; on failure the whole list is
  // printed.
  EXPECT_EQ(brings["3"], 3000) << brings;
  EXPECT_GT(brings.value("20", 0), 0) << brings;
}

TEST_F(WorldRulesTest, CitiesThatBringAdvantagesCanBeTaken) {
  constexpr std::pair<const char*, const char*> CASES[] = {
      {"CG_DRILL_PANEL", "GC_DRILL_UPDATE_PANEL"},
      {"CG_REQUEST_BAZAAR_LIST", "GC_BAZAAR_LIST"},
      {"CG_REQUEST_BLACK_MARKET_LIST", "GC_BLACK_MARKET_LIST"}};
  for (const auto& [request, message] : CASES) {
    EXPECT_EQ(player.ask(request, {}), "");
    const Json told = player.told(message);
    const int city = told["specialCityID"];
    // Three things make the city one that can be taken: it is no capital, it is not covered for
    // this player, and at least one joined city has another holder.
    EXPECT_EQ(std::ranges::count(capitalsOf(Map::Home), city), 0) << request;
    EXPECT_FALSE(isCovered(player.visitor, city)) << request;
    const Json& holder = cityOf(player.realm, city)["country"];
    bool isAtBorder = false;
    for (int next = 1; next <= cityCount(); ++next)
      isAtBorder |= isJoined(city, next) && cityOf(player.realm, next)["country"] != holder;
    EXPECT_TRUE(isAtBorder) << cityName(city);
  }
}

TEST_F(WorldRulesTest, CountriesFightOnOnlyWhereSomebodyComesBackTo) {
  const std::string war = "GC_WORLD_CITY_UPDATE";
  player.comeBack();
  player.pass(1h);
  // As long as the realm is not kept, an hour passes without one change of a city.
  EXPECT_EQ(told(war), 0);

  player.realm.isKept = true;
  const std::string before = situation(player.realm);
  player.realm.chance.seed(1);  // else all may be back at its beginning by chance
  player.comeBack();
  player.pass(3h);
  EXPECT_GT(told(war), 100);
  EXPECT_NE(situation(player.realm), before);
  // A capital has the number of its country, so after hours of war each must still belong to the
  // country of its own number.
  for (const int capital : capitalsOf(Map::Home)) {
    EXPECT_EQ(cityOf(player.realm, capital)["country"], capital);
  }
  player.leave();
  // Once the player has left, a day later no city may still be in a fight, so wars end when nobody
  // looks on.
  player.heard.clear();
  player.pass(24h);
  for (int city = 1; city <= cityCount(); ++city) {
    EXPECT_EQ(cityOf(player.realm, city)["fighting"], 0) << cityName(city);
  }
}

TEST_F(WorldRulesTest, WhoIsNamedOftenComesOnce) {
  Json& hero = player.visitor.role()["heroes"][0];
  const Json &id = hero["heroID"], &uuid = hero["heroUUID"];
  // The same hero is named three times, followed by an empty place. The panel must list him once
  // and leave out the 0.
  player.ask("CG_START_AUTO_HANGUP",
             {{"goalCityId", 2}, {"heroIds", {id, id, id, 0}}, {"useGold", 0}});
  countOnDuty(player.visitor, hero, 5000, WorldType::Home);
  player.ask("CG_OPEN_AUTO_HANGUP_PANEL_INFO", {});
  EXPECT_EQ(player.told("GC_AUTO_HANGUP_PANEL_INFO")["killCount"], "5000");
  EXPECT_EQ(player.told("GC_AUTO_HANGUP_PANEL_INFO")["heroIds"], Json::array({id}));
  EXPECT_EQ(player.ask("CG_SAVE_FORMATION", {{"orders", {uuid}}}), "");
  // In a formation, by contrast, a hero named twice is not merged but refused.
  EXPECT_NE(player.ask("CG_SAVE_FORMATION", {{"orders", {uuid, uuid}}}), "");
}

TEST_F(WorldRulesTest, WhoeverHasDismissedAllHisHeroesPlaysOn) {
  Json& heroes = player.visitor.role()["heroes"];
  player.visitor.setNumbers({{ROLEBASE_BAG_SIZE, 100}});
  // The list shrinks with each dismissal, so the first is taken each time. ASSERT ends the test if
  // one is refused; with EXPECT the loop would never end.
  while (!heroes.empty())
    ASSERT_EQ(player.ask("CG_FIRE_HERO", {{"heroID", heroes[0]["heroID"]}, {"heroType", 1}}), "");
  EXPECT_GT(nearestForeign(player.visitor), 0);
  player.comeBack();
  EXPECT_EQ(heroes, Json::array());
}

TEST_F(WorldRulesTest, EventsComeAgainWhileThePlayerStays) {
  player.realm.isKept = true;
  player.ask("CG_ENTER_WORLD", {});
  // One list comes on entering. More than four after two hours means that at least four more came
  // unasked.
  EXPECT_EQ(told("GC_EVENT_INFOS"), 1);
  player.pass(2h);
  EXPECT_GT(told("GC_EVENT_FINISH"), 1);
  EXPECT_GT(told("GC_EVENT_INFOS"), 4);
}

TEST_F(WorldRulesTest, AStratagemNeedsTheGroundThatSuitsIt) {
  constexpr int FARM_THE_FIELDS = 3, CHENGDU = 2, ZITONG = 25;
  player.visitor.role()["advisors"] = {306};
  const auto use = [&](int city) {
    return player.ask(
        "CG_USE_BUFF",
        {{"civilTmplId", FARM_THE_FIELDS}, {"targetId", city}, {"buffTmplId", FARM_THE_FIELDS}});
  };
  // Same stratagem, same advisor: just the city differs, so the refusal comes from the place and
  // not from a missing advisor.
  EXPECT_NE(use(CHENGDU), "");
  EXPECT_EQ(use(ZITONG), "");
}

TEST_F(WorldRulesTest, AStratagemThatHasEndedRestsOn) {
  constexpr int HOLD_FAST = 1, CHENGDU = 2;
  OtherPlayer ally(player.realm, "Zhang Yi", 2);
  // Emptied after the ally has come, so the count of removals below begins here.
  player.heard.clear();
  EXPECT_EQ(player.ask("CG_USE_BUFF", {{"civilTmplId", HOLD_FAST}, {"targetId", CHENGDU}}), "");
  // Takes the player as well as the ally, so the type of lord is open, and get needs the word
  // template before it.
  const auto rests = [](const auto& lord) {
    return lord.told("GC_CIVIL_BUFF_LIST")["civilOfficials"][0]["leftCdTime"].template get<int>();
  };
  // The ally is of the same country but hasn't used the stratagem, so he has nothing to wait for.
  EXPECT_EQ(rests(ally), 0);
  player.pass(601s);
  ASSERT_EQ(told("GC_BUFF_REMOVE"), 1);
  EXPECT_EQ(player.heard.back().first, "GC_CIVIL_BUFF_LIST");
  // The effect is gone after 601 seconds, yet about 1200 seconds of waiting remain, and the list
  // that tells so is the last message sent. The margin of 5 allows for a few seconds' difference.
  EXPECT_NEAR(rests(player), 1200, 5);
}

}  // namespace
