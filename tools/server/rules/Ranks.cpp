// The boards of the best, their rewards, and the pay of officials.
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int KILL_ROWS = 200, ROWS = 100, MOST_CHESTS = 8;
constexpr std::pair<int, int> CHESTS[] = {{100, 1}, {200, 1}, {400, 2}, {800, 2}, {1600, 3}};
constexpr std::pair<int, int> IN_CHEST[] = {{3, 1500}, {4, 1000}, {7, 1000}, {2, 10}, {8, 20}};

// For so many wins.
struct Step {
  int wins, level, kind, amount;
};
constexpr Step STEPS[] = {{10, 20, 3, 2000}, {30, 30, 8, 20}, {60, 40, 2, 50}};

Json& ranksOf(Visitor& player) { return player.role()["ranks"]; }

// Others of the realm, with the player at his place.
template <typename Add>
Json board(Visitor& player, int rows, const Add& add) {
  const Json& names = player.realm.script.table("names")[player.language.texts];
  const Json &families = names["families"], &given = names["men"];
  const std::string ownName = player.role()["character"]["name"];
  const int own = ranksOf(player)["place"];
  const auto nameOf = [&](std::size_t at) {
    return families[at * 7 % families.size()].get<std::string>() +
           given[at * 11 % given.size()].get<std::string>();
  };
  Json board = Json::array();
  for (int place = 1; place <= rows; ++place) {
    std::string name = nameOf(static_cast<std::size_t>(place));
    if (name == ownName) name = nameOf(0);  // he would find himself twice
    if (place == own) name = ownName;
    Json row = {{"rank", place}, {"level", std::max(1, 90 - place / 3)}, {"playerName", name}};
    add(row, place);
    board.push_back(row);
  }
  return board;
}

int placeOn(Visitor& player, int rows) {
  const int place = ranksOf(player)["place"];
  return place <= rows ? place : 0;
}

std::string tellKills(Visitor& player, const Json&) {
  const Json& own = ranksOf(player);
  Json steps = Json::array();
  for (const auto& [kills, chests] : CHESTS)
    steps.push_back({{"kills", kills}, {"chests", chests}});
  const int place = own["place"];
  const auto rewards = [&](const Json& forPlace) {
    return place == 0 ? Json::array() : rewardsOf(player.realm, forPlace);
  };
  player.say("GC_KILL_RANK", {{"ranks", board(player, KILL_ROWS, [](Json&, int) {})},
                              {"todayKills", own["kills"]},
                              {"leftReceiveBonusTime", player.realm.clock.secondsToMidnight()},
                              {"currentRoundBonues", rewards({{"3", 3000}, {"8", 20}})},
                              {"currentRoundRank", place},
                              {"rankupNeedKills", place > 1 ? 25 : 0},
                              {"lastRoundBonues", rewards({{"3", 2000}, {"8", 10}})},
                              {"lastRoundRank", place == 0 ? 0 : place + 5},
                              {"lastRoundBonusReceived", place == 0 || own["isRewarded"] ? 1 : 0},
                              {"killStep", steps},
                              {"chestCount", own["chests"]},
                              {"maxChestCount", MOST_CHESTS}});
  return {};
}

std::string openChest(Visitor& player, const Json&) {
  Json& own = ranksOf(player);
  const int left = own["chests"].get<int>() - 1;
  if (left < 0) return "[没有可开启的宝箱|No chest to open]";
  own["chests"] = left;
  const auto& [kind, amount] = IN_CHEST[player.realm.draw(static_cast<int>(std::size(IN_CHEST)))];
  player.gain(kind, amount);
  player.say("GC_RECEIVE_KILL_CHEST_BONUS_SUCCESS",
             {{"bonusType", kind}, {"bonusNumber", amount}, {"leftCount", left}});
  return {};
}

std::string rewardKills(Visitor& player, const Json&) {
  Json& own = ranksOf(player);
  if (own["place"] == 0 || own["isRewarded"]) return "[没有可领取的奖励|Nothing to claim]";
  own["isRewarded"] = true;
  player.gain(rewardsOf(player.realm, {{"3", 2000}, {"8", 10}}));
  player.say("GC_RECEIVE_KILL_RANK_BONUS_SUCCESS");
  return {};
}

int payOf(Visitor& player) { return 500 * player.number(ROLEBASE_OFFICIAL_LEVEL); }

