// The quests of each day. Whoever has accepted one does what it asks for.
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "Letters.h"
#include "Levels.h"
#include "Quests.h"
#include "Story.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr int A_DAY = 3, STARS = 5, TENS = 10;  // a quest's id has its kind, then its stars

Json& quests(Visitor& player) { return player.role()["dailyQuests"]; }

Json* find(Visitor& player, const Json& id) {
  for (Json& quest : quests(player)) {
    if (quest["questID"] == id) return &quest;
  }
  return nullptr;
}

const Json& formOf(const Visitor& player, const Json& quest) {
  return player.realm.script.table("dailies")[std::to_string(quest["questID"].get<int>() / TENS)];
}

void tellDailies(Visitor& player) {
  player.realm.tellAll(player, *player.realm.script.answer("CG_REQUEST_DAILY_QUEST_LIST", {}));
}

// One that the player can do, and that isn't on his list.
Json drawQuest(Visitor& player) {
  std::vector<int> kinds;
  for (const auto& [kind, form] : player.realm.script.table("dailies").items()) {
    const bool isListed = std::ranges::any_of(quests(player), [&](const Json& quest) {
      return kind == std::to_string(quest["questID"].get<int>() / TENS);
    });
    if (!isListed && hasOpened(player, form["needs"])) kinds.push_back(std::stoi(kind));
  }
  const int kind =
                kinds[static_cast<std::size_t>(player.realm.draw(static_cast<int>(kinds.size())))],
            stars = 1 + player.realm.draw(STARS);
  Json quest{{"questID", kind * TENS + stars}};
  const Json& form = formOf(player, quest);
  Json brings = form.value("brings", Json::object());
  for (Json& amount : brings) amount = amount.get<int>() * stars;
  const int worth = experienceAt(player.number(ROLEBASE_LEVEL));
  for (const auto& [currency, amount] : form["grows"].items())
    brings[currency] = amount.get<int>() * stars * worth / experienceAt(1);
  quest.update({{"name", form["name"]},
                {"description", form["text"]},
                {"bonuses", rewardsOf(player.realm, brings)},
                {"isGold", 0},
                {"isBonusReceived", 0},
                {"isAccept", 0},
                {"isFinished", 0},
                {"curCount", 0},
                {"requestCount", form["times"]}});
  return quest;
}

std::string list(Visitor& player, const Json&) {
  while (quests(player).size() < A_DAY) quests(player).push_back(drawQuest(player));
  return {};
}

// The number on the button: what may be accepted or claimed.
void tellWaiting(Visitor& player) {
  const auto waiting =
      quests(player).empty() ? A_DAY : std::ranges::count_if(quests(player), [](const Json& quest) {
        return quest["isAccept"] == 0 ||
               (quest["isFinished"] == 1 && quest["isBonusReceived"] == 0);
      });
  if (!player.isPlaying || player.told.value("dailies", -1) == waiting) return;
  player.told["dailies"] = waiting;
  player.say("GC_CONDITION_CHAR_FUNC_STATES",
             {{"funcs",
               {{{"funcId", GameFuncType::QUICK_DAILY},
                 {"state", 1},
                 {"extraInfo", {{"count", waiting}, {"shine", waiting > 0 ? 1 : 0}}}}}}});
}

// Two heroes are not the same one twice.
bool isAnother(Json& quest, const Json& form, const Json& details) {
  if (!form.contains("each")) return true;
  const Json one = details.value(form["each"].get<std::string>(), Json());
  Json& counted = quest["counted"];
  if (std::ranges::count(counted, one) > 0) return false;
  counted.push_back(one);
  return true;
}

void count(Visitor& player, const std::string& deed, const Json& details) {
  const int more = details.is_object() ? details.value("times", 1) : 1;  // ten offerings at once
  bool hasChanged = false;
  for (Json& quest : quests(player)) {
    const Json& form = formOf(player, quest);
    if (quest["isAccept"] == 0 || quest["isFinished"] == 1 || !isMeant(form, deed, details) ||
        !isAnother(quest, form, details))
      continue;
    const int needed = quest["requestCount"],
              times = std::min(quest["curCount"].get<int>() + more, needed);
    quest.update({{"curCount", times}, {"isFinished", times == needed ? 1 : 0}});
    hasChanged = true;
    if (quest["isFinished"] == 1) player.report("daily quest done");
  }
  if (hasChanged) tellDailies(player);
  tellWaiting(player);
}

std::string accept(Visitor& player, const Json& asked) {
  Json* quest = find(player, asked["questID"]);
  if (!quest || (*quest)["isAccept"] == 1) return "[无法接取此任务|You can't accept this quest]";
  (*quest)["isAccept"] = 1;
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  Json* quest = find(player, asked["questID"]);
  if (!quest || (*quest)["isFinished"] != 1 || (*quest)["isBonusReceived"] == 1)
    return NOTHING_TO_CLAIM;
  (*quest)["isBonusReceived"] = 1;
  player.gain((*quest)["bonuses"]);
  return {};
}

std::string refresh(Visitor& player, const Json& parameters) {
  Json* quest = parameters.empty() ? nullptr : find(player, parameters[0]);
  if (!quest || (*quest)["isAccept"] == 1) return "[无法刷新此任务|You can't replace this quest]";
  player.role()["freeRefreshes"] = std::max(0, player.role().value("freeRefreshes", 0) - 1);
  const Json former = std::exchange((*quest)["questID"], 0);
  Json next = drawQuest(player);
  while (next["questID"] == former) next = drawQuest(player);
  *quest = next;
  tellDailies(player);
  return {};
}

Price refreshPrice(Visitor& player, const Json&) {
  return {player.role().value("freeRefreshes", 0) > 0 ? 0 : 10};
}

// Nothing says that a reward ends with its day.
void payUnclaimed(Visitor& player) {
  bool isAny = false;
  for (const Json& quest : quests(player)) {
    if (quest["isFinished"] != 1 || quest["isBonusReceived"] == 1) continue;
    player.gain(quest["bonuses"]);
    isAny = true;
  }
  if (isAny)
    inform(player,
           "[昨日未领取的每日任务奖励已发放|The daily quests' rewards that you left are yours]");
}

void renew(Visitor& player, const std::string&, const Json&) {
  payUnclaimed(player);
  quests(player) = Json::array();
  player.role()["freeRefreshes"] = player.realm.script.table("role")["freeRefreshes"];
  list(player, {});
  tellDailies(player);
}

const Requests REQUESTS{{"CG_REQUEST_DAILY_QUEST_LIST", list},
                        {"CG_RECEIVE_DAILY_QUEST", accept},
                        {"CG_RECEIVE_DAILY_QUEST_BONUS", claim}};
const Deeds DEEDS{{"", count}, {"new day", renew}};
const PaidActions PAID{{ConsumeType::DAILY_MISSION, {refreshPrice, refresh}}};

}  // namespace
