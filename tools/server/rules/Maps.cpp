// What the three maps have in common: cities on a chart, with their owners and roads.
#include <set>

#include "CrossMap.h"
#include "CrossQuest.h"
#include "Stratagems.h"
#include "tools/world/Geography.h"

namespace {

constexpr int FREE = 4, WAR_BLUE = 5, WAR_RED = 6, QUEST_FIRST = 7;
constexpr double WAR_MIDDLE = 1500;  // between both capitals, from the upper left

constexpr const char* nameOf(Map map) {
  return map == Map::Home ? "world" : map == Map::War ? "war" : "quest world";
}

const std::vector<std::size_t>& chartOf(Map map) {
  return map == Map::War ? geography::warCities() : geography::charted();
}

const geography::City& placeOf(int city, Map map) {
  return geography::cities()[chartOf(map)[city - 1]];
}

std::set<std::pair<int, int>> readRoads(Map map) {
  const auto numberOf = map == Map::War ? geography::warNumberOf : geography::numberOf;
  std::set<std::pair<int, int>> joined;
  for (const geography::Road& road : geography::roads()) {
    const int from = numberOf(road.from), to = numberOf(road.to);
    if (from > 0 && to > 0) joined.insert({from, to}), joined.insert({to, from});
  }
  return joined;
}

int firstOwnerOf(int city, Map map) {
  const geography::City& place = placeOf(city, map);
  if (map == Map::War) {
    const double away = place.x - geography::WAR_X + place.y - geography::WAR_Y;
    return place.size < 3 ? FREE : away < WAR_MIDDLE ? WAR_RED : WAR_BLUE;
  }
  const int country = static_cast<int>(place.country);
  const bool isFree = place.country == geography::Country::free;
  return map == Map::Quest ? QUEST_FIRST + country : isFree ? FREE : country + 1;
}

}  // namespace

Map mapOf(Realm& realm, WorldType world) {
  if (world == WorldType::Home) return Map::Home;
  return phaseOf(realm, QUEST) == "battle" ? Map::Quest : Map::War;
}

int cityCount(Map map) { return static_cast<int>(chartOf(map).size()); }
int sizeOf(int city, Map map) { return placeOf(city, map).size; }
std::string cityName(int city, Map map) {
  const geography::City& place = placeOf(city, map);
  return "[" + place.name + "|" + place.latin + "]";
}
bool isJoined(int a, int b, Map map) {
  static const auto land = readRoads(Map::Home), war = readRoads(Map::War);
  return (map == Map::War ? war : land).contains({a, b});
}

void beginRound(Realm& realm, Map map) {
  realm.state[nameOf(map)] = Json::object();
  Json& count = realm.state["rounds"][nameOf(map)];
  count = count.is_null() ? 1 : count.get<int>() + 1;
  startRivals(realm);
}

Json roundOf(Realm& realm, Map map) {
  return {static_cast<int>(map), realm.state["rounds"][nameOf(map)]};
}

Json& cityOf(Realm& realm, int city, Map map) {
  Json& record = realm.state[nameOf(map)][std::to_string(city)];
  if (record.is_null()) {
    const int owner = firstOwnerOf(city, map);
    record = {{"cityID", city},
              {"initCountry", owner},
              {"country", owner},
              {"fighting", 0},
              {"buffs", Json::array()}};
  }
  return record;
}

Json cityFor(Visitor& player, int city, Map map) {
  Json record = cityOf(player.realm, city, map);
  record["unlocked"] = map != Map::Home || !isCovered(player, city) ? 1 : 0;
  for (Json& buff : record["buffs"]) {
    const Json of = {{"city", city}, {"buff", buff["buffTmplId"]}};
    buff["leftTime"] = player.realm.timers().left(STRATAGEM, of);
  }
  return record;
}

void tellCity(Realm& realm, int city, Map map) {
  for (Visitor* player : realm.players()) {
    if (!player->isPlaying) continue;
    player->say(map == Map::Home ? "GC_WORLD_CITY_UPDATE" : "GC_CROSS_WORLD_CITY_UPDATE",
                {{"cityInfo", cityFor(*player, city, map)}});
  }
}

int countryOf(Visitor& player, Map map) {
  const int country = player.number(ROLEBASE_COUNTRY);
  return map == Map::Home ? country : map == Map::War ? WAR_RED : QUEST_FIRST + country - 1;
}

const std::vector<int>& capitalsOf(Map map) {
  static const std::vector<int> land{1, 2, 3}, war{1, 11};
  return map == Map::War ? war : land;
}

// In the war the players' server has the first one.
int capitalOf(Visitor& player, Map map) {
  return map == Map::War ? 1 : player.number(ROLEBASE_COUNTRY);
}

bool isOwn(Visitor& player, int city, Map map) {
  return cityOf(player.realm, city, map)["country"] == countryOf(player, map);
}
