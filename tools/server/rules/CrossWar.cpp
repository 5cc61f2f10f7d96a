#include "CrossWar.h"

#include "CrossMap.h"
#include "Field.h"
#include "Merits.h"
#include "Sieges.h"
#include "Tokens.h"
#include "Turns.h"
#include "game/constant/BattleType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"
#include "tools/world/Geography.h"

namespace {

constexpr auto BARRED = 120s;  // a part of the map, from a round's beginning on
constexpr const char* BARS = "war bars";
constexpr int RED = 6, BLUE = 5, ORDERS = 3;

bool isPhase(Realm& realm, const char* phase) { return phaseOf(realm, WAR) == phase; }

void begin(Realm& realm, const std::string& phase) {
  if (phase == "round") {
    beginRound(realm, Map::War);
    return realm.timers().start(BARS, BARRED);
  }
  realm.timers().stop(BARS);
  if (phase != "spoils") return;
  endRound(realm);
  for (const Side side : {Side::Red, Side::Blue}) {
    Json& count = citiesBefore(realm)[static_cast<std::size_t>(side)];
    count = count.get<int>() + citiesOf(realm, side);
  }
}

void tellTop(Visitor& player, const std::string& = {}, const Json& = {}) {
  Realm& realm = player.realm;
  const Json red = serverOf(player, Side::Red), blue = serverOf(player, Side::Blue);
  player.say("GC_CROSS_MAP_TOP_INFO",
             {{"redServerName", red["name"]},
              {"blueServerName", blue["name"]},
              {"redCountry", countryName(red["country"])},
              {"blueCountry", countryName(blue["country"])},
              {"redCityCount", citiesOf(realm, Side::Red)},
              {"blueCityCount", citiesOf(realm, Side::Blue)},
              {"groupName", "[甲组|Group A]"},
              {"stopTime", secondsLeftOf(realm, WAR)},
              {"extraInfo", {{"leftShowCityTime", realm.timers().left(BARS)}}}});
}

void tellOrders(Visitor& player) {
  player.say("GC_CROSS_OFFICIAL_TOKEN_COUNT", {{"count", player.number(ROLEBASE_OFFICIAL_TOKEN)}});
  player.say("GC_CROSS_EXPEDITION_TOKENS",
             {{"leftExpeditionTokens", ORDERS - warOf(player)["calls"].get<int>()}});
}

void tell(Visitor& player) {
  player.say("GC_CROSS_ACTIVITY_STATUS", {{"activityOpen", isItsTurn(player.realm, WAR) ? 1 : 0},
                                          {"roundOpen", isPhase(player.realm, "round") ? 1 : 0}});
  tellCalls(player);
  tellOrders(player);
}

// The far army joins at the end of the line.
std::string callFarArmy(Visitor& player, const Json&) {
  constexpr int OFFICE = 3, ARMY[] = {41, 43};
  Json* battle = shownBattle(player);
  Json& calls = warOf(player)["calls"];
  if (player.number(ROLEBASE_OFFICIAL_LEVEL) != OFFICE)
    return "[官职不足|Your office doesn't allow it]";
  if (!whyNotLead(player).empty() || (*battle)["form"]["type"] != BattleType::BATTLE_TYPE_CROSS ||
      calls >= ORDERS)
    return "[无法召集远征军|The war host can't come]";
  calls = calls.get<int>() + 1;
  Field field(player, *battle);
  for (const int hero : ARMY)
    field.join(field.side(), opponentOf(player.realm, hero, field.form()), "[远征军|War Host]");
  tellOrders(player);
  player.say("GC_CROSS_EXPEDITION_SUCCESS", {{"isSucc", 1}});
  player.say("GC_CROSS_EXPEDITION_HINT",
             {{"isAck", field.side() == 0 ? 1 : 0},
              {"hint", "[远征军已抵达战场！|The war host has reached the battle!]"}});
  return {};
}

// A script wants to see a window that belongs to that phase.
Deeds::Hear reach(const char* phase) {
  return [phase](Visitor& player, const std::string&, const Json&) {
    while (!isPhase(player.realm, phase)) nextPhase(player.realm, WAR);
  };
}

const Contests CONTESTS{
    {WAR,
     {.phases = {{"schedule", 600s}, {"round", 900s}, {"spoils", 600s}, {"celebration", 600s}},
      .begin = begin,
      .end =
          [](Realm& realm, const std::string& phase) {
            if (phase == "round") endSieges(realm);
          },
      .tell = tell,
      .ways = {GameFuncType::QUICK_CROSS_BATTLE, WindowType::WINDOW_CROSS_RANK}}}};
const Turns TURNS{{GameFuncType::QUICK_CROSS_BATTLE, inTurn(WAR)}};
const Requests REQUESTS{{"CG_CROSS_OPEN_EXPEDITION_TOKENS", callFarArmy},
                        {"CG_CROSS_REQUEST_PERIOD", [](Visitor& player, const Json&) {
                           player.say("GC_CROSS_REQUEST_PERIOD", {{"period", 3}});
                           return std::string();
                         }}};
const Deeds DEEDS{
    {"war entered", tellTop},
    {"war city taken",
     [](Visitor& player, const std::string&, const Json&) { tellScore(player.realm); }},
    {"show 7381", reach("schedule")},
    {"show 7382",
     [](Visitor& player, const std::string& deed, const Json& about) {
       reach("round")(player, deed, about);
       writeDown(player, {.kills = 900, .duels = 2, .cities = 1}, {}, WorldType::Cross);
       reach("spoils")(player, deed, about);
     }},
    {"show war-general", [](Visitor& player, const std::string&, const Json&) {
       player.setNumbers({{ROLEBASE_OFFICIAL_LEVEL, 3}});
     }}};
const RealmEnds ENDS{{BARS, [](Realm& realm, const Json&) {
                        realm.announce("GC_CROSS_SHOW_CITYS", Json::object());
                      }}};

}  // namespace

Json serverOf(Visitor& player, Side side) {
  if (side == Side::Blue) return serversOf(player.realm)[0];
  return {{"name", HOME_SERVER}, {"country", player.number(ROLEBASE_COUNTRY)}};
}

Json& warOf(Visitor& player) {
  Json& war = player.role()["war"];
  const Json round = roundOf(player.realm, Map::War);
  if (war.value("round", Json()) != round)
    war = {{"round", round}, {"claims", 0}, {"calls", 0}, {"celebrated", false}};
  return war;
}

int citiesOf(Realm& realm, Side side) {
  int count = 0;
  for (int city = 1; city <= cityCount(Map::War); ++city) {
    if (cityOf(realm, city, Map::War)["country"] == (side == Side::Red ? RED : BLUE)) ++count;
  }
  return count;
}

Json& citiesBefore(Realm& realm) {
  Json& counts = contestOf(realm, WAR)["cities"];
  if (counts.is_null()) counts = {0, 0};
  return counts;
}

bool isBarred(Realm& realm, int city) {
  return realm.timers().left(BARS) > 0 && geography::isBarred(geography::warCities()[city - 1]);
}

void tellScore(Realm& realm) {
  for (Visitor* player : std::vector(realm.players())) {
    if (player->isPlaying) tellTop(*player);
  }
}
