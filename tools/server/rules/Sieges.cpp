#include "Sieges.h"

#include "Battle.h"
#include "Country.h"
#include "CrossMap.h"
#include "CrossQuest.h"
#include "CrossWar.h"
#include "Everybody.h"
#include "Field.h"
#include "Goods.h"
#include "Heroes.h"
#include "Levels.h"
#include "Merits.h"
#include "Rage.h"
#include "SiegeNews.h"
#include "Stratagems.h"
#include "Tokens.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "tools/world/Geography.h"

namespace {

using namespace BattleType;

constexpr const char *SIEGE = "siege", *DEFENCE = "defence";
constexpr auto OF_ARMIES = 120s, OF_TRIBES = 300s, OF_PLAYERS = 30s;
constexpr int FORCE = 120;                               // men for each step of a city's size
constexpr int GUARDS = 1000000, GUARDS_STRENGTH = 1000;  // a capital's: no single player beats them

constexpr int STRENGTH = 27;  // by hand, so that a city falls to about as many men as without
constexpr int SPOILS = 400;   // silver for each step of a city's size
constexpr const char* BESIEGERS = "[攻城军|Besiegers]";

enum Side { ATTACKERS, DEFENDERS, NEITHER };

// What timers and battles call it by.
Json siegeOf(Realm& realm, int city, Map map) {
  return {{"city", city}, {"round", roundOf(realm, map)}};
}
Map mapOf(const Json& siege) { return static_cast<Map>(siege["round"][0].get<int>()); }
WorldType worldWith(Map map) { return map == Map::Home ? WorldType::Home : WorldType::Cross; }

bool isCapital(int city, Map map) { return std::ranges::count(capitalsOf(map), city) > 0; }

int attackerOf(const Json& record) { return record.value("attacker", record["country"]); }
bool hasArmy(const Json& record) { return record.value("army", false); }

int garrison(int city, Map map) {
  return isCapital(city, map) ? GUARDS : FORCE * sizeOf(city, map);
}
int army(const Json& record, Map map) {
  return hasArmy(record) ? 2 * FORCE * sizeOf(record["cityID"], map) : 0;
}

Side sideOf(Visitor& player, const Json& record, Map map) {
  const int country = countryOf(player, map);
  return country == record["country"]    ? DEFENDERS
         : country == attackerOf(record) ? ATTACKERS
                                         : NEITHER;
}

bool isFighting(Json& hero, Map map) {
  return (placeOf(hero, worldWith(map)).value("heroState", 0) & SOLDIER_STATE_BATTLE) != 0;
}

// Somebody commands him in a battle. An exercise takes only copies.
bool isLed(Visitor& player, const Json& hero, WorldType world) {
  return std::ranges::any_of(player.role()["battles"]["running"], [&](const Json& battle) {
    const Json& form = battle["form"];
    return battle["own"].contains(hero["heroUUID"].get<std::string>()) &&
           !form.value("isExercise", false) && worldOf(form) == world;
  });
}

// Who is neither on his way nor commanded in a battle. Whom his lord has put in reserve meanwhile
// fights on in the other world.
std::vector<Json*> heroesAt(Visitor& player, int city, Map map) {
  const WorldType world = worldWith(map);
  const Json round = roundOf(player.realm, map);
  std::vector<Json*> there;
  for (Json& hero : player.role()["heroes"]) {
    const Json& place = placeOf(hero, world);
    const bool isAway = place.value("cityID", 0) != city ||
                        (hero.value("isWaiting", 0) == 1 && !isFighting(hero, map)) ||
                        (map != Map::Home && place.value("round", Json()) != round) ||
                        (place.value("heroState", 0) & (SOLDIER_STATE_MOVE | SOLDIER_STATE_SLAVE));
    if (!isAway && !isLed(player, hero, world)) there.push_back(&hero);
  }
  return there;
}

// Who rests there fights only while his player is here.
std::vector<Json*> fightersAt(Visitor& player, int city, Map map) {
  std::vector<Json*> there = heroesAt(player, city, map);
  std::erase_if(there, [&](Json* hero) { return !player.isPlaying && !isFighting(*hero, map); });
  return there;
}

Json* battleFor(Visitor& player, const Json& siege) {
  for (Json& battle : player.role()["battles"]["running"]) {
    if (battle["form"].value("of", Json()) == siege) return &battle;
  }
  return nullptr;
}

bool isCommanded(Realm& realm, const Json& siege) {
  bool isCommanded = false;
  everybody(realm, [&](Visitor& player) {
    isCommanded = isCommanded || battleFor(player, siege) != nullptr;
  });
  return isCommanded;
}

// All players' heroes who stand there, by their sides.
struct Strength {
  int heroes[2]{}, men[2]{};
};
Strength strengthAt(Realm& realm, const Json& record, Map map) {
  Strength all;
  everybody(realm, [&](Visitor& player) {
    const Side side = sideOf(player, record, map);
    if (side == NEITHER) return;
    for (Json* hero : fightersAt(player, record["cityID"], map)) {
      ++all.heroes[side];
      all.men[side] += placeOf(*hero, worldWith(map)).value("hp", 0);
    }
  });
  return all;
}

void begin(Realm& realm, int city, Map map, Timers::Time lasts) {
  cityOf(realm, city, map)["fighting"] = 1;
  tellCity(realm, city, map);
  const Json siege = siegeOf(realm, city, map);
  Timers timers = realm.timers();
  const int left = timers.left(SIEGE, siege);
  if (left == 0 || left * 1s > lasts) timers.start(SIEGE, lasts, siege);
}

void report(Visitor& player, int city, Map map, bool isTaken) {
  const std::string where = map == Map::Home ? "" : map == Map::War ? "war " : "quest ";
  player.report(where + (isTaken ? "city taken" : "city held"), {{"cityID", city}});
}

// Who belongs there now stays, and a third country's heroes meet the victor. All others go home.
// Returns whether he has attacked the city.
bool disperse(Visitor& player, const Json& before, Map map, bool isTaken) {
  const int city = before["cityID"];
  const Side side = sideOf(player, before, map);
  std::vector<Json*> attackers;
  for (Json* hero : heroesAt(player, city, map)) {
    if (side == NEITHER && isFighting(*hero, map)) {
      joinSiege(player, *hero, city, map);
      continue;
    }
    if (side != (isTaken ? ATTACKERS : DEFENDERS))
      player.setHero(*hero, {{"cityID", capitalOf(player, map)}}, worldWith(map));
    rest(player, *hero, worldWith(map));
    if (side == ATTACKERS) attackers.push_back(hero);
  }
  if (attackers.empty()) return false;
  if (isTaken) {
    writeDown(player, {.cities = 1}, attackers, worldWith(map));
    player.report("city captured");
  }
  report(player, city, map, isTaken);
  return true;
}

void conclude(Realm& realm, const Json& siege, bool isTaken) {
  const Map map = mapOf(siege);
  const int city = siege["city"];
  Json& record = cityOf(realm, city, map);
  if (siege["round"] != roundOf(realm, map) || record["fighting"] != 1) return;
  realm.timers().stop(SIEGE, siege);
  const Json before = record;
  record.update({{"fighting", 0}, {"army", false}});
  if (isTaken) record["country"] = attackerOf(before);
  tellCity(realm, city, map);
  bool isPlayers = false;
  everybody(realm, [&](Visitor& player) {
    if (Json* battle = battleFor(player, siege))
      Field(player, *battle).decide(isTaken ? ATTACKERS : DEFENDERS);
    isPlayers = disperse(player, before, map, isTaken) || isPlayers;
  });
  if (!isTaken) return;
  if (map == Map::Home) {
    if (!isPlayers) tellCapture(realm, city, before["country"], record["country"]);
    return;
  }
  map == Map::War ? tellScore(realm) : decideCity(realm, city, record["country"]);
}

// Man against man, until that many enemies have fallen.
void fightOn(Visitor& player, int city, Map map, int& enemies) {
  const WorldType world = worldWith(map);
  for (Json* hero : fightersAt(player, city, map)) {
    const int men = placeOf(*hero, world).value("hp", 0), fallen = std::clamp(enemies, 0, men);
    enemies -= fallen;
    player.setHero(*hero, {{"hp", men - fallen}}, world);
    writeDown(player, {.kills = fallen}, {hero}, world);
  }
}

// Armies alone win by luck, but take back what was their own.
bool isWonByArmy(Realm& realm, const Json& record, Map map) {
  return (map == Map::Home && record["initCountry"] == attackerOf(record)) || realm.draw(2) == 0;
}

// What somebody decides by hand is waited for.
void end(Realm& realm, const Json& siege) {
  const Map map = mapOf(siege);
  if (siege["round"] != roundOf(realm, map)) return;
  if (isCommanded(realm, siege)) return realm.timers().start(SIEGE, OF_PLAYERS, siege);
  const int city = siege["city"];
  const Json record = cityOf(realm, city, map);
  const Strength players = strengthAt(realm, record, map);
  if (players.heroes[ATTACKERS] + players.heroes[DEFENDERS] == 0)
    return conclude(realm, siege, isWonByArmy(realm, record, map));
  const int attack = players.men[ATTACKERS] + army(record, map),
            defence = players.men[DEFENDERS] + garrison(city, map);
  int enemies[] = {defence - army(record, map), attack - garrison(city, map)};
  everybody(realm, [&](Visitor& player) {
    const Side side = sideOf(player, record, map);
    if (side != NEITHER) fightOn(player, city, map, enemies[side]);
  });
  const auto worth = [&](bool defends, int men) {
    return map == Map::Home ? worthOf(realm, city, defends, men) : men;
  };
  conclude(realm, siege, worth(false, attack) > worth(true, defence));
}

// The field's picture, and what favours heroes there.
Json groundOf(int city, Map map) {
  constexpr int PASS = 22, PICTURES[] = {0, 1, 4, 2, 3, 5};
  const auto& cities = map == Map::War ? geography::warCities() : geography::charted();
  int terrain = geography::terrainOf(cities[static_cast<std::size_t>(city) - 1]);
  if (terrain > TERRAIN_FOREST) terrain = terrain == PASS ? TERRAIN_HILL : TERRAIN_CITY;
  return {{"map", PICTURES[terrain]}, {"terrain", terrain}};
}

// The one battle for a city, as this player sees it: his heroes with all others who stand there.
// Without any he looks on from the attackers' side.
Json formOf(Visitor& player, const Json& siege, const Json& heroes, bool defends) {
  Realm& realm = player.realm;
  const Map map = mapOf(siege);
  const int city = siege["city"];
  const Json& record = cityOf(realm, city, map);
  const bool isTribes = record["country"] == COUNTRY_MAN || attackerOf(record) == COUNTRY_MAN;
  const int type = map != Map::Home ? BATTLE_TYPE_CROSS
                   : isTribes       ? BATTLE_TYPE_TRIBE
                                    : BATTLE_TYPE_COUNTRY;
  const Json troops = troopsAt(realm, city, map), &armies = realm.script.table("battles")["armies"];
  const std::string fallen = cityName(city, map) + "[已被攻陷。| has fallen.]",
                    held = cityName(city, map) + "[守住了。| holds out.]";
  const auto others = [&](const char* side, std::size_t known) {
    Json some = Json::array();
    const Json &troop = troops[side][0], &all = armies[troop["country"].dump()];
    for (auto i = known; i < troop["heros"]; ++i) some.push_back(all[i % all.size()]);
    return some;
  };
  int level = 1;  // who comes meets his like
  for (const Json& id : heroes)
    level = std::max(level, (*player.hero("heroUUID", id))["level"].get<int>());
  const char *own = defends ? "defencers" : "attackers",
             *foes = defends ? "attackers" : "defencers";
  Json form = groundOf(city, map);
  form.update({{"type", type},
               {"title", cityName(city, map)},
               {"isCross", map != Map::Home},
               {"defends", defends},
               {"countries", {attackerOf(record), record["country"]}},
               {"friends", others(own, heroes.size())},
               {"enemies", others(foes, 0)},
               {"ifWon", defends ? held : fallen},
               {"ifLost", defends ? fallen : held},
               {"level", level},
               {"strength", STRENGTH},
               {"brings", amounts({{CapitalType::TYPE_SILVER, SPOILS * sizeOf(city, map)},
                                   {CapitalType::TYPE_CHARACTER_EXP, experienceAt(level)}})},
               {"of", siege}});
  if (defends) form["lord"] = BESIEGERS;
  if (isCapital(city, map) && !defends) form["strength"] = GUARDS_STRENGTH;
  if (map == Map::Home) form.update({{"city", city}, {"endInfo", rageNews(realm)}});
  if (heroes.empty()) form.update({{"ally", BESIEGERS}, {"brings", Json::object()}, {"spoils", 0}});
  return form;
}

// At what another player commands.
std::string lookOn(Visitor& player, const Json& siege) {
  std::string refusal = "[此战无人亲自指挥|Nobody commands this battle himself]";
  everybody(player.realm, [&](Visitor& other) {
    Json* battle = battleFor(other, siege);
    if (!battle || (*battle)["own"].empty() || refusal.empty()) return;
    refusal.clear();
    Field(other, *battle).show(player);
  });
  return refusal;
}

// Whose heroes stand there commands them, everybody else looks on.
template <WorldType world>
std::string watch(Visitor& player, const Json& asked) {
  Realm& realm = player.realm;
  const Map map = mapOf(realm, world);
  const int city = asked["cityID"];
  if (city < 1 || city > cityCount(map) || cityOf(realm, city, map)["fighting"] != 1)
    return "[此城并无战事|Nobody fights there]";
  const Json siege = siegeOf(realm, city, map), &record = cityOf(realm, city, map);
  if (Json* battle = battleFor(player, siege)) {
    Field(player, *battle).show();
    return {};
  }
  const Side side = sideOf(player, record, map);
  Json heroes = Json::array();
  for (Json* hero : fightersAt(player, city, map)) {
    if (side != NEITHER && placeOf(*hero, world).value("hp", 0) > 0)
      heroes.push_back((*hero)["heroUUID"]);
  }
  const auto& known = strengthAt(realm, record, map).heroes;
  if (heroes.empty() && (!hasArmy(record) || known[ATTACKERS] + known[DEFENDERS] > 0))
    return lookOn(player, siege);
  const bool defends = side == DEFENDERS && !heroes.empty();
  lead(player, formOf(player, siege, heroes, defends), defends ? DEFENCE : SIEGE, heroes);
  if (map == Map::Home && !heroes.empty()) {
    bringTribe(player);
    kingSays(realm, countryOf(player, map),
             (defends ? "[死守|Hold ]" : "[拿下|Take ]") + cityName(city) + "[！|!]");
  }
  return {};
}

const Requests REQUESTS{{"CG_VIEW_WORLD_BATTLE", watch<WorldType::Home>},
                        {"CG_CROSS_VIEW_WORLD_BATTLE", watch<WorldType::Cross>}};
const RealmEnds ENDS{{SIEGE, end}};
const BattleEnds BATTLE_ENDS{
    {SIEGE,
     [](Visitor& player, bool isWon, const Json& siege) { conclude(player.realm, siege, isWon); }},
    {DEFENCE, [](Visitor& player, bool isWon, const Json& siege) {
       conclude(player.realm, siege, !isWon);
     }}};

// What burned before sieges were the realm's, and capitals that fell then.
const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json&) {
                     Realm& realm = player.realm;
                     for (int city = 1; city <= cityCount(); ++city) {
                       Json& record = cityOf(realm, city);
                       if (isCapital(city, Map::Home)) record["country"] = record["initCountry"];
                       const bool ends =
                           realm.timers().left(SIEGE, siegeOf(realm, city, Map::Home)) > 0;
                       if (record["fighting"] == 1 && !ends)
                         begin(realm, city, Map::Home, OF_PLAYERS);
                     }
                   }}};

}  // namespace

