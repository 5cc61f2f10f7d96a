// What comes with new levels: heroes' tribute, which waits to be claimed, and gift bags, which are
// on sale for a time.
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "Turns.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr const char *TRIBUTES = "tributes", *BAG = "level bag";

enum State { NOT_YET, CLAIMABLE, CLAIMED };

const Json& table(const Visitor& player) { return player.realm.script.table("levelgifts"); }
int levelOf(Visitor& player) { return player.number(ROLEBASE_LEVEL); }

bool holds(Visitor& player, const char* list, const Json& what) {
  const Json& all = player.role()[list];
  return std::find(all.begin(), all.end(), what) != all.end();
}

State stateOf(Visitor& player, int index) {
  if (holds(player, "tributes", index)) return CLAIMED;
  return levelOf(player) >= table(player)["tributes"][static_cast<std::size_t>(index)]["level"]
             ? CLAIMABLE
             : NOT_YET;
}

// They come for some days, which begin with the first look at their page and anew with the first
// one that is claimed.
void beginDays(Visitor& player) {
  player.timers().start(TRIBUTES, 24h * table(player)["days"].get<int>());
}
bool isOver(Visitor& player) {
  return player.role()["tributesBegun"] && !player.role()["tributes"].empty() &&
         player.timers().left(TRIBUTES) == 0;
}

void closeOnceOver(Visitor& player) {
  if (isOver(player))
    player.say("GC_CLOSE_FUNC_LIST", {{"functions", {WindowType::WINDOW_REWARD}}});
}

// The bar counts what has been claimed; its steps are the sums that the first heroes make.
std::string tellTributes(Visitor& player, const Json&) {
  constexpr std::size_t STEPS = 8;
  if (!std::exchange(player.role()["tributesBegun"], true).get<bool>())
    beginDays(player);
  Json cards = Json::array(), steps = Json::array();
  int sum = 0, claimed = 0;
  for (const Json& tribute : table(player)["tributes"]) {
    const int index = static_cast<int>(cards.size()), gold = tribute["gold"];
    const State state = stateOf(player, index);
    if (state == CLAIMED) claimed += gold;
    sum += gold;
    if (steps.size() < STEPS) steps.push_back(sum);
    const Json& hero = player.realm.script.table("heroes")["heroes"][tribute["hero"].dump()];
    cards.push_back({{"state", state},
                     {"headId", hero["face"]},
                     {"name", hero["name"]},
                     {"count", gold},
                     {"extraInfo", {{"level", tribute["level"]}}}});
  }
  player.say("GC_CLEARANCE_PANEL", {{"leftTime", player.timers().left(TRIBUTES)},
                                    {"calibers", steps},
                                    {"curCaliber", claimed},
                                    {"infoes", cards}});
  return {};
}

bool hasTribute(Visitor& player) {
  int index = 0;
  return !isOver(player) && std::ranges::any_of(table(player)["tributes"], [&](const Json&) {
    return stateOf(player, index++) == CLAIMABLE;
  });
}

std::string claimTribute(Visitor& player, const Json& asked) {
  const int index = asked["index"], count = static_cast<int>(table(player)["tributes"].size());
  if (index < 0 || index >= count || stateOf(player, index) != CLAIMABLE || isOver(player))
    return NOTHING_TO_CLAIM;
  const int gold = table(player)["tributes"][static_cast<std::size_t>(index)]["gold"];
  if (player.role()["tributes"].empty()) beginDays(player);
  player.role()["tributes"].push_back(index);
  player.gain(CapitalType::TYPE_GOLD_GIFT, gold);
  player.say("GC_ADD_MONEY_NOTICE", {{"amount", gold}});
  return tellTributes(player, {});
}

// Each bag's sale begins when its level is reached.
void putOnSale(Visitor& player) {
  for (const auto& [id, bag] : table(player)["bags"].items()) {
    if (levelOf(player) < bag["level"] || holds(player, "levelBags", id)) continue;
    player.role()["levelBags"].push_back(id);
    player.timers().start(BAG, 60s * bag["minutes"].get<int>(), id);
  }
}

Json describe(Visitor& player, const std::string& id) {
  const Json& bag = table(player)["bags"][id];
  return {{"bagID", std::stoi(id)},
          {"bagLvl", bag["level"]},
          {"cost", bag["gold"]},
          {"lastTime", player.timers().left(BAG, id)}};
}

std::string tellBags(Visitor& player, const Json&) {
  putOnSale(player);
  Json bags = Json::array();
  for (const Json& id : player.role()["levelBags"]) {
    if (!holds(player, "boughtBags", id)) bags.push_back(describe(player, id));
  }
  player.say("GC_LIMIT_SALE_PANEL", {{"allBags", bags}});
  return {};
}

bool isOnSale(Visitor& player, const std::string& id) {
  return player.timers().left(BAG, id) > 0 && !holds(player, "boughtBags", id);
}

bool isAnyOnSale(Visitor& player) {
  putOnSale(player);
  return std::ranges::any_of(player.role()["levelBags"],
                             [&](const Json& id) { return isOnSale(player, id); });
}

std::string tellBag(Visitor& player, const Json& asked) {
  const std::string id = asked["bagId"].dump();
  if (!isOnSale(player, id)) return "[礼包已过期|This gift has expired]";
  Json bag = describe(player, id);
  bag["bonus"] = rewardsOf(player.realm, table(player)["bags"][id]["brings"]);
  player.say("GC_LIMIT_SALE_BAG_DELTAIL", {{"oneBags", bag}});
  return {};
}

Price bagPrice(Visitor& player, const Json& parameters) {
  const Json& bags = table(player)["bags"];
  const std::string id = parameters.empty() ? "" : parameters[0].dump();
  return {bags.contains(id) ? bags[id]["gold"].get<int>() : 0};
}

std::string buyBag(Visitor& player, const Json& parameters) {
  const std::string id = parameters.empty() ? "" : parameters[0].dump();
  if (!isOnSale(player, id)) return "[礼包已过期|This gift has expired]";
  player.role()["boughtBags"].push_back(id);
  player.gain(rewardsOf(player.realm, table(player)["bags"][id]["brings"]));
  player.say("GC_BUY_LIMIT_SALE_BAG_SUCCESS", {{"bagId", std::stoi(id)}, {"bagNum", 1}});
  return {};
}

const Requests REQUESTS{{"CG_CLEARANCE_PANEL", tellTributes},
                        {"CG_REWARD_CLEARANCE", claimTribute},
                        {"CG_SHOW_LIMIT_SALE_BAG_PANEL", tellBags},
                        {"CG_GET_LIMIT_SALE_BAG_DELTAIL", tellBag}};
const PaidActions PAID{{ConsumeType::LV_GIFTBUY, {bagPrice, buyBag}}};
const RoleEnds ENDS{{TRIBUTES, [](Visitor& player, const Json&) { closeOnceOver(player); }},
                    {BAG, [](Visitor& player, const Json&) { tellTurns(player); }}};
const Claims CLAIMS{{WindowType::WINDOW_REWARD, hasTribute}};
const Turns TURNS{{GameFuncType::OPEN_LVGIFTPACKET, isAnyOnSale}};
const Deeds DEEDS{
    {"login", [](Visitor& player, const std::string&, const Json&) { closeOnceOver(player); }}};

}  // namespace
