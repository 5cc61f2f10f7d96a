// Quests, the tutorial that they carry, daily quests and aims.
#include <algorithm>
#include <random>

#include "../Realm.h"
#include "../Rules.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int OPENS_A_FUNCTION = 5;  // the kind of a tutorial's step

Json* find(Json& list, const char* key, const Json& id) {
  const auto found =
      std::find_if(list.begin(), list.end(), [&](const Json& e) { return e[key] == id; });
  return found == list.end() ? nullptr : &*found;
}

// A reward that was never claimed is offered again to each new link.
void tellFinished(Visitor& player, const Json& quest) {
  const std::string id = quest["questID"].dump();
  if (player.told.contains(id)) return;
  player.told[id] = true;
  player.say("GC_QUEST_FINISH", quest);
}

std::string questList(Visitor& player, const Json& asked) {
  const bool isMain = asked["questType"] == 1;
  player.say("GC_QUEST_LIST", {{"questType", asked["questType"]},
                               {"quests", isMain ? player.role()["quests"] : Json::array()}});
  if (!isMain) return {};
  for (const Json& quest : player.role()["quests"]) {
    if (quest.value("isDone", false)) tellFinished(player, quest);
  }
  return {};
}

void openFunction(Visitor& player, int id) {
  Json& open = player.role()["functions"];
  if (std::find(open.begin(), open.end(), id) != open.end()) return;
  open.push_back(id);
  player.say("GC_OPEN_NEW_FUNC_LIST", {{"functions", Json::array({id})}});
}

// The client may have left out steps before this one.
std::string finishStep(Visitor& player, const Json& asked) {
  Json* quest = find(player.role()["quests"], "newbieID", asked["newbieID"]);
  Json* step = quest ? find((*quest)["newbieSteps"], "stepID", asked["stepID"]) : nullptr;
  if (step) {
    Json& steps = (*quest)["newbieSteps"];
    const auto last = steps.begin() + (step - &steps[0]) + 1;
    for (auto done = steps.begin(); done != last; ++done) {
      if ((*done)["newbieType"] == OPENS_A_FUNCTION)
        openFunction(player, std::stoi((*done)["newbieParameters"][0].get<std::string>()));
    }
    // A step inside a window needs the one that opens it, should the player come back there.
    const bool isInside = last != steps.end() && (*last)["stepID"] == (*quest)["insideStep"];
    steps.erase(steps.begin(), isInside ? last - 1 : last);
    (*quest)["isDone"] = steps.empty();
  }
  player.say("GC_NEXT_NEWBIE_STEP", asked);
  if (quest && quest->value("isDone", false)) tellFinished(player, *quest);
  return {};
}

std::string claimQuest(Visitor& player, const Json& asked) {
  Json& quests = player.role()["quests"];
  const Json* quest = find(quests, "questID", asked["questID"]);
  if (quest && quest->value("isDone", false)) {
    const Json bonuses = (*quest)["bonuses"];
    quests.erase(quests.begin() + (quest - &quests[0]));
    player.gain(bonuses);
  }
  // Without it the client would wait for ever, whatever it claimed.
  player.say("GC_QUEST_BONUS_RECEIVE_SUCCESS");
  return {};
}

void tellDailies(Visitor& player) {
  player.realm.tellAll(player, *player.realm.script.answer("CG_REQUEST_DAILY_QUEST_LIST", {}));
}

void finishDaily(Visitor& player, const Json& id) {
  Json* quest = find(player.role()["dailyQuests"], "questID", id);
  if (!quest || (*quest)["isFinished"] == 1) return;
  quest->update({{"isAccept", 1}, {"isFinished", 1}, {"curCount", (*quest)["requestCount"]}});
  tellDailies(player);
}

std::string acceptDaily(Visitor& player, const Json& asked) {
  Json* quest = find(player.role()["dailyQuests"], "questID", asked["questID"]);
  if (!quest || (*quest)["isAccept"] == 1) return "[无法接取此任务|You can't accept this quest]";
  (*quest)["isAccept"] = 1;
  player.after(10s, [&player, id = asked["questID"]] {
    if (player.hasRole()) finishDaily(player, id);
  });
  return {};
}

std::string claimDaily(Visitor& player, const Json& asked) {
  Json* quest = find(player.role()["dailyQuests"], "questID", asked["questID"]);
  if (!quest || (*quest)["isFinished"] != 1 || (*quest)["isBonusReceived"] == 1)
    return "[没有可领取的奖励|Nothing to claim]";
  (*quest)["isBonusReceived"] = 1;
  player.gain((*quest)["bonuses"]);
  return {};
}

void reward(Visitor& player, const Json& rewards) {
  for (const Json& one : rewards) {
    if (one["prizeType"] == 1)
      player.gain(std::stoi(one["iconId"].get<std::string>()), one["amount"]);
  }
}

std::string claimAim(Visitor& player, const char* list, const Json& reached, const Json& id) {
  Json* aim = find(player.role()[list], "id", id);
  if (!aim || (*aim)["getPrize"] != 0 || (*aim)["target"] > reached)
    return "[没有可领取的奖励|Nothing to claim]";
  (*aim)["getPrize"] = 1;
  reward(player, (*aim)["rewards"]);
  return {};
}

std::string claimSignAim(Visitor& player, const Json& asked) {
  return claimAim(player, "signAims", player.role()["signTimes"], asked["aimId"]);
}

std::string claimLevelAim(Visitor& player, const Json& asked) {
  return claimAim(player, "levelAims", player.number("404"), asked["aimId"]);
}

// Another one in its place, with other stars and a reward to match.
std::string refreshDaily(Visitor& player, const Json& parameters) {
  static std::mt19937 chance(std::random_device{}());
  Json* quest =
      parameters.empty() ? nullptr : find(player.role()["dailyQuests"], "questID", parameters[0]);
  if (!quest || (*quest)["isAccept"] == 1) return "[无法刷新此任务|You can't replace this quest]";
  player.role()["freeRefreshes"] = std::max(0, player.role().value("freeRefreshes", 0) - 1);
  const int number = parameters[0], stars = number % 10;
  const int next = (stars + static_cast<int>(chance() % 4)) % 5 + 1;
  (*quest)["questID"] = number - stars + next;
  for (Json& bonus : (*quest)["bonuses"])
    bonus["bonusValue"] = bonus["bonusValue"].get<int>() * next / stars;
  tellDailies(player);
  return {};
}

Price refreshPrice(Visitor& player, const Json&) {
  return {player.role().value("freeRefreshes", 0) > 0 ? 0 : 10};
}

// Those that waited for what the player has done.
void finishQuests(Visitor& player, const std::string& deed, const Json&) {
  for (Json& quest : player.role()["quests"]) {
    if (quest.value("finishedBy", std::string()) != deed) continue;
    quest["isDone"] = true;
    tellFinished(player, quest);
  }
}

const Requests REQUESTS{
    {"CG_REQUEST_QUEST_LIST", questList},         {"CG_FINISH_NEWBIE_STEP", finishStep},
    {"CG_RECEIVE_QUEST_BONUS", claimQuest},       {"CG_RECEIVE_DAILY_QUEST", acceptDaily},
    {"CG_RECEIVE_DAILY_QUEST_BONUS", claimDaily}, {"CG_AIM_SIGN_REWARD", claimSignAim},
    {"CG_AIM_LEVEL_REWARD", claimLevelAim}};
const PaidActions PAID{{ConsumeType::DAILY_MISSION, {refreshPrice, refreshDaily}}};
const Deeds DEEDS{{"", finishQuests}};

}  // namespace
