// Heroes on the roads of the maps, and before the walls of other countries' cities. Between the
// servers all goes as at home, with messages of its own.
#include <cmath>

#include "Battle.h"
#include "CrossMap.h"
#include "Fighters.h"
#include "Heroes.h"
#include "Merits.h"
#include "Rage.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "tools/world/Geography.h"

namespace {

using namespace BattleType;

constexpr auto SIEGE_LASTS = 30s;
constexpr double STRIDE = 50;  // map pixels a second
const std::string NO_HERO = "[没有这名武将|No such hero]";

// What lies on a road: its length, and a chest beside it.
struct Road {
  double seconds = 0;
  int chest = 0;
};
Road roadBetween(int a, int b, Map map) {
  const auto numberOf = map == Map::War ? geography::warNumberOf : geography::numberOf;
  const auto& all = geography::roads();
  for (std::size_t i = 0; i < all.size(); ++i) {
    const int from = numberOf(all[i].from), to = numberOf(all[i].to);
    if (std::minmax(from, to) != std::minmax(a, b)) continue;
    Road road{0, map == Map::Home ? geography::chestOf(i) : 0};
    for (std::size_t k = 1; k < all[i].way.size(); ++k) {
      const auto &p = all[i].way[k - 1], &q = all[i].way[k];
      road.seconds += std::hypot(q.x - p.x, q.y - p.y) / STRIDE;
    }
    return road;
  }
  return {};
}

// The fewest roads, through his own cities only.
std::vector<int> wayTo(Visitor& player, int from, int to, Map map) {
  std::map<int, int> before{{from, 0}};
  std::vector<int> reached{from};
  for (std::size_t i = 0; i < reached.size() && !before.contains(to); ++i) {
    if (reached[i] != from && !isOwn(player, reached[i], map)) continue;
    for (int next = 1; next <= cityCount(map); ++next) {
      if (before.contains(next) || !isJoined(reached[i], next, map)) continue;
      if (isCovered(player, next, map)) continue;
      before[next] = reached[i];
      reached.push_back(next);
    }
  }
  std::vector<int> way;
  if (!before.contains(to)) return way;
  for (int at = to; at != from; at = before[at]) way.insert(way.begin(), at);
  return way;
}

bool isOpenWay(Visitor& player, int from, const std::vector<int>& way, Map map) {
  for (std::size_t i = 0; i < way.size(); ++i) {
    const int before = i == 0 ? from : way[i - 1];
    if (!isJoined(before, way[i], map) || isCovered(player, way[i], map)) return false;
    if (i + 1 < way.size() && !isOwn(player, way[i], map)) return false;
  }
  return !way.empty();
}

// What both worlds call differently.
template <WorldType world>
constexpr bool isHome = world == WorldType::Home;
template <WorldType world>
constexpr const char* ARRIVAL = isHome<world> ? "arrival" : "cross arrival";
template <WorldType world>
constexpr const char* SIEGE = isHome<world> ? "siege" : "cross siege";

template <WorldType world>
std::string requestMove(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, world);
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  const Json& place = placeOf(*hero, world);
  const int state = place.value("heroState", SOLDIER_STATE_IDLE);
  if (state & (SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE))
    return "[他脱不开身|He can't leave now]";
  const int from = place.value("cityID", capitalOf(player, map)), target = asked["targetCityID"];
  auto way = asked["passByCities"].get<std::vector<int>>();
  if (!way.empty() && way.front() == from) way.erase(way.begin());
  if (way.empty() || way.back() != target) way = wayTo(player, from, target, map);
  if (!isOpenWay(player, from, way, map)) return "[无路可走|No way leads there]";
  player.timers().stop(ARRIVAL<world>, (*hero)["heroID"]);
  const int kept = state & ~(SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT);
  player.setHero(*hero, {{"heroState", kept | SOLDIER_STATE_MOVE}, {"way", way}}, world);
  return {};
}

