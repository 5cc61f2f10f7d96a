// The bazaar, where silver buys materials a few times an hour, and the black market, where one
// material is given for another until the waits are too long.
#include <algorithm>

#include "../Realm.h"
#include "Materials.h"
#include "World.h"
#include "game/constant/ConsumeType.h"

namespace {

using namespace MaterialType;

constexpr int STALLS = 3, MOST_PURCHASES = 10, BEST_QUALITY = 5;
constexpr int JIANGLING = 31, HANZHONG = 24;  // whoever holds them trades better
constexpr std::chrono::minutes NEW_GOODS = 1h, NEW_PURCHASE = 5min, LOCKED = 1h;

struct Ware {
  int material, amount, silver;  // at the lowest quality
};
constexpr Ware WARES[] = {
    {TYPE_WOOD, 400, 500}, {TYPE_FOOD, 400, 500}, {TYPE_STEEL, 40, 600}, {TYPE_SOLDIERS, 1, 400}};

struct Swap {
  int given, amount;
  Ware had[2];  // whose silver nobody pays
};
constexpr Swap SWAPS[] = {{TYPE_WOOD, 1000, {{TYPE_SILVER, 800, 0}, {TYPE_FOOD, 900, 0}}},
                          {TYPE_FOOD, 1000, {{TYPE_SILVER, 800, 0}, {TYPE_WOOD, 900, 0}}},
                          {TYPE_STEEL, 100, {{TYPE_SILVER, 1000, 0}, {TYPE_SOLDIERS, 2, 0}}}};

Json& bazaarOf(Visitor& player) {
  Json& bazaar = player.role()["bazaar"];
  if (bazaar.is_null()) bazaar = {{"left", MOST_PURCHASES}, {"made", 0}, {"isDoubled", false}};
  if (player.timers().left("bazaar") > 0) return bazaar;
  player.timers().start("bazaar", NEW_GOODS);
  bazaar["goods"] = Json::array();
  const int first = player.realm.draw(static_cast<int>(std::size(WARES)));
  for (int i = 0; i < STALLS; ++i) {
    const Ware& ware = WARES[static_cast<std::size_t>(first + i) % std::size(WARES)];
    const int quality = 1 + player.realm.draw(BEST_QUALITY), id = bazaar["made"].get<int>() + 1;
    bazaar["made"] = id;
    bazaar["goods"].push_back({{"itemID", id},
                               {"materialType", ware.material},
                               {"materialAmount", ware.amount * (4 + quality) / 5},
                               {"silverCost", ware.silver},
                               {"quality", quality}});
  }
  return bazaar;
}

// What he has been told is what he gets, even if the city falls in the meantime.
Json goodsFor(const Json& bazaar) {
  Json goods = bazaar["goods"];
  for (Json& one : goods) {
    if (bazaar["isDoubled"]) one["materialAmount"] = 2 * one["materialAmount"].get<int>();
  }
  return goods;
}

std::string tellBazaar(Visitor& player, const Json&) {
  Json& bazaar = bazaarOf(player);
  bazaar["isDoubled"] = isOwn(player, JIANGLING);
  player.say("GC_BAZAAR_LIST", {{"items", goodsFor(bazaar)},
                                {"leftBuyTimes", bazaar["left"]},
                                {"maxBuyTimes", MOST_PURCHASES},
                                {"buyTimeRecoverInterval", NEW_PURCHASE.count()},
                                {"itemRefreshLeftTime", player.timers().left("bazaar")},
                                {"specialCityID", JIANGLING},
                                {"specialCityName", cityName(JIANGLING)},
                                {"isSpecialCityUnlock", bazaar["isDoubled"] ? 1 : 0}});
  return {};
}

std::string buy(Visitor& player, const Json& asked) {
  Json& bazaar = bazaarOf(player);
  const Json goods = goodsFor(bazaar);
  const auto ware = std::ranges::find_if(
      goods, [&](const Json& one) { return one["itemID"] == asked["itemID"]; });
  if (ware == goods.end()) return "[货物已更换|These goods are gone]";
  if (bazaar["left"] <= 0) return "[购买次数已用完|No purchases left]";
  const std::string lacks = player.pay(Price{(*ware)["silverCost"], CapitalType::TYPE_SILVER});
  if (!lacks.empty()) return lacks;
  player.gain(currencyOf((*ware)["materialType"]), (*ware)["materialAmount"]);
  bazaar["left"] = bazaar["left"].get<int>() - 1;
  if (player.timers().left("bazaar purchase") == 0)
    player.timers().start("bazaar purchase", NEW_PURCHASE);
  player.say("GC_BUY_BAZAAR_ITEM_RESULT", {{"boughtMaterialType", (*ware)["materialType"]},
                                           {"boughtAmount", (*ware)["materialAmount"]}});
  return tellBazaar(player, {});
}

void bringPurchase(Visitor& player, const Json&) {
  Json& left = player.role()["bazaar"]["left"];
  left = std::min(MOST_PURCHASES, left.get<int>() + 1);
  if (left < MOST_PURCHASES) player.timers().start("bazaar purchase", NEW_PURCHASE);
}

std::string tellBlackMarket(Visitor& player, const Json&) {
  Json swaps = Json::array();
  for (const Swap& swap : SWAPS) {
    Json had = Json::array();
    for (const Ware& ware : swap.had)
      had.push_back({{"materialType", ware.material}, {"materialAmount", ware.amount}});
    swaps.push_back({{"typeOfMaterialForExchange", swap.given},
                     {"amountOfMaterialForExchange", swap.amount},
                     {"materialWillExchange", had}});
  }
  player.say("GC_BLACK_MARKET_LIST", {{"exchangeConfigs", swaps},
                                      {"specialCityID", HANZHONG},
                                      {"specialCityName", cityName(HANZHONG)},
                                      {"isSpecialCityUnlock", isOwn(player, HANZHONG) ? 1 : 0},
                                      {"leftExchangeCDTime", player.timers().left("exchange")}});
  return {};
}

void tellWait(Visitor& player) {
  player.say("GC_BLACK_MARKET_CD_TIME_UPDATE",
             {{"leftExchangeCDTime", player.timers().left("exchange")}});
}

std::string exchange(Visitor& player, const Json& asked) {
  const std::chrono::seconds left(player.timers().left("exchange"));
  if (left > LOCKED) return "[兑换尚在冷却|Wait before you exchange again]";
  for (const Swap& swap : SWAPS) {
    if (swap.given != asked["typeOfMaterialForExchange"]) continue;
    for (const Ware& ware : swap.had) {
      if (ware.material != asked["typeOfMaterialToExChange"]) continue;
      const std::string lacks = player.pay(Price{swap.amount, currencyOf(swap.given)});
      if (!lacks.empty()) return lacks;
      player.gain(currencyOf(ware.material), ware.amount);
      player.timers().start("exchange", left + (isOwn(player, HANZHONG) ? 10min : 20min));
      player.say("GC_BLACK_MARKET_EXCHANGE", {{"typeOfMaterialToExChange", ware.material},
                                              {"countOfMaterialToExChange", ware.amount}});
      tellWait(player);
      return {};
    }
  }
  return "[没有这种兑换|No such exchange]";
}

Price hurryPrice(Visitor& player, const Json&) {
  return {(player.timers().left("exchange") + 59) / 60};
}

std::string hurry(Visitor& player, const Json&) {
  player.timers().stop("exchange");
  tellWait(player);
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_BAZAAR_LIST", tellBazaar},
                        {"CG_BUY_BAZAAR_ITEM", buy},
                        {"CG_REQUEST_BLACK_MARKET_LIST", tellBlackMarket},
                        {"CG_BLACK_MARKET_EXCHANGE", exchange}};
const PaidActions PAID{{ConsumeType::BLACK_MARKET_CD, {hurryPrice, hurry}}};
const RoleEnds ENDS{{"bazaar purchase", bringPurchase}};

}  // namespace
