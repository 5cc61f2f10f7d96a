// The travelling merchant: six articles, each of which is sold once, and new ones every four hours.
#include <algorithm>

#include "../Realm.h"
#include "Days.h"
#include "Goods.h"
#include "Items.h"
#include "Materials.h"
#include "game/constant/ConsumeType.h"

namespace {

using namespace CapitalType;

constexpr int MATERIAL = 0, ITEM = 1, REFRESHES = 3, REFRESH = 20;
constexpr auto RESTOCK = 4h;
constexpr const char* CLOCK = "peddler";
const std::string SOLD_OUT = "[此物已售罄|This is sold out]";

struct Article {
  int type, id, count, currency, price;  // materials by their kind, items by their template
};

// What may lie in each of his places.
constexpr Article STOCK[][3] = {{{ITEM, 5021, 5, TYPE_GOLD_CHARGE, 20},
                                 {ITEM, 5023, 1, TYPE_GOLD_CHARGE, 15},
                                 {ITEM, 5027, 2, TYPE_GOLD_CHARGE, 18}},
                                {{ITEM, 5001, 3, TYPE_SILVER, 900},
                                 {ITEM, 5004, 2, TYPE_SILVER, 800},
                                 {ITEM, 5006, 2, TYPE_SILVER, 800}},
                                {{MATERIAL, MaterialType::TYPE_STEEL, 200, TYPE_WOOD, 3000},
                                 {MATERIAL, MaterialType::TYPE_STEEL, 200, TYPE_FOOD, 3000},
                                 {MATERIAL, MaterialType::TYPE_SILVER, 2500, TYPE_FOOD, 3000}},
                                {{MATERIAL, MaterialType::TYPE_HERO_SPIRIT, 200, TYPE_COUPON, 8},
                                 {MATERIAL, MaterialType::TYPE_PURIFY_STEEL, 30, TYPE_COUPON, 6},
                                 {ITEM, 5022, 1, TYPE_COUPON, 10}},
                                {{ITEM, 1604, 1, TYPE_SILVER, 4000},
                                 {ITEM, 1603, 1, TYPE_SILVER, 2400},
                                 {ITEM, 5003, 1, TYPE_SILVER, 1500}},
                                {{ITEM, 5044, 1, TYPE_GOLD_CHARGE, 60},
                                 {ITEM, 5045, 1, TYPE_GOLD_CHARGE, 120},
                                 {ITEM, 5009, 10, TYPE_GOLD_CHARGE, 50}}};
constexpr int PLACES = static_cast<int>(std::size(STOCK));

const char* nameOf(int material) {
  constexpr std::pair<int, const char*> NAMES[] = {
      {MaterialType::TYPE_SILVER, "[银币|Silver]"},
      {MaterialType::TYPE_STEEL, "[镔铁|Steel]"},
      {MaterialType::TYPE_HERO_SPIRIT, "[武魂|Hero spirit]"},
      {MaterialType::TYPE_PURIFY_STEEL, "[精钢|Refined steel]"}};
  return std::ranges::find(NAMES, material, &std::pair<int, const char*>::first)->second;
}

void restock(Visitor& player, Json& peddler) {
  peddler["goods"] = Json::array();
  for (int place = 0; place < PLACES; ++place)
    peddler["goods"].push_back({{"which", player.realm.draw(3)}, {"soldOut", 0}});
  player.timers().start(CLOCK, RESTOCK);
}

Json& peddlerOf(Visitor& player) {
  Json& peddler = player.role()["peddler"];
  if (peddler.is_null()) {
    peddler = {{"refreshes", REFRESHES}};
    restock(player, peddler);
  }
  return peddler;
}

// By its number from 1 on, or null.
Json* placeOf(Visitor& player, const Json& parameters) {
  const int index = parameters.empty() ? 0 : parameters[0].get<int>();
  Json& goods = peddlerOf(player)["goods"];
  return index < 1 || index > PLACES ? nullptr : &goods[static_cast<std::size_t>(index) - 1];
}

const Article& articleAt(int index, const Json& place) {
  return STOCK[index - 1][place["which"].get<int>()];
}

Json infoOf(const Visitor& player, int index, const Json& place) {
  const Article& article = articleAt(index, place);
  const bool isItem = article.type == ITEM;
  const Json item = isItem ? goodsOf(player.realm, article.id) : Json();
  return {{"index", index},
          {"currency", article.currency},
          {"icon", std::to_string(article.id)},
          {"count", article.count},
          {"shopItemType", article.type},
          {"shopItemId", article.id},
          {"price", article.price},
          {"soldOut", place["soldOut"]},
          {"name", isItem ? item["name"] : Json(nameOf(article.id))},
          {"description", isItem ? item["desc"] : Json("")}};
}

std::string tellStock(Visitor& player, const Json&) {
  const Json& peddler = peddlerOf(player);
  Json articles = Json::array();
  for (int index = 1; index <= PLACES; ++index)
    articles.push_back(
        infoOf(player, index, peddler["goods"][static_cast<std::size_t>(index) - 1]));
  player.say("GC_HUOLANG_SHOP_ITEMS", {{"items", articles},
                                       {"nextRefreshTime", player.timers().left(CLOCK)},
                                       {"leftRefreshTimes", peddler["refreshes"]}});
  return {};
}

Price priceOf(Visitor& player, const Json& parameters) {
  const Json* place = placeOf(player, parameters);
  if (!place) return {};
  const Article& article = articleAt(parameters[0], *place);
  return {article.price, article.currency};
}

std::string buy(Visitor& player, const Json& parameters) {
  Json* place = placeOf(player, parameters);
  if (!place || (*place)["soldOut"] != 0) return SOLD_OUT;
  const Article& article = articleAt(parameters[0], *place);
  if (article.type == ITEM) {
    if (!hasRoom(player, article.id, article.count)) return "[背包已满|Your bag is full]";
    gainGoods(player, article.id, article.count);
  } else {
    player.gain(currencyOf(article.id), article.count);
  }
  (*place)["soldOut"] = 1;
  player.say("GC_HUOLANG_ITEM_UPDATE", {{"item", infoOf(player, parameters[0], *place)}});
  return {};
}

std::string refresh(Visitor& player, const Json&) {
  Json& peddler = peddlerOf(player);
  if (peddler["refreshes"] <= 0) return "[今日刷新次数已用完|No refreshes left today]";
  peddler["refreshes"] = peddler["refreshes"].get<int>() - 1;
  restock(player, peddler);
  return tellStock(player, {});
}

const Requests REQUESTS{{"CG_REQUEST_HUOLANG_SHOP", tellStock}};
const DailyAnswers DAILY_ANSWERS{"CG_REQUEST_HUOLANG_SHOP"};
const PaidActions PAID{{ConsumeType::HUOLANG_BUY_ITEM, {priceOf, buy}},
                       {ConsumeType::HUOLANG_REFRESH, {REFRESH, refresh}}};
const RoleEnds ENDS{{CLOCK, [](Visitor& player, const Json&) {
                       restock(player, peddlerOf(player));
                       tellStock(player, {});
                     }}};
const Deeds DEEDS{{"new day", [](Visitor& player, const std::string&, const Json&) {
                     peddlerOf(player)["refreshes"] = REFRESHES;
                   }}};

}  // namespace
