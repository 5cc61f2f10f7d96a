#include "CrossWar.h"

#include "Field.h"
#include "World.h"
#include "art/places/chart.h"
#include "game/constant/BattleType.h"

namespace {

constexpr auto BARRED = 120s;  // a part of the map, from a round's beginning on
constexpr const char* BARS = "war bars";
constexpr int RED = 6, BLUE = 5, ORDERS = 3;

bool isPhase(Realm& realm, const char* phase) { return phaseOf(realm, WAR) == phase; }

void begin(Realm& realm, const std::string& phase) {
  if (phase != "round") return realm.timers().stop(BARS);
  realm.state["war"] = Json::object();
  realm.timers().start(BARS, BARRED);
  for (Visitor* player : realm.players()) {
    if (player->hasRole())
      player->role()["war"].update(
          {{"kills", 0}, {"claims", 0}, {"calls", 0}, {"celebrated", false}});
  }
}

void tellTop(Visitor& player, const std::string& = {}, const Json& = {}) {
  Realm& realm = player.realm;
  const Json red = serverOf(realm, Side::Red), blue = serverOf(realm, Side::Blue);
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
  constexpr int NO_TITLE = 0, FIRST_TITLE = 101, BEST = 4;
  const int kills = player.role()["war"]["kills"];
  player.say("GC_CROSS_KILL_TITLE",
             {{"killCount", kills},
              {"title", kills < 100 ? NO_TITLE : FIRST_TITLE + std::min(kills / 500, BEST)},
              {"rank", kills == 0 ? "" : std::to_string(std::max(1, 40 - kills / 50))}});
}

void tellAll(Visitor& player, const std::string&, const Json&) {
  for (Visitor* other : std::vector(player.realm.players())) {
    if (other->isPlaying) tellTop(*other);
  }
}

void tellOrders(Visitor& player) {
  player.say("GC_CROSS_OFFICIAL_TOKEN_COUNT", {{"count", player.number("446")}});
  player.say("GC_CROSS_EXPEDITION_TOKENS",
             {{"leftExpeditionTokens", ORDERS - player.role()["war"].value("calls", 0)}});
}

void tell(Visitor& player) {
  player.say("GC_CROSS_ACTIVITY_STATUS", {{"activityOpen", isPhase(player.realm, "peace") ? 0 : 1},
                                          {"roundOpen", isPhase(player.realm, "round") ? 1 : 0}});
  player.say("GC_CROSS_OFFICIAL_TOKEN_LIST");
  tellOrders(player);
}

// The far army joins at the end of the line.
std::string callFarArmy(Visitor& player, const Json&) {
  constexpr int OFFICE = 3, ARMY[] = {41, 43};
  Json* battle = shownBattle(player);
  Json& calls = player.role()["war"]["calls"];
  if (calls.is_null()) calls = 0;
  if (player.number("431") != OFFICE) return "[官职不足|Your office doesn't allow it]";
  if (!battle || (*battle)["form"]["type"] != BattleType::BATTLE_TYPE_CROSS || calls >= ORDERS)
    return "[无法召集远征军|The far army can't come]";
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
     {.phases =
          {{"peace"}, {"schedule", 600s}, {"round", 900s}, {"spoils", 600s}, {"celebration", 600s}},
      .begin = begin,
      .tell = tell}}};
const Requests REQUESTS{{"CG_CROSS_OPEN_EXPEDITION_TOKENS", callFarArmy},
                        {"CG_CROSS_REQUEST_PERIOD", [](Visitor& player, const Json&) {
                           player.say("GC_CROSS_REQUEST_PERIOD", {{"period", 3}});
                           return std::string();
                         }}};
const Deeds DEEDS{{"war entered", tellTop},
                  {"war city taken", tellAll},
                  {"war city held", tellAll},
                  {"show 7381", reach("schedule")},
                  {"show 7382", reach("spoils")},
                  {"show war-general", [](Visitor& player, const std::string&, const Json&) {
                     player.setNumbers({{"431", 3}});
                   }}};
const RealmEnds ENDS{{BARS, [](Realm& realm, const Json&) {
                        realm.announce("GC_CROSS_SHOW_CITYS", Json::object());
                      }}};

}  // namespace

Json serverOf(Realm& realm, Side side) {
  if (side == Side::Blue) return serversOf(realm)[0];
  return {{"name", realm.state["contests"]["home"]}, {"country", 2}};
}

int citiesOf(Realm& realm, Side side) {
  int count = 0;
  for (int city = 1; city <= cityCount(Map::War); ++city) {
    if (cityOf(realm, city, Map::War)["country"] == (side == Side::Red ? RED : BLUE)) ++count;
  }
  return count;
}

bool isBarred(Realm& realm, int city) {
  return realm.timers().left(BARS) > 0 && places::isBarred(places::warCities()[city - 1]);
}
