// The dragon's treasure: a prize for each pick, and coupons for many in one day.
#include "../Realm.h"
#include "Days.h"
#include "Goods.h"
#include "Items.h"
#include "Letters.h"
#include "Prizes.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int FREE_A_DAY = 3, GOLD = 10, TOKEN = 5027;
constexpr std::pair<int, int> COUPONS[] = {{5, 5},   {10, 10}, {20, 20},
                                           {30, 30}, {40, 40}, {50, 60}};

// What lies beneath the cells: kinds of rewards below 1000, goods above.
constexpr std::pair<int, int> POOL[] = {
    {3, 2000}, {4, 1500}, {7, 1500}, {5, 100},  {2, 20},   {5001, 2}, {5002, 1}, {1004, 1},
    {3, 8000}, {8, 10},   {5021, 2}, {5501, 1}, {6101, 1}, {1605, 1}, {2, 100},  {1711, 1}};

Json& stateOf(Visitor& player) {
  Json& state = player.role()["treasure"];
  if (state.is_null())
    state = {{"free", FREE_A_DAY}, {"today", 0}, {"claimed", 0}, {"prize", nullptr}};
  return state;
}

Json prizeOf(const Visitor& player, std::pair<int, int> won) {
  const bool isItem = won.first >= FIRST_GOODS;
  return {{"prizeType", isItem ? PRIZE_GOODS : PRIZE_CURRENCY},
          {"iconId", std::to_string(won.first)},
          {"itemName", isItem ? goodsOf(player.realm, won.first)["name"] : Json("")},
          {"amount", won.second}};
}

int couponsLeft(Visitor& player) {
  const Json& state = stateOf(player);
  int won = 0;
  for (const auto& [needed, coupons] : COUPONS) won += state["today"] >= needed ? coupons : 0;
  return won - state["claimed"].get<int>();
}

Json tokens(Visitor& player) { return {{"dragonItemCount", countGoods(player, TOKEN)}}; }

std::string tellBoard(Visitor& player, const Json&) {
  const Json& state = stateOf(player);
  Json pool = Json::array(), steps = Json::array();
  for (const auto& prize : POOL) pool.push_back(prizeOf(player, prize));
  for (const auto& [needed, coupons] : COUPONS)
    steps.push_back({{"levelNeed", needed}, {"levelReward", coupons}});
  const Json& won = state["prize"];
  player.say("GC_DRAGON_TREASURE",
             {{"rewardDetails", pool},
              {"result", won.is_null() ? Json::object() : prizeOf(player, {won[0], won[1]})},
              {"freeTimes", state["free"]},
              {"gold", GOLD},
              {"desc",
               {"[每次翻开一格，得一件珍宝。|Each pick turns one tile and wins its treasure.]",
                "[每日可免费寻宝三次，其后耗费寻宝令或金币。|Three picks a day are free, then "
                "tokens or gold pay.]",
                "[当日寻宝越多，可领点券越多。|The more you pick in a day, the more coupons you "
                "can claim.]"}},
              {"todayCount", state["today"]},
              {"extraReward", steps},
              {"remainExtraReward", couponsLeft(player)},
              {"extraInfo", tokens(player)}});
  return {};
}

Price priceOf(Visitor& player, const Json&) {
  return {stateOf(player)["free"] > 0 || countGoods(player, TOKEN) > 0 ? 0 : GOLD};
}

std::string pick(Visitor& player, const Json& parameters) {
  Json& state = stateOf(player);
  if (!state["prize"].is_null()) return "[请先收取宝物|Collect your treasure first]";
  if (parameters.empty()) return "[请选择一格|Choose a tile]";
  if (state["free"] > 0) {
    state["free"] = state["free"].get<int>() - 1;
  } else {
    payGoods(player, TOKEN);
  }
  const auto& won = POOL[player.realm.draw(static_cast<int>(std::size(POOL)))];
  state["prize"] = {won.first, won.second};
  state["today"] = state["today"].get<int>() + 1;
  player.say("GC_DRAGON_TREASURE_RANDOM", {{"result", prizeOf(player, won)},
                                           {"freeTimes", state["free"]},
                                           {"gold", GOLD},
                                           {"todayCount", state["today"]},
                                           {"remainExtraReward", couponsLeft(player)},
                                           {"index", parameters[0]},
                                           {"extraInfo", tokens(player)}});
  return {};
}

std::string collect(Visitor& player, const Json&) {
  const Json prize = std::exchange(stateOf(player)["prize"], nullptr);
  if (prize.is_null()) return "[没有宝物可收取|There is nothing to collect]";
  player.gain(rewardsOf(player.realm, {{prize[0].dump(), prize[1]}}));
  player.say("GC_DRAGON_TREASURE_GET", {{"canGet", 0}, {"extraInfo", tokens(player)}});
  return {};
}

std::string claimCoupons(Visitor& player, const Json&) {
  const int coupons = couponsLeft(player);
  if (coupons <= 0) return "[没有可领点券|No coupons to claim]";
  stateOf(player)["claimed"] = stateOf(player)["claimed"].get<int>() + coupons;
  player.gain(CapitalType::TYPE_COUPON, coupons);
  player.say("GC_GET_DRAGON_TREASURE_EXTRA_REWARD",
             {{"remainExtraReward", 0}, {"extraInfo", tokens(player)}});
  return {};
}

// Nothing says that they end with their day.
void payUnclaimed(Visitor& player) {
  const int coupons = couponsLeft(player);
  if (coupons == 0) return;
  player.gain(CapitalType::TYPE_COUPON, coupons);
  inform(player,
         "[昨日寻宝未领取的点券已发放：+|Paid: your unclaimed coupons of the treasure hunt: +]" +
             std::to_string(coupons));
}

const Requests REQUESTS{{"CG_DRAGON_TREASURE", tellBoard},
                        {"CG_DRAGON_TREASURE_GET", collect},
                        {"CG_GET_DRAGON_TREASURE_EXTRA_REWARD", claimCoupons}};
const DailyAnswers DAILY_ANSWERS{"CG_DRAGON_TREASURE"};
const PaidActions PAID{{ConsumeType::TREASURE_CONSUME, {priceOf, pick}}};
const Deeds DEEDS{{"new day", [](Visitor& player, const std::string&, const Json&) {
                     payUnclaimed(player);
                     stateOf(player).update({{"free", FREE_A_DAY}, {"today", 0}, {"claimed", 0}});
                   }}};

}  // namespace
