// The maps between the servers, as a player finds them when he comes.
#include "CrossMap.h"

#include "CrossQuest.h"
#include "CrossWar.h"
#include "Heroes.h"
#include "Sieges.h"
#include "Tokens.h"
#include "game/constant/BattleType.h"

namespace {

constexpr const char* NO_CITY = "[没有这座城|No such city]";
constexpr int GUARDS_RENEWED = 300;  // seconds

constexpr const char* chapterOf(Map map) { return map == Map::War ? "war" : "quest"; }

template <Map map>
Json pageOf(Realm& realm, WorldType world) {
  return mapOf(realm, world) == map ? roundOf(realm, map) : Json();
}

void tellKills(Visitor& player, const std::string& = {}, const Json& = {}) {
  const Map map = mapOf(player.realm, WorldType::Cross);
  const Fame fame = fameIn(player, map);
  player.say(
      "GC_CROSS_KILL_TITLE",
      {{"killCount", meritsIn(player, map).kills}, {"title", fame.title}, {"rank", fame.rank}});
}

void hearOfBattle(Visitor& player, const std::string&, const Json& battle) {
  if (battle["type"] == BattleType::BATTLE_TYPE_CROSS) tellKills(player);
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
  tellKills(player);
  map == Map::War ? player.report("war entered") : player.report("quest entered");
  player.say("GC_HANGUP_STATE", {{"state", hangupState(player, WorldType::Cross)}, {"cross", 1}});
  return {};
}

std::string tellDetails(Visitor& player, const Json& asked) {
  const Map map = mapOf(player.realm, WorldType::Cross);
  const int city = asked["cityID"];
  if (city < 1 || city > cityCount(map)) return NO_CITY;
  const bool isShut = map == Map::War && isBarred(player.realm, city),
             isCapital = std::ranges::count(capitalsOf(map), city) > 0;
  Json told = troopsAt(player.realm, city, map);
  told.update(
      {{"cityID", city},
       {"description1", "[占领此城可为本国加分。|Whoever holds this city scores for his country.]"},
       {"description2",
        isShut ? "[{0}后云开雾散|The clouds lift in {0}]"
        : isCapital ? "[重兵把守，非大军不可破。|A strong garrison. Only a host can break it.]"
                    : ""},
       {"leftGuardRefreshTimeInSeconds",
        1 + (player.realm.clock.secondsToMidnight() - 1) % GUARDS_RENEWED}});
  player.say("GC_CROSS_WORLD_CITY_EXTRA_INFO", told);
  return {};
}

const Requests REQUESTS{{"CG_ENTER_CROSS_MAP", enter},
                        {"CG_REQUEST_CROSS_WORLD_CITY_EXTRA_INFO", tellDetails}};

const Chapters CHAPTERS{{chapterOf(Map::War), pageOf<Map::War>},
                        {chapterOf(Map::Quest), pageOf<Map::Quest>},
                        {"all wars", [](Realm& realm, WorldType world) {
                           return mapOf(realm, world) == Map::War ? Json(0) : Json();
                         }}};
const Deeds DEEDS{{"war city taken", tellKills},   {"war city held", tellKills},
                  {"quest city taken", tellKills}, {"quest city held", tellKills},
                  {"battle won", hearOfBattle},    {"battle lost", hearOfBattle}};

}  // namespace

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

Merits meritsIn(Visitor& player, Map map) {
  return meritsOf(player.role(), chapterOf(map), roundOf(player.realm, map));
}

int killsOf(const Json& rival) {
  const int level = rival["level"];
  return 400 * level;
}

Fame fameOf(const Realm& realm, int kills, const std::string& chapter, const Json& page) {
  constexpr int TITLES[] = {100, 1000, 10000, 30000, 60000}, BEFORE_FIRST = 100;
  if (kills == 0) return {};
  const auto earned =
      std::ranges::count_if(TITLES, [kills](int needed) { return kills >= needed; });
  const auto better =
      std::ranges::count_if(rivalsOf(realm),
                            [&](const Json& rival) { return killsOf(rival) > kills; }) +
      std::ranges::count_if(realm.accounts.all(), [&](const Json& account) {
        return account.contains("role") && meritsOf(account["role"], chapter, page).kills > kills;
      });
  return {.title = earned == 0 ? 0 : BEFORE_FIRST + static_cast<int>(earned),
          .rank = std::to_string(better + 1)};
}

Fame fameIn(Visitor& player, Map map) {
  return fameOf(player.realm, meritsIn(player, map).kills, chapterOf(map),
                roundOf(player.realm, map));
}

bool isRoundOn(Realm& realm) {
  return phaseOf(realm, WAR) == "round" || phaseOf(realm, QUEST) == "battle";
}

void endRound(Realm& realm) {
  endCalls(realm);
  for (Visitor* player : std::vector(realm.players())) {
    if (player->hasRole()) endHangup(*player, WorldType::Cross);
  }
}
