// The phones' own store, as the game's stand-in for it asks over the web, and the receipts that the
// game then brings. A purchase stays open in the store until the game has finished it.
#include <sstream>

#include "../Encoding.h"
#include "../Realm.h"
#include "Recharge.h"

namespace {

// By the store's number for it: the product, the receipt, and whether its gold was given.
Json& purchases(Realm& realm) {
  Json& all = realm.state["storePurchases"];
  if (all.is_null()) all = Json::object();
  return all;
}

std::string told(const std::string& id, const Json& purchase) {
  const std::string receipt = purchase["receipt"];
  return "<transaction><state>1</state><pid>" + purchase["product"].get<std::string>() +
         "</pid><q>1</q><date>0</date><id>" + id + "</id><receipt>" + receipt +
         "</receipt><receipt2>" + receipt + "</receipt2></transaction>";
}

std::string news(const std::string& transactions) {
  return Json{{"transactions", "<transactions>" + transactions + "</transactions>"}}.dump();
}

std::string products(Realm& realm, const Json& query) {
  const Json& prices = realm.script.table("recharge")["storePrices"];
  const auto offers = salesOf(realm);
  Json products = Json::array();
  std::istringstream wanted(query.value("of", std::string()));
  for (std::string id; std::getline(wanted, id, ',');) {
    for (std::size_t i = 0; i < offers.size(); ++i) {
      if (offers[i].product != id) continue;
      products.push_back({{"identifier", id},
                          {"title", std::to_string(offers[i].gold) + " Gold"},
                          {"price", prices[i]},
                          {"priceLocale", "en_US@currency=USD"}});
    }
  }
  return Json{{"products", products}}.dump();
}

std::string pay(Realm& realm, const Json& query) {
  const std::string product = query.value("of", std::string());
  for (const Sale& offer : salesOf(realm)) {
    if (offer.product != product) continue;
    const std::string id = std::to_string(100000 + purchases(realm).size());
    Json& purchase = purchases(realm)[id];
    purchase = {{"product", product},
                {"receipt", id + "-" + std::to_string(realm.draw(1 << 30))},
                {"isOpen", true},
                {"isGiven", false}};
    return news(told(id, purchase));
  }
  return "{}";
}

std::string restore(Realm& realm, const Json&) {
  std::string open;
  for (const auto& [id, purchase] : purchases(realm).items()) {
    if (purchase["isOpen"]) open += told(id, purchase);
  }
  return open.empty() ? "{}" : news(open);
}

std::string finish(Realm& realm, const Json& query) {
  const std::string id = query.value("of", std::string());
  if (purchases(realm).contains(id)) purchases(realm)[id]["isOpen"] = false;
  return "{}";
}

std::string tellKinds(Visitor& player, const Json&) {
  Json kinds = Json::array();
  for (const Sale& offer : salesOf(player.realm)) kinds.push_back(offer.product);
  player.say("GC_IOS_CHARGE_KINDS", {{"chargeKinds", kinds}});
  return {};
}

// The gold is given once, however often a receipt comes.
std::string check(Visitor& player, const Json& asked) {
  for (auto& [id, purchase] : purchases(player.realm).items()) {
    if (asked["chargeData"] != base64(purchase["receipt"])) continue;
    player.say("GC_IOS_CHARGE_CHECK",
               {{"pass", 1}, {"productId", purchase["product"]}, {"transcationId", id}});
    if (purchase["isGiven"]) return {};
    purchase["isGiven"] = true;
    for (const Sale& offer : salesOf(player.realm)) {
      if (purchase["product"] == offer.product) receivePayment(player, offer.gold);
    }
    return {};
  }
  player.say("GC_IOS_CHARGE_CHECK", {{"checkMsg", "no such purchase"}, {"pass", 0}});
  return {};
}

const Pages PAGES{{"/store/products", products},
                  {"/store/pay", pay},
                  {"/store/restore", restore},
                  {"/store/finish", finish}};
const Requests REQUESTS{{"CG_IOS_CHARGE_KINDS", tellKinds},
                        {"CG_IOS_CHARGE_CHECK", check},
                        {"CG_IOS_CHARGE_CHECK_ENCODING", check}};

}  // namespace
