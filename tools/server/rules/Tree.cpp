// The money tree: water lets it grow and bear gold, which can be picked once it is ripe.
#include <numeric>

#include "Luck.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int PLACES = 13, CAN_BE_PICKED = 2;

const Json& treeOf(const Realm& realm) { return gameOf(realm, "tree"); }

Json& own(Visitor& player) {
  Json& tree = activityOf(player, "tree");
  if (tree.empty()) {
    tree = {{"level", 1},
            {"exp", 0},
            {"freeLeft", treeOf(player.realm)["free"]},
            {"fruits", std::vector<int>(PLACES, 0)}};
  }
  return tree;
}

const Json& levelOf(Visitor& player) {
  return treeOf(player.realm)["levels"][own(player)["level"].get<std::size_t>() - 1];
}

bool isRipe(Visitor& player) {
  const std::vector<int> fruits = own(player)["fruits"];
  return std::accumulate(fruits.begin(), fruits.end(), 0) >= treeOf(player.realm)["ripe"];
}

void tellTree(Visitor& player) {
  const Json& table = treeOf(player.realm);
  const Json& tree = own(player);
  Json options = Json::array(), rewards = Json::array(), lines = Json::array();
  for (Json option : table["options"]) {
    option["freeCount"] = option["waterCount"] == 1 ? tree["freeLeft"] : Json(0);
    options.push_back(option);
  }
  for (const Json& reward : levelOf(player)["brings"]) {
    rewards.push_back({{"rewardType", 1},
                       {"currencyType", std::stoi(reward[0].get<std::string>())},
                       {"iconId", reward[0]},
                       {"value", reward[1]},
                       {"extraInfo", {{"name", reward[2]}}}});
  }
  for (const Json& level : table["levels"]) lines.push_back(level["line"]);
  player.say("GC_MONEY_TREE_PANEL", {{"intentionId", intentionOf(player.realm, "tree")},
                                     {"leftTime", secondsLeft(player.realm, "tree")},
                                     {"treeLevel", tree["level"]},
                                     {"treeCurExp", tree["exp"]},
                                     {"treeTotalExp", levelOf(player)["exp"]},
                                     {"waterBrief", options},
                                     {"rewardState", isRipe(player) ? CAN_BE_PICKED : 1},
                                     {"rewardBriefs", rewards},
                                     {"rewardDetails", lines},
                                     {"desc", table["rules"]},
                                     {"fruits", tree["fruits"]}});
}

const Json* optionOf(const Realm& realm, const Json& parameters) {
  const Json& options = treeOf(realm)["options"];
  const int place = parameters.empty() ? -1 : parameters[0].get<int>();
  return place >= 0 && place < static_cast<int>(options.size())
             ? &options[static_cast<std::size_t>(place)]
             : nullptr;
}

bool isFree(Visitor& player, const Json& option) {
  return option["waterCount"] == 1 && own(player)["freeLeft"] > 0;
}

Price priceOf(Visitor& player, const Json& parameters) {
  const Json* option = optionOf(player.realm, parameters);
  return {option && !isFree(player, *option) ? (*option)["gold"].get<int>() : 0};
}

void grow(Visitor& player, int experience) {
  Json& tree = own(player);
  int held = tree["exp"].get<int>() + experience;
  for (int next; (next = levelOf(player)["exp"]) > 0 && held >= next; held -= next)
    tree["level"] = tree["level"].get<int>() + 1;
  tree["exp"] = levelOf(player)["exp"] > 0 ? held : 0;
}

std::string water(Visitor& player, const Json& parameters) {
  const Json* option = optionOf(player.realm, parameters);
  if (!isOn(player.realm, "tree")) return OVER;
  if (!option) return "[无法浇水|You can't water it so]";
  Json& tree = own(player);
  if (isFree(player, *option)) tree["freeLeft"] = tree["freeLeft"].get<int>() - 1;
  const int times = (*option)["waterCount"];
  for (int i = 0; i < times; ++i) {
    Json& fruit = tree["fruits"][static_cast<std::size_t>(player.realm.draw(PLACES))];
    fruit = fruit.get<int>() + 1;
  }
  grow(player, times);
  tellTree(player);
  return {};
}

std::string pick(Visitor& player, const Json&) {
  if (!isOn(player.realm, "tree")) return OVER;
  if (!isRipe(player)) return "[果实尚未成熟|The fruit isn't ripe]";
  own(player)["fruits"] = std::vector<int>(PLACES, 0);
  for (const Json& reward : levelOf(player)["brings"])
    player.gain(std::stoi(reward[0].get<std::string>()), reward[1].get<int>());
  tellTree(player);
  return {};
}

const Panels PANELS{{"tree", tellTree}};
const Requests REQUESTS{{"CG_PICK", pick}};
const PaidActions PAID{{ConsumeType::MONEY_TREE_WATER, {priceOf, water}}};

}  // namespace
