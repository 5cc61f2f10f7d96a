#include "CrossQuest.h"

#include "CrossMap.h"
#include "Everybody.h"
#include "Goods.h"
#include "Heroes.h"
#include "Letters.h"
#include "Sieges.h"
#include "Tokens.h"
#include "Turns.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr auto LAST_WORDS = 30s;  // once all cities are decided
constexpr int FIRST_CAMP = BattleType::COUNTRY_HEBEI, TURBANS = BattleType::COUNTRY_HUANGJIN;
constexpr int VICTORY = 10;  // what one adds to a score

const Json& quest(const Realm& realm) { return realm.script.table("crossquest"); }
const Json& questCities(const Realm& realm) { return quest(realm)["info"]["questCityIds"]; }
Json& winners(Realm& realm) { return contestOf(realm, QUEST)["winners"]; }  // camps by cities
bool isDecided(Realm& realm, const Json& city) { return winners(realm).contains(city.dump()); }

// What a player has claimed of this quest.
Json& claimsOf(Visitor& player) {
  Json& own = player.role()["crossquest"];
  const Json round = roundOf(player.realm, Map::Quest);
  if (own.is_null() || own.value("round", Json()) != round)
    own = {{"round", round}, {"claimed", Json::object()}};
  return own["claimed"];
}

Json news(Realm& realm) {
  Json told = quest(realm)["info"];
  told["questCityStatus"] = Json::array();
  for (const Json& city : questCities(realm))
    told["questCityStatus"].push_back(isDecided(realm, city) ? 1 : 0);
  if (isDecided(realm, questCities(realm)[0]))
    told["questName"] = quest(realm)["cities"][1]["body"]["questDesc"];
  told["leftTime"] = secondsLeftOf(realm, QUEST);
  return told;
}

// Rebels hold its cities, and each country is called to the first one.
void beginBattle(Realm& realm) {
  beginRound(realm, Map::Quest);
  winners(realm) = Json::object();
  for (const int city : questCities(realm))
    cityOf(realm, city, Map::Quest).update({{"country", TURBANS}, {"initCountry", TURBANS}});
  const int first = questCities(realm)[0];
  for (int country = 1; country <= COUNTRIES; ++country)
    callCountryTo(realm, country, first, cityName(first, Map::Quest));
}

// Each city counts for the countries' board.
void win(Realm& realm, const Json& city, int camp) {
  winners(realm)[city.dump()] = camp;
  Json& won = contestOf(realm, QUEST)["won"][std::to_string(camp)];
  won = won.is_null() ? 1 : won.get<int>() + 1;
}

// Nobody says that he leaves the map, but his home asks for its quests, and other places for what
// is there.
void follow(Visitor& player, const std::string& request, const Json&) {
  constexpr const char* ELSEWHERE[] = {"CG_REQUEST_QUEST_LIST", "CG_ENTER_WORLD",
                                       "CG_REQUEST_RAID_CHAPTER_INFO"};
  if (request == "quest entered") player.told["quest map"] = true;
  if (std::ranges::count(ELSEWHERE, request) > 0) player.told.erase("quest map");
}

// On its map, or in a battle that he entered from there.
bool isThere(Visitor& player) { return player.told.contains("quest map"); }

// What nobody has taken falls to some other camp.
void endBattle(Realm& realm) {
  for (const Json& city : questCities(realm)) {
    if (!isDecided(realm, city)) win(realm, city, FIRST_CAMP + realm.draw(COUNTRIES));
  }
  endRound(realm);
  realm.announce("GC_CROSS_QUEST_OVER", Json::object(), isThere);  // which leads them home
  realm.announce("GC_CROSS_QUEST_START", {{"start", 0}}, std::not_fn(isThere));
}

void begin(Realm& realm, const std::string& phase) {
  if (phase == "battle") beginBattle(realm);
  if (phase == "results") endBattle(realm);
}

void tell(Visitor& player) {
  if (phaseOf(player.realm, QUEST) != "battle") return;
  player.say("GC_CROSS_QUEST_START", {{"start", 1}});
  player.say("GC_CROSS_QUEST_INFO", news(player.realm));
}

