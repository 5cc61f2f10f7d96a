// Goods for coupons. Some can be had only once.
#include <algorithm>

#include "../Realm.h"
#include "Blueprints.h"
#include "Goods.h"
#include "Items.h"
#include "Materials.h"

namespace {

constexpr int MATERIAL = 1, ITEM = 2, TEN = 10;

enum Offer { Plain, Often, Once };  // by tens, too; or never again
struct Product {
  int type, id, amount, coupons, level;  // materials by their kind, items by their template
  Offer offer;
};
constexpr Product PRODUCTS[] = {{ITEM, 5201, 1, 30, 1, Plain},
                                {ITEM, 5202, 1, 30, 1, Plain},
                                {ITEM, 5203, 1, 30, 1, Plain},
                                {ITEM, 5204, 1, 30, 1, Plain},
                                {ITEM, 1606, 1, 20, 1, Once},
                                {MATERIAL, MaterialType::TYPE_HERO_SPIRIT, 100, 4, 1, Often},
                                {MATERIAL, MaterialType::TYPE_PURIFY_STEEL, 20, 4, 1, Often},
                                {MATERIAL, MaterialType::TYPE_ADORN, 10, 5, 10, Often},
                                {ITEM, 5021, 1, 3, 1, Often},
                                {ITEM, 5027, 1, 6, 1, Often},
                                {ITEM, 5501, 1, 120, 30, Once},
                                {ITEM, 5502, 1, 300, 60, Once}};

struct Name {
  int material;
  const char* title;
};
constexpr Name NAMES[] = {{MaterialType::TYPE_HERO_SPIRIT, "[武魂×100|Hero spirit ×100]"},
                          {MaterialType::TYPE_PURIFY_STEEL, "[精钢×20|Refined steel ×20]"},
                          {MaterialType::TYPE_ADORN, "[玉石×10|Jade ×10]"}};

Json& hadOnce(Visitor& player) {
  Json& had = player.role()["couponGoods"];
  if (had.is_null()) had = Json::array();
  return had;
}

bool isOffered(Visitor& player, const Product& product) {
  const auto* isOfUse = Blueprints::find(product.id);
  if (isOfUse && !(*isOfUse)(player)) return false;
  const Json& had = hadOnce(player);
  return std::ranges::find(had, Json(product.id)) == had.end();
}

Json infoOf(Visitor& player, const Product& product) {
  Json info = {{"productType", product.type},
               {"productId", product.id},
               {"iconId", std::to_string(product.id)},
               {"exchange", product.coupons},
               {"availableLevel", product.level},
               {"levelAvailable", player.number(ROLEBASE_LEVEL) >= product.level ? 1 : 0}};
  if (product.offer == Often) info["extraInfo"] = {{"bat", true}};
  if (product.type == ITEM) {
    const Json item = goodsOf(player.realm, product.id);
    info.update({{"title", item["name"]},
                 {"tip", item["desc"] == "" ? Json("[为武将增添能力|Makes a hero stronger]")
                                            : item["desc"]}});
  } else {
    info["title"] = std::ranges::find(NAMES, product.id, &Name::material)->title;
  }
  return info;
}

std::string tellProducts(Visitor& player, const Json&) {
  Json products = Json::array();
  for (const Product& product : PRODUCTS) {
    if (isOffered(player, product)) products.push_back(infoOf(player, product));
  }
  player.say("GC_COUPON_PANEL", {{"products", products}});
  return {};
}

std::string exchange(Visitor& player, const Json& asked, int times) {
  const auto* product = std::ranges::find_if(PRODUCTS, [&](const Product& one) {
    return one.type == asked["productType"] && one.id == asked["productId"];
  });
  if (product == std::end(PRODUCTS) || !isOffered(player, *product) ||
      (times > 1 && product->offer != Often))
    return "[此物不可兑换|This can't be had]";
  if (player.number(ROLEBASE_LEVEL) < product->level) return "[等级不足|Your level is too low]";
  const int amount = product->amount * times;
  if (product->type == ITEM && !hasRoom(player, product->id, amount))
    return "[背包已满|Your bag is full]";
  const std::string lacks = player.pay(Price{product->coupons * times, CapitalType::TYPE_COUPON});
  if (!lacks.empty()) return lacks;
  product->type == ITEM ? gainGoods(player, product->id, amount)
                        : player.gain(currencyOf(product->id), amount);
  Json answer = {{"info", "[兑换成功！|It's yours!]"}};
  if (product->offer == Once) {
    hadOnce(player).push_back(product->id);
    answer["extraInfo"] = {{"isShow", false}, {"templateId", product->id}};
  }
  player.say("GC_COUPON_EXCHANGE", answer);
  return {};
}

std::string exchangeOne(Visitor& player, const Json& asked) { return exchange(player, asked, 1); }
std::string exchangeTen(Visitor& player, const Json& asked) { return exchange(player, asked, TEN); }

const Requests REQUESTS{{"CG_COUPON", tellProducts},
                        {"CG_COUPON_EXCHANGE", exchangeOne},
                        {"CG_COUPON_EXCHANGE_BAT", exchangeTen}};

}  // namespace
