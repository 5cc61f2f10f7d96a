// The quests of each day.
#include <algorithm>

#include "../Realm.h"
#include "../Rules.h"
#include "game/constant/ConsumeType.h"

namespace {

Json* find(Visitor& player, const Json& id) {
  for (Json& quest : player.role()["dailyQuests"]) {
    if (quest["questID"] == id) return &quest;
  }
  return nullptr;
}

void tellDailies(Visitor& player) {
  player.realm.tellAll(player, *player.realm.script.answer("CG_REQUEST_DAILY_QUEST_LIST", {}));
}

void finishDaily(Visitor& player, const Json& id) {
  Json* quest = find(player, id);
  if (!quest || (*quest)["isFinished"] == 1) return;
  quest->update({{"isAccept", 1}, {"isFinished", 1}, {"curCount", (*quest)["requestCount"]}});
  tellDailies(player);
  player.report("daily quest done");
}

std::string acceptDaily(Visitor& player, const Json& asked) {
  Json* quest = find(player, asked["questID"]);
  if (!quest || (*quest)["isAccept"] == 1) return "[无法接取此任务|You can't accept this quest]";
  (*quest)["isAccept"] = 1;
  player.timers().start("daily quest", 10s, asked["questID"]);
  return {};
}

std::string claimDaily(Visitor& player, const Json& asked) {
  Json* quest = find(player, asked["questID"]);
  if (!quest || (*quest)["isFinished"] != 1 || (*quest)["isBonusReceived"] == 1)
    return "[没有可领取的奖励|Nothing to claim]";
  (*quest)["isBonusReceived"] = 1;
  player.gain((*quest)["bonuses"]);
  return {};
}

// Another one in its place, with other stars and a reward to match.
std::string refreshDaily(Visitor& player, const Json& parameters) {
  Json* quest = parameters.empty() ? nullptr : find(player, parameters[0]);
  if (!quest || (*quest)["isAccept"] == 1) return "[无法刷新此任务|You can't replace this quest]";
  player.role()["freeRefreshes"] = std::max(0, player.role().value("freeRefreshes", 0) - 1);
  const int number = parameters[0], stars = number % 10;
  const int next = (stars + player.realm.draw(4)) % 5 + 1;
  (*quest)["questID"] = number - stars + next;
  for (Json& bonus : (*quest)["bonuses"])
    bonus["bonusValue"] = bonus["bonusValue"].get<int>() * next / stars;
  tellDailies(player);
  return {};
}

Price refreshPrice(Visitor& player, const Json&) {
  return {player.role().value("freeRefreshes", 0) > 0 ? 0 : 10};
}

void renew(Visitor& player, const std::string&, const Json&) {
  const Json& fresh = player.realm.script.table("role");
  for (const char* key : {"dailyQuests", "freeRefreshes"}) player.role()[key] = fresh[key];
  tellDailies(player);
}

const Requests REQUESTS{{"CG_RECEIVE_DAILY_QUEST", acceptDaily},
                        {"CG_RECEIVE_DAILY_QUEST_BONUS", claimDaily}};
const RoleEnds ENDS{{"daily quest", finishDaily}};
const Deeds DEEDS{{"new day", renew}};
const PaidActions PAID{{ConsumeType::DAILY_MISSION, {refreshPrice, refreshDaily}}};

}  // namespace
