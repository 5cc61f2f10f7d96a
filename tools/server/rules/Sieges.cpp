#include "Sieges.h"

#include "../Guarded.h"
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

constexpr const char* SIEGE = "siege";
constexpr auto OF_ARMIES = 120s, OF_TRIBES = 300s, OF_PLAYERS = 30s;
constexpr int FORCE = 240;                               // men for each step of a city's size
constexpr int GUARDS = 1000000, GUARDS_STRENGTH = 1000;  // a capital's: no single player beats them

constexpr int STRENGTH = 36;  // by hand, so that a city falls to about as many men as without
constexpr int SPOILS = 400;   // silver for each step of a city's size
constexpr const char *BESIEGERS = "[攻城军|Besiegers]", *GARRISON = "[守军|Garrison]";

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

// He fights in another battle. An exercise takes only copies.
bool isElsewhere(Visitor& player, const Json& hero, const Json& siege) {
  const std::string id = player.id(), uuid = hero["heroUUID"];
  return ledBattle(player, [&](const Json& battle) {
           const Json& form = battle["form"];
           return battle["commanders"][id]["heroes"].contains(uuid) &&
                  !form.value("isExercise", false) && worldOf(form) == worldWith(mapOf(siege)) &&
                  form.value("of", Json()) != siege;
         }) != nullptr;
}

// Who is neither on his way nor in a battle elsewhere.
std::vector<Json*> heroesAt(Visitor& player, int city, Map map) {
  const WorldType world = worldWith(map);
  const Json siege = siegeOf(player.realm, city, map);
  std::vector<Json*> there;
  for (Json& hero : player.role()["heroes"]) {
    const Json& place = placeOf(hero, world);
    const bool isAway = place.value("cityID", 0) != city ||
                        (map != Map::Home && place.value("round", Json()) != siege["round"]) ||
                        (place.value("heroState", 0) & (SOLDIER_STATE_MOVE | SOLDIER_STATE_SLAVE));
    if (!isAway && !isElsewhere(player, hero, siege)) there.push_back(&hero);
  }
  return there;
}

// Whom his lord has led there fights. Who only rests there does so where the city can fall, unless
// he is in reserve; while his player is away he meets other players, but no army of the computer's.
bool takesPart(Visitor& player, Json& hero, const Json& record, Map map) {
  if (isFighting(hero, map)) return true;
  const bool isSafe = isCapital(record["cityID"], map) && sideOf(player, record, map) == DEFENDERS,
             isSpared = !player.isPlaying && hasArmy(record);
  return !isSafe && !isSpared && hero.value("isWaiting", 0) != 1;
}

std::vector<Json*> fightersAt(Visitor& player, int city, Map map) {
  std::vector<Json*> there = heroesAt(player, city, map);
  const Json& record = cityOf(player.realm, city, map);
  std::erase_if(there, [&](Json* hero) { return !takesPart(player, *hero, record, map); });
  return there;
}