std::string tellOfficials(Visitor& player, const Json&) {
  const int office = player.number(ROLEBASE_OFFICIAL_LEVEL);
  player.say("GC_OFFICIAL_RANK", {{"officials", board(player, ROWS, [&](Json& row, int place) {
                                     const bool isOwn = place == ranksOf(player)["place"];
                                     row["grade"] = isOwn ? 10 - std::min(9, office)
                                                          : std::min(9, 1 + place / 12);
                                     row["officialType"] = place <= 19 ? place : 0;
                                   })}});
  player.say("GC_SELF_OFFICIAL_RANK_INFO", {{"selfRank", placeOn(player, ROWS)},
                                            {"salary", payOf(player)},
                                            {"salaryReceived", ranksOf(player)["isPaid"] ? 1 : 0},
                                            {"normalResourceAddition", 10 * office},
                                            {"steelAddition", 2 * office},
                                            {"grade", office == 0 ? 0 : 10 - std::min(9, office)}});
  return {};
}

std::string pay(Visitor& player, const Json&) {
  Json& own = ranksOf(player);
  if (own["isPaid"] || payOf(player) == 0) return "[今日没有俸禄可领|No pay to claim today]";
  own["isPaid"] = true;
  player.gain(CapitalType::TYPE_SILVER, payOf(player));
  player.say("GC_SALARY",
             {{"currency", CapitalType::TYPE_SILVER}, {"officialSalary", payOf(player)}});
  return {};
}

std::string resign(Visitor& player, const Json&) {
  if (player.number(ROLEBASE_OFFICIAL_LEVEL) < 2) return "[您没有可辞的官职|You hold no office]";
  player.setNumbers({{ROLEBASE_OFFICIAL_LEVEL, 1}});
  return tellOfficials(player, {});
}

// What he gets next on a board, or that he has had it all.
Json nextReward(Visitor& player, const std::string& type) {
  const Json& own = ranksOf(player);
  const std::size_t step = own["steps"][type];
  if (step >= std::size(STEPS)) return {{"receivedAllBonus", 1}};
  const Step& next = STEPS[step];
  return {{"bonusType", next.kind},
          {"bonusValue", next.amount},
          {"bonusNeedLevel", next.level},
          {"bonusNeedCount", next.wins},
          {"rankBonusReceived", own["wins"][type] >= next.wins ? 1 : 0},
          {"extraInfo", {{"hasReceivedBonus", false}}}};
}

std::string tellWins(Visitor& player, const Json& asked) {
  const std::string type = asked["rankType"].dump();
  if (!ranksOf(player)["wins"].contains(type)) return "[没有这个排行|No such board]";
  Json heroes = Json::array();
  int wins = 3;
  for (const Json& hero : player.role()["heroes"]) {
    heroes.push_back({{"headIconId", hero["headIconID"]},
                      {"name", hero["name"]},
                      {"quality", hero["quality"]},
                      {"level", hero["level"]},
                      {"successCount", wins = wins * 5 % 17}});
  }
  const int place = placeOn(player, ROWS);
  Json told = nextReward(player, type);
  told.update({{"rankType", asked["rankType"]},
               {"ranks",
                board(player, ROWS, [](Json& row, int at) { row["successCount"] = 320 - 3 * at; })},
               {"successCount", ranksOf(player)["wins"][type]},
               {"title", type == "0" ? "[攻城能手|Siege Hand]" : "[百战之士|Duellist]"},
               {"currentRoundRank", place},
               {"rankupNeedSuccess", place > 1 ? 3 : 0},
               {"heros", heroes}});
  player.say("GC_COMMON_RANK", told);
  return {};
}

std::string rewardWins(Visitor& player, const Json& asked) {
  const std::string type = asked["rankType"].dump();
  Json& own = ranksOf(player);
  const Json due = own["wins"].contains(type) ? nextReward(player, type) : Json::object();
  if (due.value("rankBonusReceived", 0) == 0) return "[没有可领取的奖励|Nothing to claim]";
  own["steps"][type] = own["steps"][type].get<int>() + 1;
  player.gain(due["bonusType"], due["bonusValue"]);
  Json next = nextReward(player, type);
  next["rankType"] = asked["rankType"];
  player.say("GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS", next);
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_KILL_RANK", tellKills},
                        {"CG_RECEIVE_KILL_CHEST_BONUS", openChest},
                        {"CG_RECEIVE_KILL_RANK_BONUS", rewardKills},
                        {"CG_REQUEST_OFFICIAL_RANK", tellOfficials},
                        {"CG_GET_SALARY", pay},
                        {"CG_GIVEUP_OFFICIAL", resign},
                        {"CG_REQUEST_COMMON_RANK", tellWins},
                        {"CG_RECEIVE_COMMON_RANK_BONUS", rewardWins}};
const Deeds DEEDS{
    {"new day", [](Visitor& player, const std::string&, const Json&) {
       ranksOf(player).update({{"isPaid", false}, {"isRewarded", false}, {"chests", 3}});
     }}};

}  // namespace
