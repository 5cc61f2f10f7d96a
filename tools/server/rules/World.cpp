#include "World.h"

#include "Battle.h"
#include "Country.h"
#include "Days.h"
#include "Effects.h"
#include "Fighters.h"
#include "Goods.h"
#include "Levels.h"
#include "Merits.h"
#include "Rage.h"
#include "Sieges.h"
#include "Stratagems.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "tools/world/Geography.h"

namespace {

constexpr const char* SUPPLIES = "supplies";
constexpr int OUTPUT = 300;  // an hour for each step of a city's size
constexpr int MOST_SUPPLIES = 24;

int progress(Visitor& player, int region) {
  return player.role()["fogs"].value(std::to_string(region), 0);
}

// What battles for that region bring.
int dropOf(int region) { return region % 2 ? CapitalType::TYPE_SILVER : CapitalType::TYPE_FOOD; }

Json fogs(Visitor& player) {
  Json list = Json::array();
  int id = 0;
  for (const geography::Region& region : geography::regions()) {
    const int done = progress(player, ++id);
    list.push_back({{"fogID", id},
                    {"fogCityID", region.city},
                    {"unlocked", done >= 100 ? 1 : 0},
                    {"dropType", dropOf(id)},
                    {"percentage", done},
                    {"raidTemplateID", id}});
  }
  return list;
}

Json chests(Visitor& player) {
  Json list = Json::array();
  const auto count = geography::roads().size();
  for (std::size_t road = 0; road < count; ++road) {
    const int chest = geography::chestOf(road);
    if (chest && !player.role()["chests"].contains(std::to_string(chest)))
      list.push_back({{"chestID", chest}, {"visible", 1}});
  }
  return list;
}

Json marches(Visitor& player) {
  Json list = Json::array();
  for (const Json& hero : player.role()["heroes"]) {
    if (!hero.contains("way") || hero["way"].empty()) continue;
    Json way = hero["way"];
    way.insert(way.begin(), hero["cityID"]);
    list.push_back({{"heroID", hero["heroID"]}, {"pathes", way}});
  }
  return list;
}

int outputOf(Realm& realm, int city) {
  const int more = percentsOf(realm, stratagemsOn(realm, city, true))["output"];
  return sizeOf(city) * OUTPUT * (100 + more) / 100;
}

struct Holdings {
  int cities = 0, output = 0;
};
Holdings holdings(Visitor& player) {
  Holdings all;
  for (int city = 1; city <= cityCount(); ++city) {
    if (isOwn(player, city)) ++all.cities, all.output += outputOf(player.realm, city);
  }
  return all;
}

// The cities to which a hero marches from this one, the nearest first. All marches go through his
// country's own cities.
std::vector<int> reachedFrom(Visitor& player, int start) {
  std::vector<int> reached{start};
  for (std::size_t i = 0; i < reached.size(); ++i) {
    const int city = reached[i];
    if (i > 0 && !isOwn(player, city)) continue;
    for (int next = 1; next <= cityCount(); ++next) {
      if (isJoined(city, next) && !isCovered(player, next) &&
          std::ranges::count(reached, next) == 0)
        reached.push_back(next);
    }
  }
  return reached;
}

// No country loses its capital.
bool canFallTo(Visitor& player, int city) {
  return !isOwn(player, city) && std::ranges::count(capitalsOf(Map::Home), city) == 0;
}

// Once his country has taken the city that its supplies name, they bring steel until midnight. It
// is the smallest to which a way leads.
void setGoal(Visitor& player, Json& supplies) {
  const int goal = supplies.value("goal", 0), today = player.realm.clock.day();
  if (goal > 0 && isOwn(player, goal)) supplies["steelDay"] = today;
  std::vector<int> goals = reachedFrom(player, capitalOf(player, Map::Home));
  std::erase_if(goals, [&](int city) { return !canFallTo(player, city); });
  if (std::ranges::count(goals, goal) == 0)
    supplies["goal"] =
        goals.empty() ? 0 : std::ranges::min(goals, {}, [](int city) { return sizeOf(city); });
  const int next = supplies["goal"];
  supplies["cityName"] = next == 0 ? "" : cityName(next);
}

// Another one comes while there is room for it. All bring their part of what the cities yield.
Json& suppliesOf(Visitor& player) {
  Json& supplies = player.role()["provision"];
  if (supplies["leftProvisions"] < MOST_SUPPLIES && player.timers().left(SUPPLIES) == 0)
    player.timers().start(SUPPLIES, 30min);
  setGoal(player, supplies);
  const int output = holdings(player).output;
  Json brings =
      amounts({{CapitalType::TYPE_SILVER, output / 10}, {CapitalType::TYPE_FOOD, output / 15}});
  if (supplies.value("steelDay", 0) == player.realm.clock.day())
    brings.update(amounts({{CapitalType::TYPE_STEEL, output / 100}}));
  supplies.update({{"leftGetBonusTime", player.timers().left(SUPPLIES)},
                   {"output", output},
                   {"bonuses", rewardsOf(player.realm, brings)}});
  return supplies;
}

std::string enter(Visitor& player, const Json&) {
  Json cities = Json::array();
  for (int city = 1; city <= cityCount(); ++city) cities.push_back(cityFor(player, city));
  player.say("GC_WORLD_CITY_INFO_UPDATE",
             {{"cityInfos", cities},
              {"fogInfos", fogs(player)},
              {"chests", chests(player)},
              {"totalOutput", holdings(player).output},
              {"militarySupply", player.role()["provision"]["leftProvisions"]},
              {"maxMilitarySupply", MOST_SUPPLIES},
              {"totalKilled", meritsOf(player.role()).kills},
              {"capitals", capitalsOf(Map::Home)}});
  player.say("GC_WORLD_MOVING_HERO_LIST", {{"heroMoveInfos", marches(player)}});
  tellEvents(player);
  player.say("GC_HANGUP_STATE", {{"state", hangupState(player)}});
  return {};
}

std::string tellSummary(Visitor& player, const Json&) {
  const Holdings all = holdings(player);
  const Json& supplies = suppliesOf(player);
  player.say("GC_WORLD_CITY_INFO", {{"provisionTimes", supplies["leftProvisions"]},
                                    {"leftGetBonusTime", supplies["leftGetBonusTime"]},
                                    {"totalOutput", all.output},
                                    {"cityNumber", all.cities},
                                    {"militarySupply", supplies["leftProvisions"]},
                                    {"totalKilled", meritsOf(player.role()).kills}});
  return {};
}

std::string tellDetails(Visitor& player, const Json& asked) {
  const int city = asked["cityID"];
  if (city < 1 || city > cityCount()) return "[没有这座城|No such city]";
  Json told = troopsAt(player.realm, city, Map::Home);
  told.update({{"cityID", city}, {"output", outputOf(player.realm, city)}});
  player.say("GC_WORLD_CITY_EXTRA_INFO", told);
  return {};
}

// A capital's guards are renewed each quarter of an hour.
std::string tellGuards(Visitor& player, const Json& asked) {
  constexpr int RENEWED = 900;
  const int city = asked["cityID"];
  if (city < 1 || city > cityCount()) return "[没有这座城|No such city]";
  const int country = cityOf(player.realm, city)["country"];
  player.say("GC_GUARDS_REFRESH_TIME",
             {{"countryLevel", countryIn(player.realm, country)["level"]},
              {"timeLeft", 1 + (player.realm.clock.secondsToMidnight() - 1) % RENEWED}});
  return {};
}

std::string fightFog(Visitor& player, const Json& asked) {
  const int id = asked["fogID"];
  const auto& regions = geography::regions();
  if (id < 1 || id > static_cast<int>(regions.size()) || progress(player, id) >= 100)
    return "[迷雾已散|That fog has lifted]";
  const Json& tribe =
      armyOf(player.realm, BattleType::COUNTRY_MAN, {{"city", regions[id - 1U].city}});
  return fight(player,
               {{"type", BattleType::BATTLE_TYPE_FOG},
                {"enemies", {tribe[1], tribe[0]}},  // its chief comes last
                {"level", 2 + id},
                {"brings", amounts({{dropOf(id), 700},
                                    {CapitalType::TYPE_CHARACTER_EXP, experienceAt(2 + id)}})},
                {"endInfo", rageNews(player.realm)},
                {"of", id}},
               "fog");
}

void beatDown(Visitor& player, int id, int part) {
  const int done = std::min(progress(player, id) + part, 100);
  player.role()["fogs"][std::to_string(id)] = done;
  player.say("GC_WORLD_FOG_UPDATE",
             {{"fogID", id}, {"unlocked", done == 100 ? 1 : 0}, {"percentage", done}});
}

const BattleEnds BATTLE_ENDS{{"fog", [](Visitor& player, bool isWon, const Json& id) {
                                if (isWon) beatDown(player, id, 34);
                              }}};

std::string takeSupplies(Visitor& player, const Json&) {
  Json& supplies = suppliesOf(player);
  const int left = supplies["leftProvisions"];
  if (left < 1) return "[军资已领完|No supplies left]";
  supplies["leftProvisions"] = left - 1;
  player.gain(supplies["bonuses"]);
  return {};
}

std::string tellSupplies(Visitor& player, const Json&) {
  Json supplies = suppliesOf(player);
  supplies["section"] = player.realm.clock.timeOfDay() / 3600;  // the hour
  supplies["situation"] = situation(player.realm);
  player.say("GC_PROVISION_INFO", {{"provision", supplies}});
  return {};
}

const RoleEnds ENDS{{SUPPLIES, [](Visitor& player, const Json&) {
                       Json& left = player.role()["provision"]["leftProvisions"];
                       left = left.get<int>() + 1;
                       suppliesOf(player);
                     }}};

const Requests REQUESTS{{"CG_ENTER_WORLD", enter},
                        {"CG_WORLD_CITY_INFO", tellSummary},
                        {"CG_REQUEST_WORLD_CITY_EXTRA_INFO", tellDetails},
                        {"CG_GUARDS_REFRESH_TIME", tellGuards},
                        {"CG_REQUEST_FOG_BATTLE_INFO", fightFog},
                        {"CG_REQUEST_PROVISION", tellSupplies},
                        {"CG_GET_PROVISION_BONUS", [](Visitor& player, const Json& asked) {
                           const std::string why = takeSupplies(player, asked);
                           return why.empty() ? tellSupplies(player, asked) : why;
                         }}};
const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_PROVISION"};

// For scripts, which want the world to change at their word.
const Deeds SHOWS{{"show city-falls",
                   [](Visitor& player, const std::string&, const Json&) {
                     constexpr int XUCHANG = 4;
                     Json& city = cityOf(player.realm, XUCHANG);
                     city["country"] = city["country"] == 3 ? 1 : 3;
                     city["fighting"] = 0;
                     tellCity(player.realm, XUCHANG);
                   }},
                  {"show city-burns",
                   [](Visitor& player, const std::string&, const Json&) {
                     constexpr int XUCHANG = 4;
                     const int holder = cityOf(player.realm, XUCHANG)["country"];
                     sendArmy(player.realm, holder == 3 ? 1 : 3, XUCHANG, Map::Home);
                   }},
                  {"show tribes-attack",
                   [](Visitor& player, const std::string&, const Json&) {
                     int city = capitalsOf(Map::Home).back();
                     do ++city;
                     while (!isOwn(player, city));
                     sendArmy(player.realm, BattleType::COUNTRY_MAN, city, Map::Home);
                   }},
                  {"show fog-clears", [](Visitor& player, const std::string&, const Json&) {
                     constexpr int YUNNAN = 4;
                     beatDown(player, YUNNAN, 100);
                   }}};

}  // namespace

int nearestForeign(Visitor& player) {
  const Json& heroes = player.role()["heroes"];
  const int start =
      heroes.empty() ? capitalOf(player, Map::Home) : heroes[0]["cityID"].get<int>();
  for (const int city : reachedFrom(player, start))
    if (canFallTo(player, city) && cityOf(player.realm, city)["country"] <= COUNTRIES) return city;
  return 0;
}

std::string situation(Realm& realm) {
  std::string all;
  for (int city = 1; city <= cityCount(); ++city) {
    all += std::to_string(cityOf(realm, city)["country"].get<int>());
  }
  return all;
}

bool isCovered(Visitor& player, int city, Map map) {
  if (map == Map::Quest) return false;
  if (map == Map::War) return isBarred(player.realm, city);
  int id = 0;
  for (const geography::Region& region : geography::regions()) {
    if (progress(player, ++id) >= 100) continue;
    if (region.city == city || std::ranges::count(region.others, city) > 0) return true;
  }
  return false;
}