// All camps by the servers that they come from, the player's own from this one, with their
// victories in all quests.
Json campsFor(Visitor& player) {
  Realm& realm = player.realm;
  const Json won = contestOf(realm, QUEST).value("won", Json::object());
  Json all = quest(realm)["match"]["matchCountryInfos"];
  for (Json& camp : all) {
    const int id = camp["newCountryIndex"];
    if (id == countryOf(player, Map::Quest)) camp["oldName"] = HOME_SERVER;
    camp["score"] = camp["score"].get<int>() + won.value(std::to_string(id), 0);
  }
  return all;
}

// Empty while nobody has won.
Json campOf(Visitor& player, int id) {
  const Json all = campsFor(player);
  const auto found =
      std::ranges::find_if(all, [&](const Json& one) { return one["newCountryIndex"] == id; });
  return found == all.end() ? Json::object() : *found;
}

// Of its server and its country.
std::string nameOf(Visitor& player, int id) {
  const Json camp = campOf(player, id);
  return camp.empty()
             ? ""
             : camp["oldName"].get<std::string>() + "[·| - ]" + countryName(id - FIRST_CAMP + 1);
}

// Whoever fought for the camp that won, by his title.
Json rewardFor(Visitor& player, const Json& city) {
  Realm& realm = player.realm;
  const Json claimed = claimsOf(player).value(city.dump(), Json());
  if (claimed.is_array()) return claimed;  // whatever he has done since
  const Merits merits = meritsIn(player, Map::Quest);
  const bool hasFought = merits.kills > 0 || merits.cities > 0;
  const bool isOver = isDecided(realm, city);
  if (isOver && (!hasFought || winners(realm)[city.dump()] != countryOf(player, Map::Quest)))
    return Json::array();
  const int share = std::max(1, fameOf(realm, merits.kills).title - 100);
  return rewardsOf(realm, amounts({{CapitalType::TYPE_COUPON, 20 * share},
                                   {CapitalType::TYPE_SILVER, 1500 * share}}));
}

std::string tellCity(Visitor& player, const Json& asked) {
  Realm& realm = player.realm;
  const int own = countryOf(player, Map::Quest), kills = meritsIn(player, Map::Quest).kills;
  const Fame fame = fameIn(player, Map::Quest);
  for (const Json& city : quest(realm)["cities"]) {
    Json told = city["body"];
    const Json& id = told["cityId"];
    if (id != asked["cityId"]) continue;
    const int winner = isDecided(realm, id) ? winners(realm)[id.dump()].get<int>() : 0;
    told.update({{"killCount", kills},
                 {"win", winner == own ? 1 : 0},
                 {"leftTime", secondsLeftOf(realm, QUEST)},
                 {"selfCountryTypeId", own},
                 {"winCountryTypeId", winner},
                 {"winCountryFullName", nameOf(player, winner)},
                 {"cityIds", questCities(realm)},
                 {"extraInfo", {{"leftTime", secondsLeftOf(realm, QUEST)}}}});
    told["characterRankInfo"].update(
        {{"rankIndex", fame.rank},
         {"title", fame.title},
         {"rankBonuses", rewardFor(player, id)},
         {"bonusReceived", claimsOf(player).contains(id.dump()) ? 1 : 0}});
    player.say(city["message"], told);
    return {};
  }
  return "[没有这座城|No such city]";
}

std::string open(Visitor& player, const Json&) {
  Realm& realm = player.realm;
  const std::string phase = phaseOf(realm, QUEST);
  if (phase == "trailer") {
    Json told = quest(realm)["trailer"];
    const int own = countryOf(player, Map::Quest);
    told.update({{"leftStartTime", secondsLeftOf(realm, QUEST)},
                 {"totalScore", campOf(player, own)["score"]},
                 {"serverName", nameOf(player, own)}});
    player.say("GC_TRAILER_PANEL_INFO", told);
  } else if (phase == "match") {
    Json told = quest(realm)["match"];
    Json camps = campsFor(player);
    for (Json& camp : camps) camp["oldName"] = nameOf(player, camp["newCountryIndex"]);
    told.update({{"matchCountryInfos", camps},
                 {"situations", situation(realm)},
                 {"selfNewCountryIndex", countryOf(player, Map::Quest)},
                 {"cityIds", questCities(realm)},
                 {"leftTime", secondsLeftOf(realm, QUEST)}});
    player.say("GC_MATCH_PANEL_INFO", told);
  } else {
    return tellCity(player, {{"cityId", questCities(realm)[0]}});
  }
  return {};
}