void sendArmy(Realm& realm, int country, int city, Map map) {
  cityOf(realm, city, map).update({{"attacker", country}, {"army", true}});
  begin(realm, city, map, country == COUNTRY_MAN ? OF_TRIBES : OF_ARMIES);
  for (Visitor* player : realm.players()) {
    if (player->isPlaying && sideOf(*player, cityOf(realm, city, map), map) == DEFENDERS &&
        !heroesAt(*player, city, map).empty())
      tellAttack(*player, city, map);
  }
  if (country != COUNTRY_MAN) return;
  callAgainstTribes(realm, city);
  kingSays(realm, cityOf(realm, city)["country"],
           "[蛮族进犯|The tribes attack ]" + cityName(city) + "[，速往迎战！|. Drive them out!]");
}

// A third country's heroes send an army away, but wait for the end of what other players fight.
void joinSiege(Visitor& player, Json& hero, int city, Map map) {
  Realm& realm = player.realm;
  Json& record = cityOf(realm, city, map);
  const Json siege = siegeOf(realm, city, map);
  occupy(player, hero, SOLDIER_STATE_BATTLE, worldWith(map));
  const auto isTheirs = [&] {
    return isCommanded(realm, siege) || strengthAt(realm, record, map).heroes[ATTACKERS] > 0;
  };
  if (record["fighting"] != 1 || (sideOf(player, record, map) == NEITHER && !isTheirs()))
    record.update({{"attacker", countryOf(player, map)}, {"army", false}});
  begin(realm, city, map, OF_PLAYERS);
  Json* battle = battleFor(player, siege);
  if (!battle) return;
  Field field(player, *battle);
  if (field.side() == sideOf(player, record, map)) field.reinforce(hero);
}

Json troopsAt(Realm& realm, int city, Map map) {
  const Json& record = cityOf(realm, city, map);
  const Strength players = strengthAt(realm, record, map);
  const int size = sizeOf(city, map);
  Json attackers = Json::array();
  if (record["fighting"] == 1)
    attackers.push_back({{"country", attackerOf(record)},
                         {"heros", players.heroes[ATTACKERS] + (hasArmy(record) ? 2 + size : 0)}});
  return {{"attackers", attackers},
          {"defencers",
           {{{"country", record["country"]}, {"heros", players.heroes[DEFENDERS] + 2 * size}}}}};
}
