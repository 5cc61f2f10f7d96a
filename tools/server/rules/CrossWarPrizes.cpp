// Between the rounds of the war: who meets whom, who leads, and what there is to claim.
#include "CrossMap.h"
#include "CrossWar.h"
#include "Everybody.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int NOT_CLAIMED = 0, CLAIMED = 1;
constexpr int PRICES[] = {0, 20, 50};  // of a round's rewards, one claim after the other
constexpr int STEPS[] = {2, 4, 6, 8, 10, 12}, STEP_COUPONS[] = {20, 40, 70, 110, 160, 220};

bool isAfterRound(Realm& realm) {
  const std::string phase = phaseOf(realm, WAR);
  return phase == "spoils" || phase == "celebration";
}

// What he has earned in the round; nothing when he only looked on.
struct Earned {
  int cities = 0, title = 0, duels = 0, captures = 0;  // coupons for each
  bool isDoubled = false;                              // his server holds more than half
  int sum() const { return (cities + title + duels + captures) * (isDoubled ? 2 : 1); }
};
Earned earnedBy(Visitor& player) {
  const Merits merits = meritsIn(player, Map::War);
  if (merits.kills == 0 && merits.duels == 0 && merits.cities == 0) return {};
  const int red = citiesOf(player.realm, Side::Red), blue = citiesOf(player.realm, Side::Blue);
  const int title = fameOf(player.realm, merits.kills).title;
  return {.cities = 2 * red,
          .title = title == 0 ? 0 : 5 * (title - 100),
          .duels = 2 * std::min(merits.duels, 10),
          .captures = 4 * std::min(merits.cities, 10),
          .isDoubled = red > blue};
}

int claimsLeft(Visitor& player) {
  const int all = static_cast<int>(std::size(PRICES));
  const bool isDue = isAfterRound(player.realm) && earnedBy(player).sum() > 0;
  return isDue ? all - warOf(player)["claims"].get<int>() : 0;
}

// Until the celebration is over.
int secondsToClaim(Realm& realm) {
  const bool isToCome = phaseOf(realm, WAR) == "spoils";
  const Timers::Time celebration = isToCome ? Contests::find(WAR)->phases.back().lasts : 0s;
  return secondsLeftOf(realm, WAR) + static_cast<int>(celebration / 1s);
}

Json meeting(const Json& first, const Json& second) {
  return {{"serverName1", first["name"]},
          {"countryType1", first["country"]},
          {"serverName2", second["name"]},
          {"countryType2", second["country"]}};
}

// What the countdown below the schedule leads to.
const std::map<std::string, const char*> TIMES{
    {"schedule", "[距开战|The war begins in]"},
    {"round", "[距停战|The war ends in]"},
    {"spoils", "[距庆功封赏|The celebration begins in]"},
    {"celebration", "[领奖截止|Claim your spoils within]"}};

std::string tellSchedule(Visitor& player, const Json&) {
  Realm& realm = player.realm;
  const Json& servers = serversOf(realm);
  Json meetings = Json::array();
  meetings.push_back(meeting(serverOf(player, Side::Red), serverOf(player, Side::Blue)));
  for (std::size_t i = 1; i + 1 < servers.size(); i += 2)
    meetings.push_back(meeting(servers[i], servers[i + 1]));
  Json more = Json::object();
  const bool hasClaim = claimsLeft(player) > 0;
  if (hasClaim) more["bonus"] = 1;
  if (phaseOf(realm, WAR) == "celebration") more["close"] = 1;
  player.say("GC_CROSS_DATA",
             {{"groupName", "[甲组对阵|Group A]"},
              {"roundName", TIMES.at(hasClaim ? "celebration" : phaseOf(realm, WAR))},
              {"startTime", hasClaim ? secondsToClaim(realm) : secondsLeftOf(realm, WAR)},
              {"countryVsIndex", 0},
              {"countryIndex", 0},
              {"crossVSData", meetings},
              {"extraInfo", more}});
  return {};
}

// There are two boards: of this round, and of all rounds together.
bool isOfAll(const Json& asked) { return asked["rankType"] == 1; }
int roundsOn(Realm& realm, const Json& asked) {
  const Json rounds = roundOf(realm, Map::War)[1];
  return isOfAll(asked) && !rounds.is_null() ? rounds.get<int>() : 1;
}

// Servers with more cities first, the player's among them.
std::string tellCountries(Visitor& player, const Json& asked) {
  Realm& realm = player.realm;
  const int rounds = roundsOn(realm, asked);
  std::vector<Json> servers(serversOf(realm).begin(), serversOf(realm).end());
  for (std::size_t i = 0; i < servers.size(); ++i)
    servers[i]["cities"] = (11 - static_cast<int>(i)) * rounds;
  servers.push_back(serverOf(player, Side::Red));
  const auto citiesWon = [&](Side side) {
    const int before = citiesBefore(realm)[static_cast<std::size_t>(side)];
    const bool isOver = phaseOf(realm, WAR) != "round";
    return isOfAll(asked) ? before + (isOver ? 0 : citiesOf(realm, side)) : citiesOf(realm, side);
  };
  servers[0]["cities"] = citiesWon(Side::Blue);
  servers.back()["cities"] = citiesWon(Side::Red);
  std::ranges::stable_sort(servers, std::greater(), [](const Json& s) { return s["cities"]; });
  Json rows = Json::array();
  for (const Json& server : servers) {
    const int cities = server["cities"];
    rows.push_back({{"rank", rows.size() + 1},
                    {"getCity", cities},
                    {"loseCity", std::max(0, 12 * rounds - cities)},
                    {"killCount", cities * 4200},
                    {"serverName", server["name"]},
                    {"countryName", countryName(server["country"])},
                    {"extraInfo", {{"group", "[甲组|Group A]"}}}});
  }
  player.say("GC_CROSS_RANK_COUNTRY",
             {{"rankType", asked["rankType"]},
              {"rankName",
               isOfAll(asked) ? "[历届诸国|Countries of All Wars]" : "[诸国战绩|Countries at War]"},
              {"countries", rows}});
  return {};
}

