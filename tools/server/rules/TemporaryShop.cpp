// Goods for gold, as long as the shop is open.
#include "Activities.h"
#include "Goods.h"
#include "Items.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr const char* SHOP = "shop";

const Json& wares(const Realm& realm) { return realm.script.table("wares"); }

int bought(Visitor& player, std::size_t index) {
  return activityOf(player, SHOP).value(std::to_string(index), 0);
}

void tellShop(Visitor& player) {
  Json products = Json::array();
  for (const Json& ware : wares(player.realm)) {
    const std::size_t index = products.size();
    products.push_back({{"rewardId", index + 1},
                        {"title", ware["title"]},
                        {"price", ware["price"]},
                        {"icon", ware["icon"]},
                        {"limited", ware.contains("most") ? 1 : 0},
                        {"max", ware.value("most", 0)},
                        {"count", bought(player, index)},
                        {"tips", ware.value("tips", Json::array())}});
  }
  player.say("GC_TEMPORARY_SHOP", {{"intentionId", intentionOf(player.realm, SHOP)},
                                   {"leftTime", secondsLeft(player.realm, SHOP)},
                                   {"products", products}});
}

// By the activity's id and the product's; throws for one that isn't sold.
std::size_t indexOf(Visitor& player, const Json& parameters) {
  const std::size_t index = parameters.at(1).get<std::size_t>() - 1;
  if (index >= wares(player.realm).size()) throw std::out_of_range("no such product");
  return index;
}

Price price(Visitor& player, const Json& parameters) {
  return {wares(player.realm)[indexOf(player, parameters)]["price"]};
}

std::string buy(Visitor& player, const Json& parameters) {
  if (!isOn(player.realm, SHOP)) return OVER;
  const std::size_t index = indexOf(player, parameters);
  const Json& ware = wares(player.realm)[index];
  if (ware.contains("most") && bought(player, index) >= ware["most"])
    return "[已达限购数量|You can't buy more of these]";
  activityOf(player, SHOP)[std::to_string(index)] = bought(player, index) + 1;
  const Json rewards = rewardsOf(player.realm, {{ware["goods"].dump(), ware["count"]}});
  player.bubble("[购得：|You bought ]" + inWords(player.realm, rewards));
  gainGoods(player, ware["goods"], ware["count"]);
  tellShop(player);
  return {};
}

const Panels PANELS{{SHOP, tellShop}};
const PaidActions PAID{{ConsumeType::TEMPORARY_SHOP, {price, buy}}};

}  // namespace
