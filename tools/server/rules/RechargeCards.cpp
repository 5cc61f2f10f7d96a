// Prepaid cards: an order, the page on which it is paid, and the gold once the player is back.
#include <openssl/evp.h>

#include <cstdlib>

#include "../Console.h"
#include "../Encoding.h"
#include "Recharge.h"

namespace {

constexpr const char *PRODUCT = "VEL", *KEY = "5f1c0d94a7e24b86b3d2f07c6e918a45";

std::string md5(const std::string& text) {
  unsigned char made[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(text.data(), text.size(), made, &size, EVP_md5(), nullptr);
  return hexadecimal(made, size);
}

std::string at(const Json& query, const char* key) { return query.value(key, std::string()); }

// What the page for prepaid cards knows of an order: whose it is, and the gold once it is paid.
Json& cardOrders(Realm& realm) {
  Json& orders = realm.state["cardOrders"];
  if (orders.is_null()) orders = Json::object();
  return orders;
}

std::string orderFromCard(Visitor& player, const Json&) {
  Json& orders = cardOrders(player.realm);
  const std::string id = "card" + std::to_string(player.realm.draw(1 << 30));
  orders[id] = {{"account", player.account}, {"gold", 0}, {"lang", player.language.texts}};
  player.say("GC_TW_MYCARD_CHARGE_INFO",
             {{"uid", player.realm.accounts.at(player.account)["id"].dump()}, {"orderID", id}});
  return {};
}

std::string collectCards(Visitor& player, const Json&) {
  int gold = 0;
  Json& orders = cardOrders(player.realm);
  for (auto order = orders.begin(); order != orders.end();) {
    const bool isHis = order.value()["account"] == player.account;
    if (isHis) gold += order.value()["gold"].get<int>();
    order = isHis ? orders.erase(order) : std::next(order);
  }
  if (gold > 0) receivePayment(player, gold);
  return {};
}

// For card.html: an order is paid once, with a card of one of the prices. The answer is what was
// paid, or the cards that there are.
std::string payCard(Realm& realm, const Json& query) {
  Json& orders = cardOrders(realm);
  const std::string id = at(query, "order");
  if (!orders.contains(id)) return "{}";
  Json& gold = orders[id]["gold"];
  const auto offers = salesOf(realm);
  const Sale* offer = saleAt(offers, std::atoi(at(query, "card").c_str()));
  if (gold == 0 && offer) gold = offer->gold;
  if (gold != 0) return Json{{"gold", gold}}.dump();
  Json cards = Json::array();
  for (const Sale& card : offers) cards.push_back({{"money", card.money}, {"gold", card.gold}});
  return Json{{"cards", cards}}.dump();
}

// Where the game leads. An order comes from it alone, so its values are signed.
std::string openPage(Realm& realm, const Json& query) {
  const std::string id = at(query, "order"),
                    signedValues = PRODUCT + at(query, "uid") + at(query, "devid");
  const bool isRight = at(query, "sign") == md5(KEY + signedValues + KEY);
  const Json& orders = cardOrders(realm);
  std::string page = "/card.html";
  if (isRight && orders.contains(id))
    page += "?order=" + id + "&lang=" + orders[id]["lang"].get<std::string>();
  return "<!doctype html><meta http-equiv=\"refresh\" content=\"0; url=" + page + "\">";
}

const Requests REQUESTS{{"CG_REQUEST_TW_MYCARD_CHARGE_INFO", orderFromCard},
                        {"CG_REFRESH_MYCARD_BALLANCE_INFO", collectCards}};
const Pages PAGES{{"/MyCardPayment/InGamePurchase", openPage},
                  {"/MyCardPayment/CPStart", openPage},
                  {"/card-payment", payCard}};
// Whose link was lost on the page finds the gold when he comes back.
const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json& deed) {
                     collectCards(player, deed);
                   }}};

Json payCards(Desk& desk, Line& line) {
  const std::string card = line.word();
  Json paid = Json::array();
  for (const auto& [id, order] : cardOrders(desk.realm).items())
    paid.push_back(payCard(desk.realm, {{"order", id}, {"card", card}}));
  return paid;
}

const Commands COMMANDS{
    {"card", {payCards, "NUMBER: pays all that wait on the card page, with a card of that price"}}};

}  // namespace
