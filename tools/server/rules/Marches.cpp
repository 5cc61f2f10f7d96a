// Heroes on the roads of the map, and before the walls of other countries' cities.
#include <cmath>

#include "Battle.h"
#include "World.h"
#include "art/places/chart.h"
#include "game/constant/BattleType.h"

namespace {

using namespace BattleType;

constexpr auto SIEGE = 30s;
constexpr double STRIDE = 50;  // map pixels a second
const std::string NO_HERO = "[没有这名武将|No such hero]";

// What lies on a road: its length, and a chest beside it.
struct Road {
  double seconds = 0;
  int chest = 0;
};
Road roadBetween(int a, int b) {
  const auto all = places::roads();
  for (std::size_t i = 0; i < all.size(); ++i) {
    const int from = places::numberOf(all[i].from), to = places::numberOf(all[i].to);
    if (std::minmax(from, to) != std::minmax(a, b)) continue;
    Road road{0, places::chestOf(i)};
    for (std::size_t k = 1; k < all[i].way.size(); ++k) {
      const auto &p = all[i].way[k - 1], &q = all[i].way[k];
      road.seconds += std::hypot(q.x - p.x, q.y - p.y) / STRIDE;
    }
    return road;
  }
  return {};
}

// The fewest roads, through his own cities only.
std::vector<int> wayTo(Visitor& player, int from, int to) {
  std::map<int, int> before{{from, 0}};
  std::vector<int> reached{from};
  for (std::size_t i = 0; i < reached.size() && !before.contains(to); ++i) {
    if (reached[i] != from && !isOwn(player, reached[i])) continue;
    for (int next = 1; next <= cityCount(); ++next) {
      if (before.contains(next) || !isJoined(reached[i], next) || isCovered(player, next)) continue;
      before[next] = reached[i];
      reached.push_back(next);
    }
  }
  std::vector<int> way;
  if (!before.contains(to)) return way;
  for (int at = to; at != from; at = before[at]) way.insert(way.begin(), at);
  return way;
}

bool isOpenWay(Visitor& player, int from, const std::vector<int>& way) {
  for (std::size_t i = 0; i < way.size(); ++i) {
    const int before = i == 0 ? from : way[i - 1];
    if (!isJoined(before, way[i]) || isCovered(player, way[i])) return false;
    if (i + 1 < way.size() && !isOwn(player, way[i])) return false;
  }
  return !way.empty();
}

std::string requestMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  const int state = hero->value("heroState", SOLDIER_STATE_IDLE);
  if (state & (SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE))
    return "[他脱不开身|He can't leave now]";
  const int from = (*hero)["cityID"], target = asked["targetCityID"];
  auto way = asked["passByCities"].get<std::vector<int>>();
  if (!way.empty() && way.front() == from) way.erase(way.begin());
  if (way.empty() || way.back() != target) way = wayTo(player, from, target);
  if (!isOpenWay(player, from, way)) return "[无路可走|No way leads there]";
  player.timers().stop("arrival", (*hero)["heroID"]);
  const int kept = state & ~(SOLDIER_STATE_IDLE | SOLDIER_STATE_RECRUIT);
  player.setHero(*hero, {{"heroState", kept | SOLDIER_STATE_MOVE}, {"way", way}});
  return {};
}

// A march that was refused may still be asked to begin. A second refusal would end another one.
std::string startMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero || !hero->contains("way") || (*hero)["way"].empty()) return {};
  const int from = (*hero)["cityID"], to = asked["targetCityID"];
  if ((*hero)["way"][0] != to) return {};
  const Road road = roadBetween(from, to);
  Json& opened = player.role()["chests"];
  const bool opens = road.chest > 0 && !opened.contains(std::to_string(road.chest));
  player.say("GC_START_MOVE", {{"heroID", asked["heroID"]},
                               {"startCityID", from},
                               {"targetCityID", to},
                               {"chestWillOpen", opens ? road.chest : 0}});
  if (opens) {
    opened[std::to_string(road.chest)] = true;
    player.gain(3, 400);
  }
  (*hero)["way"].erase(0);
  player.setHero(*hero, {{"cityID", to}});
  if ((*hero)["way"].empty()) {
    const auto time = std::chrono::seconds(static_cast<int>(std::ceil(road.seconds)));
    player.timers().start("arrival", time, asked["heroID"]);
  }
  return {};
}

void rest(Visitor& player, Json& hero) {
  const int kept = hero.value("heroState", 0) & (SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF);
  player.setHero(hero, {{"heroState", kept | SOLDIER_STATE_IDLE}, {"way", Json::array()}});
}

void arrive(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroID", id);
  if (!hero) return;
  const int city = (*hero)["cityID"];
  isOwn(player, city) ? rest(player, *hero) : besiege(player, *hero, city);
}

// More troops than the walls hold take the city; the others are thrown back to their own.
void endSiege(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroID", id);
  if (!hero) return;
  const int city = (*hero)["cityID"], left = (*hero)["hp"], walls = 120 * sizeOf(city);
  Json& record = cityOf(player.realm, city);
  record["fighting"] = 0;
  const bool isTaken = left > walls;
  player.role()["killed"] = player.role().value("killed", 0) + std::min(left, walls);
  if (isTaken) record["country"] = player.number(COUNTRY);
  tellCity(player.realm, city);
  Json changes = {{"hp", std::max(left - walls, 0)}};
  if (!isTaken) changes["cityID"] = player.number(COUNTRY);  // the capital
  player.setHero(*hero, changes);
  rest(player, *hero);
  player.report(isTaken ? "city taken" : "city held", {{"cityID", city}});
}

std::string stopMove(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  player.say("GC_STOP_MOVE", {{"heroID", (*hero)["heroID"]}, {"currentCityID", (*hero)["cityID"]}});
  (*hero)["way"] = Json::array();
  arrive(player, asked["heroID"]);
  return {};
}

// Whoever comes to see a siege commands it himself, with all heroes who can join.
std::string watchSiege(Visitor& player, const Json& asked) {
  const int city = asked["cityID"];
  if (city < 1 || city > cityCount() || cityOf(player.realm, city)["fighting"] != 1)
    return "[此城并无战事|Nobody fights there]";
  return fight(player, {{"type", BATTLE_TYPE_COUNTRY}, {"starts", true}, {"of", city}}, "siege");
}

const Requests REQUESTS{{"CG_REQUEST_MOVE", requestMove},
                        {"CG_START_MOVE", startMove},
                        {"CG_STOP_MOVE", stopMove},
                        {"CG_VIEW_WORLD_BATTLE", watchSiege}};

const RoleEnds ENDS{{"arrival", arrive}, {"siege", endSiege}};

const BattleEnds BATTLE_ENDS{{"siege", [](Visitor& player, bool isWon, const Json& city) {
                                Json& record = cityOf(player.realm, city);
                                record["fighting"] = 0;
                                if (isWon) record["country"] = player.number(COUNTRY);
                                tellCity(player.realm, city);
                              }}};

}  // namespace

void besiege(Visitor& player, Json& hero, int city) {
  const int kept = hero.value("heroState", 0) & (SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF);
  player.setHero(hero, {{"heroState", kept | SOLDIER_STATE_BATTLE}, {"way", Json::array()}});
  Json& record = cityOf(player.realm, city);
  record["fighting"] = 1;
  record["attacker"] = player.number(COUNTRY);
  tellCity(player.realm, city);
  player.timers().start("siege", SIEGE, hero["heroID"]);
}
