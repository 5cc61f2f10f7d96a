// Between the rounds of the war: who meets whom, who leads, and what there is to claim.
#include "CrossMap.h"
#include "CrossWar.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int NOT_CLAIMED = 0, CLAIMED = 1;
constexpr int PRICES[] = {0, 20, 50};  // of a round's rewards, one claim after the other
constexpr int COUPONS = 60;
constexpr int STEPS[] = {2, 4, 6, 8, 10, 12}, STEP_COUPONS[] = {20, 40, 70, 110, 160, 220};

bool isAfterRound(Realm& realm) {
  const std::string phase = phaseOf(realm, WAR);
  return phase == "spoils" || phase == "celebration";
}

int claimsLeft(Visitor& player) {
  const int all = static_cast<int>(std::size(PRICES));
  return isAfterRound(player.realm) ? all - warOf(player)["claims"].get<int>() : 0;
}

Json meeting(const Json& first, const Json& second) {
  return {{"serverName1", first["name"]},
          {"countryType1", first["country"]},
          {"serverName2", second["name"]},
          {"countryType2", second["country"]}};
}

std::string tellSchedule(Visitor& player, const Json&) {
  Realm& realm = player.realm;
  const Json& servers = serversOf(realm);
  Json meetings = Json::array();
  meetings.push_back(meeting(serverOf(realm, Side::Red), serverOf(realm, Side::Blue)));
  for (std::size_t i = 1; i + 1 < servers.size(); i += 2)
    meetings.push_back(meeting(servers[i], servers[i + 1]));
  Json more = Json::object();
  if (claimsLeft(player) > 0) more["bonus"] = 1;
  if (phaseOf(realm, WAR) == "celebration") more["close"] = 1;
  player.say("GC_CROSS_DATA", {{"groupName", "[甲组对阵|Group A]"},
                               {"roundName", "[距下一轮开战|The next round begins in]"},
                               {"startTime", secondsLeftOf(realm, WAR)},
                               {"countryVsIndex", 0},
                               {"countryIndex", 0},
                               {"crossVSData", meetings},
                               {"extraInfo", more}});
  return {};
}

// Servers with more cities first, the player's among them.
std::string tellCountries(Visitor& player, const Json& asked) {
  Realm& realm = player.realm;
  std::vector<Json> servers(serversOf(realm).begin(), serversOf(realm).end());
  for (std::size_t i = 0; i < servers.size(); ++i)
    servers[i]["cities"] = i == 0 ? citiesOf(realm, Side::Blue) : 11 - static_cast<int>(i);
  Json own = serverOf(realm, Side::Red);
  own["cities"] = citiesOf(realm, Side::Red);
  servers.push_back(own);
  std::ranges::stable_sort(servers, std::greater(), [](const Json& s) { return s["cities"]; });
  Json rows = Json::array();
  for (const Json& server : servers) {
    const int cities = server["cities"];
    rows.push_back({{"rank", rows.size() + 1},
                    {"getCity", cities},
                    {"loseCity", 12 - cities},
                    {"killCount", cities * 4200},
                    {"serverName", server["name"]},
                    {"countryName", countryName(server["country"])},
                    {"extraInfo", {{"group", "[甲组|Group A]"}}}});
  }
  player.say("GC_CROSS_RANK_COUNTRY", {{"rankType", asked["rankType"]},
                                       {"rankName", "[诸国战绩|Countries at War]"},
                                       {"countries", rows}});
  return {};
}

std::string tellPlayers(Visitor& player, const Json& asked) {
  std::vector<Json> all;
  for (Json rival : rivalsOf(player.realm)) {
    rival["kills"] = rival["level"].get<int>() * 130;
    all.push_back(rival);
  }
  Json own = entryOf(player);
  own["kills"] = killsIn(player, Map::War);
  all.push_back(own);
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
                                    {"rankName", "[群星战绩|Stars of the War]"},
                                    {"players", rows}});
  return {};
}

std::string tellBonus(Visitor& player, const Json&) {
  const int left = claimsLeft(player);
  if (left <= 0) {
    player.say("GC_NON_CROSS_BATTLE_BONUS");
    return {};
  }
  const int red = citiesOf(player.realm, Side::Red), blue = citiesOf(player.realm, Side::Blue);
  player.say("GC_CROSS_BATTLE_BONUS",
             {{"cityRate", std::to_string(red) + ":" + std::to_string(blue)},
              {"countryBonusCount", 20},
              {"title", "<font color='#ffbd00'>[千人斩|Reaper]</font>"},
              {"titleBonusCount", 10},
              {"singleCount", 6},
              {"singleBonusCount", 12},
              {"occupyCount", 2},
              {"occupyBonusCount", 8},
              {"finalBonusCount", COUPONS},
              {"bonusMulti", "1.2"},
              {"leftBonusCount", left},
              {"consumeGold", PRICES[std::size(PRICES) - static_cast<std::size_t>(left)]},
              {"bonusLimitTime", secondsLeftOf(player.realm, WAR)}});
  return {};
}

std::string claimBonus(Visitor& player, const Json&) {
  const int left = claimsLeft(player);
  if (left <= 0) return tellBonus(player, {});
  const int gold = PRICES[std::size(PRICES) - static_cast<std::size_t>(left)];
  const std::string lacking = player.pay({gold, CapitalType::TYPE_GOLD_CHARGE});
  if (!lacking.empty()) return lacking;
  warOf(player)["claims"] = warOf(player)["claims"].get<int>() + 1;
  player.gain(CapitalType::TYPE_COUPON, COUPONS);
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
  const Json own = serverOf(player.realm, Side::Red);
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