// A march that was refused may still be asked to begin. A second refusal would end another one.
template <WorldType world>
std::string startMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return {};
  Json& place = placeOf(*hero, world);
  if (place.value("way", Json::array()).empty()) return {};
  const int from = place["cityID"], to = asked["targetCityID"];
  if (place["way"][0] != to) return {};
  const Road road = roadBetween(from, to, mapOf(player.realm, world));
  Json& opened = player.role()["chests"];
  const bool opens = road.chest > 0 && !opened.contains(std::to_string(road.chest));
  Json told = {{"heroID", asked["heroID"]}, {"startCityID", from}, {"targetCityID", to}};
  if (isHome<world>) told["chestWillOpen"] = opens ? road.chest : 0;
  player.say(isHome<world> ? "GC_START_MOVE" : "GC_CROSS_START_MOVE", told);
  if (opens) {
    opened[std::to_string(road.chest)] = true;
    player.gain(CapitalType::TYPE_SILVER, 400);
  }
  place["way"].erase(0);
  player.setHero(*hero, {{"cityID", to}}, world);
  if (place["way"].empty()) {
    const auto time = std::chrono::seconds(static_cast<int>(std::ceil(road.seconds)));
    player.timers().start(ARRIVAL<world>, time, asked["heroID"]);
  }
  return {};
}

template <WorldType world>
void rest(Visitor& player, Json& hero) {
  const int kept = placeOf(hero, world).value("heroState", 0) &
                   (SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF);
  player.setHero(hero, {{"heroState", kept | SOLDIER_STATE_IDLE}, {"way", Json::array()}}, world);
}

template <WorldType world>
void besiege(Visitor& player, Json& hero, int city) {
  const Map map = mapOf(player.realm, world);
  const int kept = placeOf(hero, world).value("heroState", 0) &
                   (SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF);
  player.setHero(hero, {{"heroState", kept | SOLDIER_STATE_BATTLE}, {"way", Json::array()}}, world);
  Json& record = cityOf(player.realm, city, map);
  record["fighting"] = 1;
  record["attacker"] = countryOf(player, map);
  tellCity(player.realm, city, map);
  player.timers().start(SIEGE<world>, SIEGE_LASTS, hero["heroID"]);
}

// Null when he isn't there, or what he does belongs to an earlier round.
template <WorldType world>
Json* heroIn(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroID", id);
  if (!hero || isHome<world>) return hero;
  const Json round = roundOf(player.realm, mapOf(player.realm, world));
  return placeOf(*hero, world).value("round", Json()) == round ? hero : nullptr;
}

template <WorldType world>
void arrive(Visitor& player, const Json& id) {
  Json* hero = heroIn<world>(player, id);
  if (!hero) return;
  const int city = placeOf(*hero, world)["cityID"];
  const bool isFriendly = isOwn(player, city, mapOf(player.realm, world));
  isFriendly ? rest<world>(player, *hero) : besiege<world>(player, *hero, city);
}

template <WorldType world>
bool comeTo(Visitor& player, const Json& id, int city) {
  Json* hero = heroIn<world>(player, id);
  constexpr int HELD = SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE;
  if (!hero || (placeOf(*hero, world).value("heroState", SOLDIER_STATE_IDLE) & HELD)) return false;
  player.timers().stop(ARRIVAL<world>, id);
  player.setHero(*hero, {{"cityID", city}}, world);
  arrive<world>(player, id);
  return true;
}

void decide(Visitor& player, int city, Map map, bool isTaken) {
  Json& record = cityOf(player.realm, city, map);
  record["fighting"] = 0;
  if (isTaken) record["country"] = countryOf(player, map);
  tellCity(player.realm, city, map);
}

void reportSiege(Visitor& player, int city, Map map, bool isTaken) {
  const std::string where = map == Map::Home ? "" : map == Map::War ? "war " : "quest ";
  player.report(where + (isTaken ? "city taken" : "city held"), {{"cityID", city}});
}

// More troops than the walls hold take the city; the others are thrown back to their own.
template <WorldType world>
void endSiege(Visitor& player, const Json& id) {
  const Map map = mapOf(player.realm, world);
  Json* hero = heroIn<world>(player, id);
  if (!hero) return;
  const Json& place = placeOf(*hero, world);
  if ((place["heroState"].get<int>() & SOLDIER_STATE_BATTLE) == 0) return;
  const int city = place["cityID"], left = place["hp"], walls = 120 * sizeOf(city, map),
            kills = std::min(left, walls);
  const bool isTaken = left > walls;
  writeDown(player, {.kills = kills, .cities = isTaken}, {hero}, world);
  decide(player, city, map, isTaken);
  Json changes = {{"hp", std::max(left - walls, 0)}};
  if (!isTaken) changes["cityID"] = capitalOf(player, map);
  player.setHero(*hero, changes, world);
  rest<world>(player, *hero);
  reportSiege(player, city, map, isTaken);
}