// The one battle for this city, once somebody commands there himself.
Json* battleFor(Realm& realm, const Json& siege) {
  for (Json& battle : realm.state["battles"]["running"]) {
    if (battle["over"] == SIEGE && battle["form"]["of"] == siege) return &battle;
  }
  return nullptr;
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

// Whose heroes rest where they are attacked.
void alarm(Realm& realm, int city, Map map) {
  for (Visitor* player : std::vector(realm.players())) {
    if (player->isPlaying && sideOf(*player, cityOf(realm, city, map), map) == DEFENDERS &&
        !fightersAt(*player, city, map).empty())
      tellAttack(*player, city, map);
  }
}

// Whoever commanded there has his spoils already.
void report(Visitor& player, int city, Map map, bool isTaken, bool wasByHand) {
  const std::string where = map == Map::Home ? "" : map == Map::War ? "war " : "quest ";
  player.report(where + (isTaken ? "city taken" : "city held"),
                {{"cityID", city}, {"isPaid", wasByHand}});
}

// Who belongs there now stays. A third country's heroes meet the victor, as do those who came too
// late for a battle that was lost. All others go home. Returns whether he has attacked the city.
bool disperse(Visitor& player, const Json& before, Map map, bool isTaken, const Json& commanders) {
  const int city = before["cityID"];
  const Side side = sideOf(player, before, map);
  const bool hasWon = side == (isTaken ? ATTACKERS : DEFENDERS), wasByHand = !commanders.is_null();
  const Json none = Json::object(),
             own = wasByHand ? commanders.value(player.id().get<std::string>(), none) : none,
             led = own.value("heroes", none);
  std::vector<Json*> attackers;
  int men = -1;
  bool hasFought = false;
  for (Json* hero : heroesAt(player, city, map)) {
    const bool fought = led.contains((*hero)["heroUUID"].get<std::string>()) ||
                        takesPart(player, *hero, before, map);
    if (!fought && side == DEFENDERS && isCapital(city, map)) continue;  // he only rests there
    hasFought = hasFought || fought;
    const bool isLate = wasByHand && side == ATTACKERS && !isTaken &&
                        placeOf(*hero, worldWith(map)).value("hp", 0) > 0;
    if ((side == NEITHER || isLate) && isFighting(*hero, map)) {
      joinSiege(player, *hero, city, map);
      continue;
    }
    men = std::max(men, 0) + placeOf(*hero, worldWith(map)).value("hp", 0);
    if (!hasWon) player.setHero(*hero, {{"cityID", capitalOf(player, map)}}, worldWith(map));
    player.setHero(*hero, {{"battleType", 0}}, worldWith(map));
    rest(player, *hero, worldWith(map));
    if (side == ATTACKERS) attackers.push_back(hero);
  }
  const bool isNews = player.isPlaying ? side == DEFENDERS || !isTaken || map != Map::Home
                                       : side == ATTACKERS || isTaken || hasFought;
  if (men >= 0 && isNews)
    tellOutcome(player, {.city = city,
                         .victor = attackerOf(before),
                         .map = map,
                         .isTaken = isTaken,
                         .isHome = !hasWon,
                         .men = men});
  const bool hasDueled = side == ATTACKERS && own.value("hasDueled", false);
  if (attackers.empty() && !hasDueled) return false;
  if (isTaken) {
    writeDown(player, {.cities = 1}, attackers, worldWith(map));
    player.report("city captured");
  }
  report(player, city, map, isTaken, wasByHand);
  return true;
}

// Its commanders are those of its battle, if somebody has led it himself.
void conclude(Realm& realm, const Json& siege, bool isTaken, const Json& commanders = nullptr) {
  const Map map = mapOf(siege);
  const int city = siege["city"];
  Json& record = cityOf(realm, city, map);
  if (siege["round"] != roundOf(realm, map) || record["fighting"] != 1) return;
  realm.timers().stop(SIEGE, siege);
  const Json before = record;
  record.update({{"fighting", 0}, {"army", false}});
  if (isTaken) record["country"] = attackerOf(before);
  if (isTaken && map == Map::Home) liftStratagems(realm, city);
  tellCity(realm, city, map);
  bool isPlayers = false;
  everybody(realm, [&](Visitor& player) {
    isPlayers = disperse(player, before, map, isTaken, commanders) || isPlayers;
    if (isTaken) endTaken(player);
  });
  endCallsTo(realm, city, worldWith(map));  // unless the next siege has begun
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
  const Json& record = cityOf(player.realm, city, map);
  const int enemy =
      sideOf(player, record, map) == ATTACKERS ? record["country"].get<int>() : attackerOf(record);
  for (Json* hero : fightersAt(player, city, map)) {
    const int men = placeOf(*hero, world).value("hp", 0), fallen = std::clamp(enemies, 0, men);
    enemies -= fallen;
    player.setHero(*hero, {{"hp", men - fallen}}, world);
    writeDown(player, killsOf(enemy, map == Map::Home, fallen), {hero}, world);
    countOnDuty(player, *hero, fallen, world);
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
  if (battleFor(realm, siege)) return realm.timers().start(SIEGE, OF_PLAYERS, siege);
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

int typeOf(const Json& record, Map map) {
  if (map != Map::Home) return BATTLE_TYPE_CROSS;
  const bool isTribes = record["country"] == COUNTRY_MAN || attackerOf(record) == COUNTRY_MAN;
  return isTribes ? BATTLE_TYPE_TRIBE : BATTLE_TYPE_COUNTRY;
}

Json formOf(Realm& realm, const Json& siege) {
  const Map map = mapOf(siege);
  const int city = siege["city"];
  const Json& record = cityOf(realm, city, map);
  const int type = typeOf(record, map);
  Json form = groundOf(city, map);
  form.update({{"type", type},
               {"title", cityName(city, map)},
               {"cityInfo", {{"cityID", city}}},
               {"isCross", map != Map::Home},
               {"isOpen", true},
               {"isForCity", true},
               {"countries", {attackerOf(record), record["country"]}},
               {"lords", {BESIEGERS, GARRISON}},
               {"ends",
                {cityName(city, map) + "[已被攻陷。| has fallen.]",
                 cityName(city, map) + "[守住了。| holds out.]"}},
               {"spoils", realm.script.table("battles")["types"][std::to_string(type)]["spoils"]},
               {"strength", STRENGTH},
               {"level", 1},
               {"of", siege}});
  if (map == Map::Home) form.update({{"city", city}, {"endInfo", rageNews(realm)}});
  return form;
}

std::vector<Json*> ableAt(Visitor& player, int city, Map map) {
  std::vector<Json*> able = fightersAt(player, city, map);
  std::erase_if(able,
                [&](Json* hero) { return placeOf(*hero, worldWith(map)).value("hp", 0) < 1; });
  return able;
}

int levelOf(const std::vector<Json*>& heroes) {
  int level = 1;
  for (const Json* hero : heroes) level = std::max(level, (*hero)["level"].get<int>());
  return level;
}

void command(Field& field, Visitor& player, int city, Map map, const std::vector<Json*>& heroes) {
  const Side side = sideOf(player, cityOf(player.realm, city, map), map);
  int silver = SPOILS * sizeOf(city, map);
  if (side == ATTACKERS && map == Map::Home) silver += prizeFor(city);
  field.command(player, side,
                amounts({{CapitalType::TYPE_SILVER, silver},
                         {CapitalType::TYPE_CHARACTER_EXP, experienceAt(levelOf(heroes))}}));
}

// Everybody's heroes who stand there, each lord's first ones in front, and the computer's troops.
// Those are a match for the highest of them. Null when nobody attacks any more.
Json* muster(Realm& realm, const Json& siege) {
  const Map map = mapOf(siege);
  const int city = siege["city"];
  const Json& record = cityOf(realm, city, map);
  Json form = formOf(realm, siege);
  std::map<std::size_t, std::vector<std::pair<Json, Json>>> rows;
  bool isAttacked = hasArmy(record);
  everybody(realm, [&](Visitor& player) {
    const Side side = sideOf(player, record, map);
    if (side == NEITHER) return;
    const auto heroes = ableAt(player, city, map);
    isAttacked = isAttacked || (side == ATTACKERS && !heroes.empty());
    form["level"] = std::max(form["level"].get<int>(), levelOf(heroes));
    for (std::size_t row = 0; row < heroes.size(); ++row)
      rows[row].emplace_back(player.id(), (*heroes[row])["heroUUID"]);
  });
  if (!isAttacked) return nullptr;
  Json& battle = Field::open(realm, form, SIEGE);
  Field field(realm, battle);
  const int size = sizeOf(city, map), numbers[] = {hasArmy(record) ? 2 + size : 0, 2 * size};
  const auto lineUp = [&](Side side) {
    Json troops = Json::array();
    Json strong = form;
    if (side == DEFENDERS && isCapital(city, map)) strong["strength"] = GUARDS_STRENGTH;
    const Json& army = armyOf(realm, form["countries"][side], form);
    for (int i = 0; i < numbers[side]; ++i)
      troops.push_back(opponentOf(realm, army[static_cast<std::size_t>(i) % army.size()], strong));
    field.lineUp(side, troops, form["lords"][side]);
  };
  if (isCapital(city, map)) lineUp(DEFENDERS);  // its guards stand before everybody
  for (const auto& [row, heroes] : rows) {
    for (const auto& [role, id] : heroes) {
      somebody(realm, role, [&, &hero = id](Visitor& player) {
        guarded([&] {  // what is wrong with one player's is no reason for the others to wait
          command(field, player, city, map, ableAt(player, city, map));
          field.take(player, *player.hero("heroUUID", hero));
        });
      });
    }
  }
  lineUp(ATTACKERS);
  if (!isCapital(city, map)) lineUp(DEFENDERS);
  return &battle;
}

// He may have come while it was fought.
void joinBattle(Visitor& player, Json& battle, int city, Map map) {
  if (sideOf(player, cityOf(player.realm, city, map), map) == NEITHER) return;
  Field field(player.realm, battle);
  const auto heroes = ableAt(player, city, map);
  for (Json* hero : heroes) {
    if (field.isLed((*hero)["heroUUID"])) continue;
    command(field, player, city, map, heroes);
    field.reinforce(player, *hero);
  }
}

// Who only rests in his capital is led into its battle by the lord who opens it.
void leadOut(Visitor& player, int city, Map map) {
  for (Json* hero : heroesAt(player, city, map)) {
    const int men = placeOf(*hero, worldWith(map)).value("hp", 0);
    if (men > 0 && hero->value("isWaiting", 0) != 1)
      occupy(player, *hero, SOLDIER_STATE_BATTLE, worldWith(map));
  }
}

template <WorldType world>
std::string watch(Visitor& player, const Json& asked) {
  return watchSiege(player, asked["cityID"], mapOf(player.realm, world));
}

const Requests REQUESTS{{"CG_VIEW_WORLD_BATTLE", watch<WorldType::Home>},
                        {"CG_CROSS_VIEW_WORLD_BATTLE", watch<WorldType::Cross>}};
const RealmEnds ENDS{{SIEGE, end}};
const SharedEnds BATTLE_ENDS{
    {SIEGE, [](Realm& realm, int winner, const Json& battle) {
       conclude(realm, battle["form"]["of"], winner == ATTACKERS, battle["commanders"]);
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
  alarm(realm, city, map);
  if (country != COUNTRY_MAN) return;
  callAgainstTribes(realm, city);
  kingSays(realm, cityOf(realm, city)["country"],
           "[蛮族进犯|The tribes attack ]" + cityName(city) + "[，速往迎战！|. Drive them out!]");
}

void giveBack(Realm& realm, int country, int city) {
  Json& record = cityOf(realm, city);
  const Json siege = siegeOf(realm, city, Map::Home);
  if (battleFor(realm, siege)) return;
  if (record["country"] == country) {
    if (strengthAt(realm, record, Map::Home).heroes[ATTACKERS] == 0) conclude(realm, siege, false);
    return;
  }
  record.update({{"attacker", country}, {"army", true}, {"fighting", 1}});
  conclude(realm, siege, true);
}

// A third country's heroes send an army away, but wait for the end of what other players fight.
void joinSiege(Visitor& player, Json& hero, int city, Map map) {
  Realm& realm = player.realm;
  Json& record = cityOf(realm, city, map);
  const Json siege = siegeOf(realm, city, map);
  const WorldType world = worldWith(map);
  if (placeOf(hero, world).value("hp", 0) < 1) {  // he can only rest; his city may have fallen
    if (!isOwn(player, city, map))
      player.setHero(hero, {{"cityID", capitalOf(player, map)}}, world);
    return rest(player, hero, world);
  }
  occupy(player, hero, SOLDIER_STATE_BATTLE, world);
  const auto isTheirs = [&] {
    return battleFor(realm, siege) || strengthAt(realm, record, map).heroes[ATTACKERS] > 0;
  };
  const bool begins =
      record["fighting"] != 1 || (sideOf(player, record, map) == NEITHER && !isTheirs());
  if (begins) record.update({{"attacker", countryOf(player, map)}, {"army", false}});
  player.setHero(hero, {{"battleType", typeOf(record, map)}}, world);
  begin(realm, city, map, OF_PLAYERS);
  if (begins) alarm(realm, city, map);
  if (Json* battle = battleFor(realm, siege)) joinBattle(player, *battle, city, map);
}

std::string watchSiege(Visitor& player, int city, Map map) {
  Realm& realm = player.realm;
  if (city < 1 || city > cityCount(map) || cityOf(realm, city, map)["fighting"] != 1)
    return "[此城并无战事|Nobody fights there]";
  const Json siege = siegeOf(realm, city, map), &record = cityOf(realm, city, map);
  const auto side = sideOf(player, record, map);
  if (side == DEFENDERS && isCapital(city, map)) leadOut(player, city, map);
  const bool fights = side != NEITHER && !ableAt(player, city, map).empty();
  Json* battle = battleFor(realm, siege);
  if (battle) {
    joinBattle(player, *battle, city, map);
    Field(player, *battle).show(player);
  } else {
    const auto& known = strengthAt(realm, record, map).heroes;
    if (!fights && (!hasArmy(record) || known[ATTACKERS] + known[DEFENDERS] > 0))
      return "[此战无人亲自指挥|Nobody commands this battle himself]";
    battle = muster(realm, siege);
    if (!battle) return "[敌军已退|The enemy has withdrawn]";
    Field field(player, *battle);
    field.show(player);
    field.ask();
  }
  if (map != Map::Home || !fights) return {};
  bringTribe(player);
  if (std::exchange((*battle)["isCheered"][side], true) == true) return {};
  kingSays(realm, countryOf(player, map),
           (side == DEFENDERS ? "[死守|Hold ]" : "[拿下|Take ]") + cityName(city) + "[！|!]");
  return {};
}

void endSieges(Realm& realm) {
  const Json running = realm.state["battles"]["running"];
  for (const Json& each : running) {
    Json* battle =
        worldOf(each["form"]) == WorldType::Cross ? runningBattle(realm, each["id"]) : nullptr;
    if (battle) guarded([&] { Field(realm, *battle).playAll(); });
  }
  const Map map = mapOf(realm, WorldType::Cross);
  for (int city = 1; city <= cityCount(map); ++city) {
    guarded([&] {  // a third country may have waited for its turn
      while (cityOf(realm, city, map)["fighting"] == 1) end(realm, siegeOf(realm, city, map));
    });
  }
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
