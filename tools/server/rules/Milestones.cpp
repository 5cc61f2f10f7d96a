// Rewards for the best weapon and the way up the tower. Both are told by the rules of those:
//
//   player.report("weapon level", {{"level", 12}});
//   player.report("tower gate", {{"floor", 3}, {"gate", 5}});
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "Turns.h"
#include "game/constant/WindowType.h"

namespace {

constexpr int NOT_YET = 1, REACHED = 2, CLAIMED = 3;
constexpr int CURRENCY = 1, ITEM = 2;

const Json& tableOf(const Visitor& player) { return player.realm.script.table("milestones"); }

// Of a level, or of a floor and a gate.
int rankOf(const std::string& standing) {
  const auto bar = standing.find('|');
  const int first = std::stoi(standing);
  return bar == std::string::npos ? first : first * 1000 + std::stoi(standing.substr(bar + 1));
}

Json& progress(Visitor& player, const std::string& panel) {
  Json& all = player.role()["milestones"];
  if (!all.contains(panel)) {
    all[panel] = {{"standing", panel == "1" ? "0" : "0|0"}, {"claimed", Json::array()}};
  }
  return all[panel];
}

int stateOf(const Json& own, int index, const Json& goal) {
  const Json& claimed = own["claimed"];
  if (std::find(claimed.begin(), claimed.end(), index) != claimed.end()) return CLAIMED;
  return rankOf(own["standing"]) >= rankOf(goal["reach"]) ? REACHED : NOT_YET;
}

Json briefOf(const Realm& realm, const Json& brings) {
  const int kind = std::stoi(brings.begin().key());
  const bool isItem = kind >= FIRST_GOODS;
  return {{"rewardType", isItem ? ITEM : CURRENCY},
          {"currencyType", isItem ? 0 : kind},
          {"iconId", isItem ? goodsOf(realm, kind)["icon"] : Json("")},
          {"value", brings.begin().value()}};
}

void tellPanel(Visitor& player, const std::string& panel) {
  const Json& own = progress(player, panel);
  const Json& kind = tableOf(player)[panel];
  Json rewards = Json::array();
  int current = -1, index = 0;
  for (const Json& goal : kind["goals"]) {
    const int state = stateOf(own, index, goal);
    if (current < 0 && state != CLAIMED) current = index;
    rewards.push_back({{"state", state},
                       {"rewardReason", kind["reason"]},
                       {"index", index++},
                       {"name", goal["reach"]},
                       {"briefs", {briefOf(player.realm, goal["brings"])}}});
  }
  player.say("GC_CHALLENGE_REWARD_PANEL", {{"panelId", std::stoi(panel)},
                                           {"leftTime", player.timers().left("milestones")},
                                           {"title", own["standing"]},
                                           {"rewards", rewards},
                                           {"curPost", std::max(current, 0)}});
}

std::string open(Visitor& player, const Json& asked) {
  const std::string panel = asked["panelId"].dump();
  if (!tableOf(player).contains(panel)) return "[没有此活动|No such event]";
  tellPanel(player, panel);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  for (const std::string panel : {"1", "2"}) {
    const Json& kind = tableOf(player)[panel];
    const int index = asked["rewardIndex"];
    if (kind["reason"] != asked["rewardReason"]) continue;
    if (index < 0 || index >= static_cast<int>(kind["goals"].size())) break;
    const Json& goal = kind["goals"][static_cast<std::size_t>(index)];
    Json& own = progress(player, panel);
    if (stateOf(own, index, goal) != REACHED) break;
    own["claimed"].push_back(index);
    player.gain(rewardsOf(player.realm, goal["brings"]));
    tellPanel(player, panel);
    return {};
  }
  return NOTHING_TO_CLAIM;
}

Claims::Entry reached(const char* panel) {
  return [panel](Visitor& player) {
    const Json& own = progress(player, panel);
    int index = 0;
    return std::ranges::any_of(tableOf(player)[panel]["goals"], [&](const Json& goal) {
      return stateOf(own, index++, goal) == REACHED;
    });
  };
}

// Nobody gets further once the days are over; what was reached can still be claimed.
void reach(Visitor& player, const std::string& panel, const std::string& standing) {
  Json& own = progress(player, panel);
  if (player.timers().left("milestones") == 0 || rankOf(standing) <= rankOf(own["standing"]))
    return;
  own["standing"] = standing;
}

void begin(Visitor& player, const std::string&, const Json&) {
  if (player.role().contains("milestones")) return;
  player.role()["milestones"] = Json::object();
  player.timers().start("milestones", 24h * tableOf(player)["days"].get<int>());
}

const Requests REQUESTS{{"CG_COMMON_REQUEST_PANEL", open}, {"CG_TAKE_REWARD_WITH_INDEX", claim}};
const Claims CLAIMS{{WindowType::WINDOW_WEAPON_LEVEL, reached("1")},
                    {WindowType::WINDOW_CHALLENGE_LEVEL, reached("2")}};
const Deeds DEEDS{{"login", begin},
                  {"weapon level", [](Visitor& player, const std::string&,
                                      const Json& of) { reach(player, "1", of["level"].dump()); }},
                  {"tower gate",
                   [](Visitor& player, const std::string&, const Json& of) {
                     reach(player, "2", of["floor"].dump() + "|" + of["gate"].dump());
                   }},
                  {"show milestones", [](Visitor& player, const std::string&, const Json&) {
                     reach(player, "1", "12");
                     reach(player, "2", "3|2");
                   }}};

}  // namespace
