// The equipment shop: a piece for each place where gear is worn. Other goods cost a wait, and the
// waits add up.
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "Items.h"
#include "World.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int PIECES = 6, FIRST_PLACE = 5, MARKUP = 4, TOP_LEVEL = 10, CITY = 4;
constexpr auto WAIT = 10min, MOST = 30min;
constexpr const char* CLOCK = "shop";

// From which level a grade is sold, and with how many skills it is worth a question until when.
struct Grade {
  int level, skills, until;
};
constexpr Grade GRADES[] = {{1, 0, 0},   {5, 0, 0},   {10, 0, 0},
                            {20, 1, 29}, {30, 2, 39}, {40, 3, 999}};

int bestGrade(Visitor& player) {
  const auto open = std::ranges::count_if(
      GRADES, [&](const Grade& grade) { return player.number(ROLEBASE_LEVEL) >= grade.level; });
  return static_cast<int>(open);
}

int expToNext(const Json& shop) { return 1000 * shop["level"].get<int>(); }

// A higher shop has more of the best, and so has one that hears of it from Xuchang.
void stock(Visitor& player, Json& shop) {
  const int best = bestGrade(player),
            sure = 1 + shop["level"].get<int>() / 3 + (isOwn(player, CITY) ? 1 : 0);
  shop["goods"] = Json::array();
  for (int i = 0; i < PIECES; ++i) {
    const int grade = i < sure ? best : 1 + player.realm.draw(best), place = 1 + i;
    const int id = shop["made"].get<int>() + 1;
    shop["made"] = id;
    shop["goods"].push_back(
        {{"shopId", id}, {"templateId", 1000 + 10 * place + grade}, {"state", 0}});
  }
}

Json& shopOf(Visitor& player) {
  Json& shop = player.role()["shop"];
  if (shop.is_null()) {
    shop = {{"level", 1}, {"exp", 0}, {"made", 0}};
    stock(player, shop);
  }
  return shop;
}

Json offerOf(const Visitor& player, const Json& piece, int position) {
  Json offer = goodsOf(player.realm, piece["templateId"]);
  offer["price"] = MARKUP * offer["price"].get<int>();
  offer["position"] = position;
  offer.update(piece);
  return offer;
}

void tellShop(Visitor& player) {
  const Json& shop = shopOf(player);
  Json offers = Json::array();
  int position = FIRST_PLACE;
  for (const Json& piece : shop["goods"])
    offers.insert(offers.begin(), offerOf(player, piece, position++));
  player.say("GC_SHOP_UPDATE", {{"shopLevel", shop["level"]},
                                {"maxShopLevel", TOP_LEVEL},
                                {"shopExp", shop["exp"]},
                                {"shopMaxExp", expToNext(shop)},
                                {"curCd", player.timers().left(CLOCK)},
                                {"occupy", isOwn(player, CITY) ? 1 : 0},
                                {"shopItems", offers}});
}

std::string tellGoods(Visitor& player, const Json&) {
  tellShop(player);
  return {};
}

std::string tellRules(Visitor& player, const Json&) {
  Json precious = Json::array(), levels = Json::array();
  int rarity = 0;
  for (const Grade& grade : GRADES) {
    levels.push_back({{"roleLevel", grade.level}, {"rarity", ++rarity}});
    if (grade.skills > 0)
      precious.push_back(
          {{"rarityId", rarity}, {"roleLevel", grade.until}, {"skillQuantity", grade.skills}});
  }
  player.say("GC_SHOP_INFO", {{"maxCd", std::chrono::seconds(MOST).count()},
                              {"refreshLimit", precious},
                              {"shopSpecialCityId", CITY},
                              {"shopSpecialCityName", "[许昌|Xuchang]"},
                              {"shopOpenLevel", levels}});
  return {};
}

void learn(Json& shop, int price) {
  if (shop["level"] >= TOP_LEVEL) return;
  shop["exp"] = shop["exp"].get<int>() + std::max(1, price / 10);
  if (shop["exp"] < expToNext(shop)) return;
  shop["exp"] = 0;
  shop["level"] = shop["level"].get<int>() + 1;
}

std::string buy(Visitor& player, const Json& asked) {
  Json& goods = shopOf(player)["goods"];
  const auto piece = std::ranges::find_if(
      goods, [&](const Json& one) { return one["shopId"] == asked["shopId"]; });
  if (piece == goods.end() || (*piece)["state"] != 0) return "[此物已售出|This is sold]";
  const int position = FIRST_PLACE + static_cast<int>(piece - goods.begin());
  const Json offer = offerOf(player, *piece, position);
  if (!hasRoom(player, offer["templateId"])) return "[背包已满|Your bag is full]";
  const std::string lacks = player.pay(Price{offer["price"], CapitalType::TYPE_SILVER});
  if (!lacks.empty()) return lacks;
  (*piece)["state"] = 1;
  gainGoods(player, offer["templateId"]);
  learn(shopOf(player), offer["price"]);
  player.say("GC_SHOPITEM_UPDATE", {{"shopItem", offerOf(player, *piece, position)}});
  tellShop(player);
  return {};
}

std::string refresh(Visitor& player, const Json&) {
  const std::chrono::seconds left(player.timers().left(CLOCK));
  if (left >= MOST) return "[刷新尚在冷却|The shop needs a rest]";
  stock(player, shopOf(player));
  player.timers().start(CLOCK, left + WAIT);
  tellShop(player);
  return {};
}

Price hurryPrice(Visitor& player, const Json&) { return {(player.timers().left(CLOCK) + 59) / 60}; }

std::string hurry(Visitor& player, const Json&) {
  player.timers().stop(CLOCK);
  player.say("GC_UPDATE_CD", {{"curCd", 0}});
  return {};
}

const Requests REQUESTS{{"CG_SHOP_INFO", tellRules},
                        {"CG_SHOP_UPDATE", tellGoods},
                        {"CG_BUY_SHOP_ITEM", buy},
                        {"CG_REFRESH_SHOP", refresh}};
const PaidActions PAID{{ConsumeType::SHOP_REFRESH_CD, {hurryPrice, hurry}}};

}  // namespace