std::string tellPlayers(Visitor& player, const Json& asked) {
  std::vector<Json> all;
  for (Json rival : rivalsOf(player.realm)) {
    rival["kills"] = killsOf(rival) * roundsOn(player.realm, asked);
    all.push_back(rival);
  }
  everybody(player.realm, [&](Visitor& one) {
    Json own = entryOf(one);
    own["kills"] =
        isOfAll(asked) ? meritsOf(one.role(), "all wars").kills : meritsIn(one, Map::War).kills;
    all.push_back(own);
  });
  std::ranges::stable_sort(all, std::greater(), [](const Json& p) { return p["kills"]; });
  Json rows = Json::array();
  for (const Json& one : all) {
    rows.push_back({{"rank", rows.size() + 1},
                    {"group", 1},
                    {"killCount", one["kills"]},
                    {"serverName", one["serverName"]},
                    {"countryName", one["countryName"]},
                    {"firstPerson", one["name"]}});
  }
  player.say("GC_CROSS_RANK_STAR", {{"rankType", asked["rankType"]},
                                    {"rankName", isOfAll(asked) ? "[历届群星|Stars of All Wars]"
                                                                : "[本轮群星|Stars of the Round]"},
                                    {"players", rows}});
  return {};
}

std::string tellBonus(Visitor& player, const Json&) {
  const int left = claimsLeft(player);
  if (left <= 0) {
    player.say("GC_NON_CROSS_BATTLE_BONUS");
    return {};
  }
  constexpr const char* TITLES[] = {"[无|None]",        "[百人斩|Slayer]",     "[千人斩|Reaper]",
                                    "[万人敌|Warlord]", "[天下无双|Peerless]", "[战神|God of War]"};
  const Merits merits = meritsIn(player, Map::War);
  const Earned earned = earnedBy(player);
  const int red = citiesOf(player.realm, Side::Red), blue = citiesOf(player.realm, Side::Blue);
  player.say(
      "GC_CROSS_BATTLE_BONUS",
      {{"cityRate", std::to_string(red) + ":" + std::to_string(blue)},
       {"countryBonusCount", earned.cities},
       {"title", std::string("<font color='#ffbd00'>") + TITLES[earned.title / 5] + "</font>"},
       {"titleBonusCount", earned.title},
       {"singleCount", merits.duels},
       {"singleBonusCount", earned.duels},
       {"occupyCount", merits.cities},
       {"occupyBonusCount", earned.captures},
       {"finalBonusCount", earned.sum()},
       {"bonusMulti", earned.isDoubled ? "2" : ""},
       {"leftBonusCount", left},
       {"consumeGold", PRICES[std::size(PRICES) - static_cast<std::size_t>(left)]},
       {"bonusLimitTime", secondsToClaim(player.realm)}});
  return {};
}

std::string claimBonus(Visitor& player, const Json&) {
  const int left = claimsLeft(player);
  if (left <= 0) return tellBonus(player, {});
  const int gold = PRICES[std::size(PRICES) - static_cast<std::size_t>(left)];
  const std::string lacking = player.pay({gold, CapitalType::TYPE_GOLD_CHARGE});
  if (!lacking.empty()) return lacking;
  warOf(player)["claims"] = warOf(player)["claims"].get<int>() + 1;
  player.gain(CapitalType::TYPE_COUPON, earnedBy(player).sum());
  return tellBonus(player, {});
}

int celebrated(Visitor& player) {
  const int cities = citiesOf(player.realm, Side::Red);
  int coupons = 0;
  for (std::size_t i = 0; i < std::size(STEPS); ++i)
    if (cities >= STEPS[i]) coupons = STEP_COUPONS[i];
  return coupons;
}

std::string tellCelebration(Visitor& player, const Json&) {
  const Json own = serverOf(player, Side::Red);
  player.say("GC_CROSS_COUNTRY_BONUS",
             {{"title", "[凯旋庆功|A Triumphant Return]"},
              {"serverName", own["name"]},
              {"country", countryName(own["country"])},
              {"cityCount", citiesOf(player.realm, Side::Red)},
              {"totalBonus", celebrated(player)},
              {"status", warOf(player)["celebrated"] == true ? CLAIMED : NOT_CLAIMED},
              {"bonusArr", STEP_COUPONS},
              {"cityArr", STEPS}});
  return {};
}

std::string celebrate(Visitor& player, const Json&) {
  if (warOf(player)["celebrated"] == true) return "[奖励已领取|Already claimed]";
  if (phaseOf(player.realm, WAR) != "celebration") return "[国战尚未结束|The war isn't over]";
  warOf(player)["celebrated"] = true;
  player.gain(CapitalType::TYPE_COUPON, celebrated(player));
  return tellCelebration(player, {});
}

const Requests REQUESTS{{"CG_CROSS_ENTER", tellSchedule},
                        {"CG_CROSS_RANK_COUNTRY", tellCountries},
                        {"CG_CROSS_RANK_STAR", tellPlayers},
                        {"CG_CROSS_BATTLE_BONUS", tellBonus},
                        {"CG_CROSS_BATTLE_BONUS_RECEIVE", claimBonus},
                        {"CG_CROSS_COUNTRY_BONUS", tellCelebration},
                        {"CG_CROSS_COUNTRY_BONUS_RECIEVE", celebrate}};

}  // namespace