template <WorldType world>
std::string stopMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  Json& place = placeOf(*hero, world);
  player.say(isHome<world> ? "GC_STOP_MOVE" : "GC_CROSS_STOP_MOVE",
             {{"heroID", (*hero)["heroID"]}, {"currentCityID", place["cityID"]}});
  place["way"] = Json::array();
  arrive<world>(player, asked["heroID"]);
  return {};
}

// The player's heroes before that city, or in it.
std::vector<Json*> heroesAt(Visitor& player, int city, WorldType world) {
  std::vector<Json*> there;
  for (Json& hero : player.role()["heroes"]) {
    if (placeOf(hero, world).value("cityID", 0) == city) there.push_back(&hero);
  }
  return there;
}

// Whoever comes to see a siege commands it himself. All his heroes who can are there at once.
template <WorldType world>
std::string watchSiege(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, world);
  const int city = asked["cityID"], type = isHome<world> ? BATTLE_TYPE_COUNTRY : BATTLE_TYPE_CROSS;
  if (city < 1 || city > cityCount(map) || cityOf(player.realm, city, map)["fighting"] != 1)
    return "[此城并无战事|Nobody fights there]";
  const Json form = {{"type", type},
                     {"title", cityName(city, map)},
                     {"starts", true},
                     {"isCross", !isHome<world>},
                     {"endInfo", isHome<world> ? rageNews(player.realm) : Json()},
                     {"of", {{"city", city}, {"round", roundOf(player.realm, map)}}}};
  std::vector<Json*> besiegers;
  for (Json* hero : heroesAt(player, city, world)) {
    const Json& id = (*hero)["heroID"];
    if (player.timers().left(SIEGE<world>, id) == 0) continue;
    player.timers().stop(SIEGE<world>, id);
    rest<world>(player, *hero);
    besiegers.push_back(hero);
  }
  for (Json& hero : player.role()["heroes"]) {
    if (!canFight(hero, form)) continue;
    player.timers().stop(ARRIVAL<world>, hero["heroID"]);
    player.setHero(hero, {{"cityID", city}, {"way", Json::array()}}, world);
  }
  const std::string why = fight(player, form, SIEGE<world>);
  if (!why.empty()) {
    for (Json* hero : besiegers) besiege<world>(player, *hero, city);
  }
  return why;
}

constexpr WorldType HOME = WorldType::Home, CROSS = WorldType::Cross;
const Requests REQUESTS{{"CG_REQUEST_MOVE", requestMove<HOME>},
                        {"CG_START_MOVE", startMove<HOME>},
                        {"CG_STOP_MOVE", stopMove<HOME>},
                        {"CG_VIEW_WORLD_BATTLE", watchSiege<HOME>},
                        {"CG_CROSS_REQUEST_MOVE", requestMove<CROSS>},
                        {"CG_CROSS_START_MOVE", startMove<CROSS>},
                        {"CG_CROSS_STOP_MOVE", stopMove<CROSS>},
                        {"CG_CROSS_VIEW_WORLD_BATTLE", watchSiege<CROSS>}};

const RoleEnds ENDS{{ARRIVAL<HOME>, arrive<HOME>},
                    {SIEGE<HOME>, endSiege<HOME>},
                    {ARRIVAL<CROSS>, arrive<CROSS>},
                    {SIEGE<CROSS>, endSiege<CROSS>}};

// Whoever hasn't taken the city goes home.
template <WorldType world>
void endBattle(Visitor& player, bool isWon, const Json& of) {
  const Map map = mapOf(player.realm, world);
  if (of["round"] != roundOf(player.realm, map)) return;
  const int city = of["city"];
  decide(player, city, map, isWon);
  const std::vector<Json*> heroes = heroesAt(player, city, world);
  if (isWon) writeDown(player, {.cities = 1}, heroes, world);
  if (!isOwn(player, city, map)) {
    for (Json* hero : heroes) player.setHero(*hero, {{"cityID", capitalOf(player, map)}}, world);
  }
  reportSiege(player, city, map, isWon);
}

const BattleEnds BATTLE_ENDS{{SIEGE<HOME>, endBattle<HOME>}, {SIEGE<CROSS>, endBattle<CROSS>}};

}  // namespace

bool sendAtOnce(Visitor& player, const Json& heroID, int city, WorldType world) {
  return world == HOME ? comeTo<HOME>(player, heroID, city) : comeTo<CROSS>(player, heroID, city);
}