// Returns why not, or nothing.
std::string payFor(Visitor& player, const Json& city) {
  if (!isDecided(player.realm, city)) return "[胜负未分|It isn't decided yet]";
  if (claimsOf(player).contains(city.dump())) return "[奖励已领取|Already claimed]";
  const Json reward = rewardFor(player, city);
  if (reward.empty()) return NOTHING_TO_CLAIM;
  claimsOf(player)[city.dump()] = reward;
  player.gain(reward);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const Json& id = asked["cityId"];
  if (std::ranges::count(questCities(player.realm), id) > 0) {
    if (std::string why = payFor(player, id); !why.empty()) return why;
  }
  return tellCity(player, asked);
}

// Nothing says how long a city's reward can be claimed, so that nobody loses it.
void payUnclaimed(Visitor& player) {
  for (const Json& city : questCities(player.realm)) {
    if (!payFor(player, city).empty()) continue;
    inform(player,
           "[跨国任务未领取的奖励已发放（|Paid: your unclaimed reward of the Great Quest (]" +
               cityName(city, Map::Quest) + "[）：|): ]" +
               inWords(player.realm, claimsOf(player)[city.dump()]));
  }
}

std::string tellRules(Visitor& player, const Json& asked) {
  player.say("GC_GET_HELP_DESC", {{"id", asked["id"]}, {"descs", quest(player.realm)["help"]}});
  return {};
}

std::string tellScores(Visitor& player, const Json&) {
  std::vector<Json> rows = quest(player.realm)["scores"];
  for (Json& row : rows) {
    if (!row.contains("camp")) continue;
    const Json camp = campOf(player, row["camp"]);
    row.update({{"serverName", camp["oldName"]}, {"score", VICTORY * camp["score"].get<int>()}});
    row.erase("camp");
  }
  std::ranges::stable_sort(rows, std::greater(), [](const Json& row) { return row["score"]; });
  for (std::size_t i = 0; i < rows.size(); ++i) rows[i]["rank"] = i + 1;
  player.say("GC_CROSS_SCROCE_RANK_PANEL", {{"models", rows}});
  return {};
}

const Contests CONTESTS{
    {QUEST,
     {.phases = {{"trailer", 300s}, {"match", 300s}, {"battle", 1800s}, {"results", 600s}},
      .begin = begin,
      .end =
          [](Realm& realm, const std::string& phase) {
            if (phase == "battle") endSieges(realm);
            if (phase == "results") everybody(realm, payUnclaimed);
          },
      .tell = tell,
      .ways = {GameFuncType::CROSS_COUNTRY_TASK, WindowType::WINDOW_CROSS_COUNTRY_TASK}}}};
const Turns TURNS{{GameFuncType::CROSS_COUNTRY_TASK, inTurn(QUEST)}};
const Requests REQUESTS{{"CG_OPEN_CROSS_QUEST_PANEL", open},
                        {"CG_CROSS_QUEST_PANEL", tellCity},
                        {"CG_CROSS_QUEST_BONUS_RECEIVE", claim},
                        {"CG_GET_HELP_DESC", tellRules},
                        {"CG_CROSS_SCROCE_RANK_PANEL", tellScores}};

// Whoever takes a city first has won it.
const Deeds DEEDS{{"", follow},
                  {"quest city taken", [](Visitor& player, const std::string&, const Json& of) {
                     decideCity(player.realm, of["cityID"], countryOf(player, Map::Quest));
                   }}};

}  // namespace

void decideCity(Realm& realm, int city, int camp) {
  const bool isMeant = std::ranges::count(questCities(realm), Json(city)) > 0;
  if (!isMeant || isDecided(realm, city)) return;
  win(realm, city, camp);
  if (winners(realm).size() == questCities(realm).size()) endPhaseIn(realm, QUEST, LAST_WORDS);
  realm.announce("GC_CROSS_QUEST_INFO", news(realm));
}
