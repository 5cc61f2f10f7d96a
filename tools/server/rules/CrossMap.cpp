// The maps between the servers, as a player finds them when he comes.
#include "CrossMap.h"

#include "Heroes.h"
#include "Tokens.h"
#include "game/constant/BattleType.h"

namespace {

constexpr const char* NO_CITY = "[没有这座城|No such city]";

// In each new round a hero begins in the capital, with all his troops.
void placeHero(Visitor& player, Json& hero, Map map) {
  Json& place = placeOf(hero, WorldType::Cross);
  const Json round = roundOf(player.realm, map);
  if (place.value("round", Json()) != round) {
    place = {{"round", round},
             {"cityID", capitalOf(player, map)},
             {"heroState", BattleType::SOLDIER_STATE_IDLE},
             {"hp", hero["hpMax"]}};
  }
  player.setHero(
      hero, {{"cityID", place["cityID"]}, {"heroState", place["heroState"]}, {"hp", place["hp"]}},
      WorldType::Cross);
}

// Begins anew with each round.
Json& deedsIn(Visitor& player, Map map) {
  const Json round = roundOf(player.realm, map);
  Json& deeds = player.role()["abroad"][map == Map::War ? "war" : "quest"];
  if (deeds.is_null() || deeds["round"] != round) deeds = {{"round", round}, {"kills", 0}};
  return deeds;
}

void tellKills(Visitor& player, Map map) {
  const Fame fame = fameOf(killsIn(player, map));
  player.say("GC_CROSS_KILL_TITLE",
             {{"killCount", killsIn(player, map)}, {"title", fame.title}, {"rank", fame.rank}});
}

void countKills(Visitor& player, int kills) {
  const Map map = mapOf(player.realm, WorldType::Cross);
  Json& all = deedsIn(player, map)["kills"];
  all = all.get<int>() + kills;
  tellKills(player, map);
}

void hearOfSiege(Visitor& player, const std::string&, const Json& siege) {
  countKills(player, siege["kills"]);
}

void hearOfBattle(Visitor& player, const std::string&, const Json& battle) {
  if (battle["type"] == BattleType::BATTLE_TYPE_CROSS) countKills(player, battle["kills"]);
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
  tellKills(player, map);
  player.report(map == Map::War ? "war entered" : "quest entered");
  player.say("GC_HANGUP_STATE", {{"state", hangupState(player, WorldType::Cross)}, {"cross", 1}});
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
  const bool isShut = map == Map::War && isBarred(player.realm, city),
             isCapital = std::ranges::count(capitalsOf(map), city) > 0;
  player.say(
      "GC_CROSS_WORLD_CITY_EXTRA_INFO",
      {{"cityID", city},
       {"attackers", attackers},
       {"defencers", {{{"country", record["country"]}, {"heros", 2 * sizeOf(city, map)}}}},
       {"description1", "[占领此城可为本国加分。|Whoever holds this city scores for his country.]"},
       {"description2",
        isShut ? "[{0}后云开雾散|The clouds lift in {0}]"
        : isCapital ? "[重兵把守，非大军不可破。|A strong garrison. Only a host can break it.]"
                    : ""},
       {"leftGuardRefreshTimeInSeconds", 300}});
  return {};
}

const Requests REQUESTS{{"CG_ENTER_CROSS_MAP", enter},
                        {"CG_REQUEST_CROSS_WORLD_CITY_EXTRA_INFO", tellDetails}};

const Deeds DEEDS{
    {"siege abroad", hearOfSiege}, {"battle won", hearOfBattle}, {"battle lost", hearOfBattle}};

}  // namespace

int killsIn(Visitor& player, Map map) { return deedsIn(player, map)["kills"]; }

Fame fameOf(int kills) {
  constexpr int NO_TITLE = 0, FIRST_TITLE = 101, BEST = 4;
  return {.title = kills < 100 ? NO_TITLE : FIRST_TITLE + std::min(kills / 500, BEST),
          .rank = kills == 0 ? "" : std::to_string(std::max(1, 40 - kills / 50))};
}

void endRound(Realm& realm) {
  endCalls(realm);
  for (Visitor* player : std::vector(realm.players())) {
    if (player->hasRole()) endHangup(*player, WorldType::Cross);
  }
}
