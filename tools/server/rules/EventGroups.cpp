// Events in groups, with a gift that is claimed once.
#include "../Realm.h"
#include "Prizes.h"

namespace {

const Json& groups(const Realm& realm) { return realm.script.table("groups"); }

void tellGroups(Visitor& player, const std::string&, const Json&) {
  Json list = Json::array();
  for (const auto& [id, group] : groups(player.realm).items())
    list.push_back({{"groupId", std::stoi(id)}, {"iconId", id}, {"desc", group["text"]}});
  player.say("GC_INTENTION_PANEL", {{"intentionGroups", list}});
}

std::string openGroup(Visitor& player, const Json& asked) {
  const std::string id = asked["groupId"].dump();
  if (!groups(player.realm).contains(id)) return "[没有此类活动|No such events]";
  Json list = Json::array();
  for (const Json& event : groups(player.realm)[id]["events"])
    list.push_back(
        {{"intentionType", event["id"]}, {"markId", event["mark"]}, {"name", event["name"]}});
  player.say("GC_INTENTION_GROUP_OPEN_SERVER", {{"intentionBriefs", list}});
  return {};
}

const Json& eventOf(const Realm& realm, const Json& id) {
  for (const Json& group : groups(realm)) {
    for (const Json& event : group["events"]) {
      if (event["id"] == id) return event;
    }
  }
  throw std::out_of_range("no such event");
}

enum RewardState { NONE = 0, UNEARNED = 1, EARNED = 2, CLAIMED = 3 };

RewardState stateOf(Visitor& player, const Json& event) {
  if (!event.contains("prizes")) return NONE;
  if (player.role()["claimedEvents"].contains(event["id"].dump())) return CLAIMED;
  return player.number(ROLEBASE_LEVEL) >= event["level"] ? EARNED : UNEARNED;
}

std::string tellEvent(Visitor& player, const Json& asked) {
  const Json& event = eventOf(player.realm, asked["intentionType"]);
  player.say("GC_INTENTION_DETAIL", {{"intentionType", event["id"]},
                                     {"name", event["name"]},
                                     {"desc", event["text"]},
                                     {"rewardState", stateOf(player, event)}});
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const Json& event = eventOf(player.realm, asked["intentionType"]);
  if (stateOf(player, event) != EARNED) return NOTHING_TO_CLAIM;
  if (const std::string refusal = givePrizes(player, event["prizes"]); !refusal.empty())
    return refusal;
  player.role()["claimedEvents"][event["id"].dump()] = true;
  return tellEvent(player, asked);
}

const Requests REQUESTS{{"CG_INTENTION_GROUP", openGroup},
                        {"CG_INTENTION_OPEN_SERVER_DETAIL", tellEvent},
                        {"CG_INTENTION_REWARD", claim}};
const Deeds DEEDS{{"CG_INTENTION_PANEL", tellGroups}};

}  // namespace
