// Heroes on the roads of the maps. Between the servers all goes as at home, with messages of its
// own.
#include <cmath>

#include "CrossMap.h"
#include "Heroes.h"
#include "Sieges.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "tools/world/Geography.h"

namespace {

using namespace BattleType;

constexpr double STRIDE = 50;  // map pixels a second
const std::string NO_HERO = "[没有这名武将|No such hero]",
                  NO_MEN = "[他已无兵力，请先补兵|He has no troops left: refill first]";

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

// Null when he isn't there, or what he does belongs to an earlier round.
template <WorldType world>
Json* heroIn(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroID", id);
  if (!hero || isHome<world>) return hero;
  const Json round = roundOf(player.realm, mapOf(player.realm, world));
  return placeOf(*hero, world).value("round", Json()) == round ? hero : nullptr;
}

bool lacksMen(Json& hero, WorldType world) { return placeOf(hero, world).value("hp", 0) < 1; }

template <WorldType world>
std::string requestMove(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, world);
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  if (!isHome<world> && !isRoundOn(player.realm)) return "[此轮已结束|This round is over]";
  if (!isHome<world>) placeHero(player, *hero, map);  // he may have come into service since
  const Json& place = placeOf(*hero, world);
  const int state = place.value("heroState", SOLDIER_STATE_IDLE);
  if (state & (SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE))
    return "[他脱不开身|He can't leave now]";
  const int from = place.value("cityID", capitalOf(player, map)), target = asked["targetCityID"];
  auto way = asked["passByCities"].get<std::vector<int>>();
  if (!way.empty() && way.front() == from) way.erase(way.begin());
  if (way.empty() || way.back() != target) way = wayTo(player, from, target, map);
  if (!isOpenWay(player, from, way, map)) return "[无路可走|No way leads there]";
  if (lacksMen(*hero, world) && !isOwn(player, target, map)) return NO_MEN;
  player.timers().stop(ARRIVAL<world>, (*hero)["heroID"]);
  const int kept = state & ~(SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT);
  player.setHero(*hero, {{"heroState", kept | SOLDIER_STATE_MOVE}, {"way", way}}, world);
  return {};
}

// A march that was refused may still be asked to begin. A second refusal would end another one.
template <WorldType world>
std::string startMove(Visitor& player, const Json& asked) {
  Json* hero = heroIn<world>(player, asked["heroID"]);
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
void arrive(Visitor& player, const Json& id) {
  Json* hero = heroIn<world>(player, id);
  if (!hero) return;
  Json& place = placeOf(*hero, world);
  if (place.value("heroState", 0) & SOLDIER_STATE_BATTLE)  // sent there on his way
    return player.timers().start(ARRIVAL<world>, 5s, id);
  place["way"] = Json::array();
  const Map map = mapOf(player.realm, world);
  const int city = place["cityID"];
  const bool isQuiet = isOwn(player, city, map) && cityOf(player.realm, city, map)["fighting"] != 1,
             isOver = !isHome<world> && !isRoundOn(player.realm);
  isQuiet || isOver ? rest(player, *hero, world) : joinSiege(player, *hero, city, map);
}

template <WorldType world>
bool comeTo(Visitor& player, const Json& id, int city) {
  Json* hero = heroIn<world>(player, id);
  constexpr int HELD = SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE;
  if (!hero || (placeOf(*hero, world).value("heroState", SOLDIER_STATE_IDLE) & HELD)) return false;
  if (lacksMen(*hero, world) && !isOwn(player, city, mapOf(player.realm, world))) return false;
  player.timers().stop(ARRIVAL<world>, id);
  player.setHero(*hero, {{"cityID", city}}, world);
  arrive<world>(player, id);
  return true;
}

template <WorldType world>
std::string stopMove(Visitor& player, const Json& asked) {
  Json* hero = heroIn<world>(player, asked["heroID"]);
  if (!hero) return NO_HERO;
  Json& place = placeOf(*hero, world);
  player.say(isHome<world> ? "GC_STOP_MOVE" : "GC_CROSS_STOP_MOVE",
             {{"heroID", (*hero)["heroID"]}, {"currentCityID", place["cityID"]}});
  place["way"] = Json::array();
  arrive<world>(player, asked["heroID"]);
  return {};
}

constexpr WorldType HOME = WorldType::Home, CROSS = WorldType::Cross;
const Requests REQUESTS{
    {"CG_REQUEST_MOVE", requestMove<HOME>},    {"CG_START_MOVE", startMove<HOME>},
    {"CG_STOP_MOVE", stopMove<HOME>},          {"CG_CROSS_REQUEST_MOVE", requestMove<CROSS>},
    {"CG_CROSS_START_MOVE", startMove<CROSS>}, {"CG_CROSS_STOP_MOVE", stopMove<CROSS>}};

const RoleEnds ENDS{{ARRIVAL<HOME>, arrive<HOME>}, {ARRIVAL<CROSS>, arrive<CROSS>}};

}  // namespace

bool sendAtOnce(Visitor& player, const Json& heroID, int city, WorldType world) {
  return world == HOME ? comeTo<HOME>(player, heroID, city) : comeTo<CROSS>(player, heroID, city);
}
