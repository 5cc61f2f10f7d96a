// The maps between the servers, as a player finds them when he comes.
#include "Heroes.h"
#include "World.h"
#include "game/constant/BattleType.h"

namespace {

constexpr const char* NO_CITY = "[没有这座城|No such city]";

// On a map that he hasn't seen yet a hero begins in the capital, with all his troops.
void placeHero(Visitor& player, Json& hero, Map map) {
  Json& place = placeOf(hero, WorldType::Cross);
  if (place.value("map", -1) != static_cast<int>(map)) {
    place = {{"map", static_cast<int>(map)},
             {"cityID", capitalOf(player, map)},
             {"heroState", BattleType::SOLDIER_STATE_IDLE},
             {"hp", hero["hpMax"]}};
  }
  player.setHero(
      hero, {{"cityID", place["cityID"]}, {"heroState", place["heroState"]}, {"hp", place["hp"]}},
      WorldType::Cross);
}

std::string enter(Visitor& player, const Json&) {
  const Map map = mapOf(player.realm, WorldType::Cross);
  for (Json& hero : player.role()["heroes"]) placeHero(player, hero, map);
  Json cities = Json::array();
  for (int city = 1; city <= cityCount(map); ++city) {
    Json record = cityOf(player.realm, city, map);
    record["unlocked"] = 1;
    cities.push_back(record);
  }
  player.say("GC_CROSS_CITY_UPDATE", {{"cityInfos", cities},
                                      {"capitals", capitalsOf(map)},
                                      {"selfCountry", countryOf(player, map)}});
  player.report(map == Map::War ? "war entered" : "quest entered");
  player.say("GC_HANGUP_STATE", {{"state", 0}, {"cross", 1}});
  return {};
}

std::string tellDetails(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, WorldType::Cross);
  const int city = asked["cityID"];
  if (city < 1 || city > cityCount(map)) return NO_CITY;
  const Json& record = cityOf(player.realm, city, map);
  Json attackers = Json::array();
  if (record["fighting"] == 1) {
    attackers.push_back({{"country", record.value("attacker", countryOf(player, map))},
                         {"heros", 2 + sizeOf(city, map)}});
  }
  const bool isShut = map == Map::War && isBarred(player.realm, city);
  player.say(
      "GC_CROSS_WORLD_CITY_EXTRA_INFO",
      {{"cityID", city},
       {"attackers", attackers},
       {"defencers", {{{"country", record["country"]}, {"heros", 2 * sizeOf(city, map)}}}},
       {"description1", "[占领此城可为本国加分。|Whoever holds this city scores for his country.]"},
       {"description2", isShut ? "[{0}后云开雾散|The clouds lift in {0}]" : ""},
       {"leftGuardRefreshTimeInSeconds", 300}});
  return {};
}

const Requests REQUESTS{{"CG_ENTER_CROSS_MAP", enter},
                        {"CG_REQUEST_CROSS_WORLD_CITY_EXTRA_INFO", tellDetails}};

}  // namespace
