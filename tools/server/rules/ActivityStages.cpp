// What the list of activities says of each, and the rewards that are claimed there, stage by stage.
#include "ActivityStages.h"

#include "Activities.h"
#include "Prizes.h"
#include "game/constant/CapitalType.h"

namespace {

enum ShowType { TEXT_AND_GO = 0, STAGES = 1, TEXT = 3 };
enum StageState { FAR = 0, NEXT = 1, REACHED = 2, CLAIMED = 3 };

const Json& calendar(const Realm& realm) { return realm.script.table("activities"); }

int progressOf(Visitor& player, const std::string& name) {
  const Json& activity = calendar(player.realm)[name];
  return activity.value("counts", "") == "level" ? player.number(ROLEBASE_LEVEL)
                                                 : activityOf(player, name).value("count", 0);
}

// Of the stages that aren't reached only the next one has a button.
std::vector<StageState> statesOf(Visitor& player, const std::string& name) {
  const int progress = progressOf(player, name);
  const Json claimed = activityOf(player, name).value("claimed", Json::object());
  std::vector<StageState> states;
  for (const Json& stage : calendar(player.realm)[name].value("stages", Json::array())) {
    const bool isReached = stage["goal"] <= progress;
    const bool isNext = states.empty() || states.back() >= REACHED;
    states.push_back(claimed.contains(std::to_string(states.size())) ? CLAIMED
                     : isReached                                     ? REACHED
                     : isNext                                        ? NEXT
                                                                     : FAR);
  }
  return states;
}

Json rewardsOf(Visitor& player, const std::string& name) {
  Json rewards = Json::array();
  const std::vector<StageState> states = statesOf(player, name);
  for (const Json& stage : calendar(player.realm)[name].value("stages", Json::array())) {
    const std::size_t index = rewards.size();
    const bool isClaimed = states[index] == CLAIMED;
    rewards.push_back({{"title", stage["title"]},
                       {"state", states[index]},
                       {"rewardId", index},
                       {"rewardDetails", stage["rewardDetails"]},
                       {"buttonName", isClaimed ? "[已领取|Claimed]" : "[领取|Claim]"}});
  }
  return rewards;
}

std::string withNumber(std::string text, int number) {
  for (std::size_t at = 0; (at = text.find("{0}", at)) != text.npos;)
    text.replace(at, 3, std::to_string(number));
  return text;
}

void tellStages(Visitor& player, const std::string& name) {
  const Json& activity = calendar(player.realm)[name];
  const bool hasStages = activity.contains("stages");
  const std::string progress =
      hasStages ? withNumber(activity["progress"], progressOf(player, name)) : "";
  player.say("GC_INTENTIONB_DETAIL", {{"intentionType", activity["type"]},
                                      {"intentionId", activity["id"]},
                                      {"desc", activity["text"]},
                                      {"showType", hasStages                        ? STAGES
                                                   : activity.value("panel", false) ? TEXT_AND_GO
                                                                                    : TEXT},
                                      {"rewards", rewardsOf(player, name)},
                                      {"achievement", progress},
                                      {"timerTitle", "[剩余时间：|Time left: ]"},
                                      {"leftTime", secondsLeft(player.realm, name)}});
}

std::string look(Visitor& player, const Json& asked) {
  const std::string name = activityIn(player.realm, asked);
  if (!isOn(player.realm, name)) return OVER;
  tellStages(player, name);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const std::string name = activityIn(player.realm, asked);
  if (!isOn(player.realm, name)) return OVER;
  const int index = asked["rewardId"];
  const std::vector<StageState> states = statesOf(player, name);
  if (index < 0 || index >= static_cast<int>(states.size()) || states[index] != REACHED)
    return NOTHING_TO_CLAIM;
  const std::string refusal =
      givePrizes(player, calendar(player.realm)[name]["stages"][index]["rewardDetails"]);
  if (!refusal.empty()) return refusal;
  activityOf(player, name)["claimed"][std::to_string(index)] = true;
  tellStages(player, name);
  tellActivityBadge(player);
  return {};
}

void countGold(Visitor& player, const std::string&, const Json& paid) {
  const int currency = paid["currency"];
  if (currency != CapitalType::TYPE_GOLD_CHARGE && currency != CapitalType::TYPE_GOLD_GIFT) return;
  for (const auto& [name, activity] : calendar(player.realm).items()) {
    if (activity.value("counts", "") != "gold" || !isOn(player.realm, name)) continue;
    Json& own = activityOf(player, name);
    own["count"] = own.value("count", 0) + paid["amount"].get<int>();
  }
  tellActivityBadge(player);
}

const Requests REQUESTS{{"CG_INTENTIONB_DETAIL", look}, {"CG_INTENTIONB_REWARD", claim}};
const Deeds DEEDS{{"spent", countGold}};

}  // namespace

int stagesThatWait(Visitor& player) {
  int count = 0;
  for (const auto& [name, activity] : calendar(player.realm).items()) {
    if (!isOn(player.realm, name)) continue;
    for (const StageState state : statesOf(player, name)) count += state == REACHED ? 1 : 0;
  }
  return count;
}
