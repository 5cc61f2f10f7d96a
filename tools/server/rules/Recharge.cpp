// Gold for money: what is offered, the play money of each platform, orders, and what VIP levels
// grant.
#include "Recharge.h"

#include <algorithm>

#include "../Console.h"
#include "Goods.h"
#include "game/constant/CapitalType.h"

namespace {

// Sells gold for play money that is kept by account and platform, notes orders, and raises VIP
// levels as the gold bought adds up. Money comes in through the wallet page or the fill command,
// and exchange takes it out again against an offer. Both exchange and a paid order go through
// receivePayment, which doubles the first purchase, grants the levels reached and then reports
// "recharged". The client names an offer by its place in the table, counted from 1.
constexpr int DOUBLED = 1;       // that bit of the status: the first purchase was made
constexpr int SOCIAL_PAGE = 12;  // the platform of a web edition, which pays what it orders
const std::string NO_OFFER = "[没有此商品|No such offer]";

const Json& tableOf(const Realm& realm) { return realm.script.table("recharge"); }

// The number as text, such as "12", which is the key both in "coins" and in an account's
// "playMoney".
std::string platformOf(const Json& asked) { return asked["platformID"].dump(); }

// A platform without an entry in "coins" counts 1 for 1. With an entry of 10, an offer of 30 would
// cost 300.
int priceOf(const Realm& realm, const Sale& offer, const std::string& platform) {
  return offer.money * tableOf(realm)["coins"].value(platform, 1);
}

// Returns the stored balance itself, so callers change it in place. A platform seen for the first
// time starts at 0.
Json& wallet(Realm& realm, const std::string& account, const std::string& platform) {
  Json& balance = realm.accounts.at(account)["playMoney"][platform];
  if (balance.is_null()) balance = 0;
  return balance;
}

// A grant may have "raises", "brings" or both; what is absent counts as empty.
void grant(Visitor& player, const Json& level) {
  for (const Json& granted : level["grants"]) {
    for (const auto& [property, amount] : byProperty<int>(granted.value("raises", Json::object())))
      player.add(property, amount);
    player.gain(rewardsOf(player.realm, granted.value("brings", Json::object())));
  }
}

std::string tellOffers(Visitor& player, const Json& asked) {
  Json charges = Json::array();
  for (const Sale& offer : salesOf(player.realm)) {
    // The ID is the position from 1 on, as saleAt expects it back, so reordering the table changes
    // what an ID buys.
    charges.push_back({{"chargeID", charges.size() + 1},
                       {"icon", charges.size() + 1},
                       {"platformMoney", priceOf(player.realm, offer, platformOf(asked))},
                       {"gold", offer.gold},
                       {"extraInfo", {{"itemId", offer.product}}}});
  }
  player.say("GC_CHARGE_LIST", {{"charges", charges}});
  return {};
}

std::string tellBalance(Visitor& player, const Json& asked) {
  player.say("GC_ACCOUNT_BALANCE",
             {{"balance", wallet(player.realm, player.account, platformOf(asked))}});
  return {};
}

std::string tellPage(Visitor& player, const Json& asked) {
  player.say("GC_PAY_URL_RESPONSE",
             {{"url", "{web}pay.html?account=" + player.account + "&platform=" + platformOf(asked) +
                          "&lang=" + std::string(player.language.texts)}});
  return {};
}

std::string exchange(Visitor& player, const Json& asked) {
  const auto offers = salesOf(player.realm);
  const Sale* offer = saleAt(offers, asked["chargeID"]);
  if (!offer) return NO_OFFER;
  const int price = priceOf(player.realm, *offer, platformOf(asked));
  Json& balance = wallet(player.realm, player.account, platformOf(asked));
  if (balance < price) return "[余额不足，请先充值|Your balance is too small. Recharge it first]";
  balance = balance.get<int>() - price;
  receivePayment(player, offer->gold);
  return tellBalance(player, asked);
}

std::string order(Visitor& player, const Json& asked) {
  Json& last = player.realm.state["lastOrder"];
  // Counts up before the offer is checked, so a refused order uses up a number as well.
  last = last.is_null() ? 1 : last.get<int>() + 1;
  const auto offers = salesOf(player.realm);
  const Sale* offer = saleAt(offers, asked["chargeKindsID"]);
  const bool isPaidHere = asked["platformID"] == SOCIAL_PAGE;
  if (isPaidHere && !offer) return NO_OFFER;
  // What has no price here is chosen in the channel's own shop.
  player.realm.state["orders"]["o" + last.dump()] = {
      {"account", player.account},
      {"gold", offer ? offer->gold : offers.front().gold},
      {"state", isPaidHere ? "given" : "open"}};
  player.say("GC_ORDER_ID", {{"orderID", "o" + last.dump()}, {"token", asked["token"]}});
  if (isPaidHere) receivePayment(player, offer->gold);
  return {};
}

std::string tellVip(Visitor& player, const Json&) {
  Json levels = Json::array();
  for (const Json& level : tableOf(player.realm)["vip"]) {
    Json texts = Json::array();
    for (const Json& granted : level["grants"]) texts.push_back(granted["text"]);
    levels.push_back({{"level", levels.size() + 1},
                      {"descriptions", texts},
                      {"isOpen", 1},
                      {"extraInfo", {{"totalCharge", level["total"]}}}});
  }
  player.say("GC_VIP_PRIORITIES", {{"vipInfos", levels}});
  return {};
}

const Requests REQUESTS{
    {"CG_REQUEST_CHARGE_LIST", tellOffers}, {"CG_GET_ACCOUNT_BALANCE", tellBalance},
    {"CG_REQUEST_PAY_URL", tellPage},       {"CG_CHARGE_EXCHANGE", exchange},
    {"CG_REQUEST_ORDER_ID", order},         {"CG_REQUEST_VIP_PRIORITIES", tellVip}};

std::string at(const Json& query, const char* key) { return query.value(key, std::string()); }

// For pay.html: the balance, after it has grown, and by how much it may grow.
std::string fillWallet(Realm& realm, const Json& query) {
  constexpr int MOST = 1000000;
  const std::string account = at(query, "account"), platform = at(query, "platform");
  // Without "fill" this is 0 and the page only reads the balance; a negative value cannot take
  // money away.
  const int grows = std::clamp(std::atoi(at(query, "fill").c_str()), 0, MOST);
  // One to three digits, the same form that platformOf gives for a number, so that both reach the
  // same wallet.
  const bool isPlatform = !platform.empty() && platform.size() < 4 &&
                          std::all_of(platform.begin(), platform.end(), ::isdigit);
  if (!isPlatform || !realm.accounts.exists(account)) return "{}";
  Json& balance = wallet(realm, realm.accounts.followed(account), platform);
  // Stops at the limit: 999900 and 500 more make 1000000.
  balance = std::min(balance.get<int>() + grows, MOST);
  Json sums = Json::array();
  for (const Sale& offer : salesOf(realm)) sums.push_back(priceOf(realm, offer, platform));
  return Json{{"balance", balance}, {"sums", sums}}.dump();
}

const Pages PAGES{{"/wallet", fillWallet}};

Json fill(Desk& desk, Line& line) {
  const std::string amount = line.word(), platform = line.word();
  return desk.each([&](Visitor& player) {
    // Goes through the page's own function, so its checks and its limit hold here too.
    fillWallet(desk.realm, {{"account", player.account},
                            {"platform", platform.empty() ? "1" : platform},
                            {"fill", amount}});
  });
}

const Commands COMMANDS{
    {"fill", {fill, "AMOUNT [PLATFORM]: every player has so much more play money there"}}};

}  // namespace

std::vector<Sale> salesOf(const Realm& realm) {
  std::vector<Sale> offers;
  for (const Json& offer : tableOf(realm)["offers"])
    offers.push_back({offer[0], offer[1], offer[2]});
  return offers;
}

// Of three offers, 3 gives the last, while 0 and 4 give null. The pointer leads into the caller's
// vector, which must outlive it.
const Sale* saleAt(const std::vector<Sale>& offers, int number) {
  return number >= 1 && number <= static_cast<int>(offers.size())
             ? &offers[static_cast<std::size_t>(number - 1)]
             : nullptr;
}

void handOverPayments(Realm& realm, const std::string& from, const std::string& to) {
  // Takes the money out and leaves an empty object, so a second call adds nothing. Balances are
  // summed by platform.
  const Json money = std::exchange(realm.accounts.at(from)["playMoney"], Json::object());
  for (const auto& [platform, amount] : money.items()) {
    Json& balance = wallet(realm, to, platform);
    balance = balance.get<int>() + amount.get<int>();
  }
  // Orders change their owner too, or collectCards would not find them under the new account.
  for (const char* kind : {"orders", "cardOrders"}) {
    for (Json& order : realm.state[kind]) {
      if (order["account"] == from) order["account"] = to;
    }
  }
}

void receivePayment(Visitor& player, int gold) {
  const Json& levels = tableOf(player.realm)["vip"];
  const bool isFirst = !(player.number(ROLEBASE_STATUS_MASK) & DOUBLED);
  const int total = player.number(ROLEBASE_TOTAL_CHARGE_POINT) + gold;
  // Only the gold received is doubled; the total for VIP grows by what was bought. A first
  // purchase of 100 gives 200 gold and 100 points.
  player.gain(CapitalType::TYPE_GOLD_CHARGE, isFirst ? 2 * gold : gold);
  auto vip = static_cast<std::size_t>(player.number(ROLEBASE_VIP_LEVEL));
  // One payment may pass several levels, and each is granted in turn. If the totals were 100, 500
  // and 1000, a rise from 0 to 600 would grant the first two and end at level 2.
  for (; vip < levels.size() && total >= levels[vip]["total"]; ++vip) grant(player, levels[vip]);
  player.setNumbers({{ROLEBASE_TOTAL_CHARGE_POINT, total},
                     {ROLEBASE_VIP_UP_POINT, levels[std::min(vip, levels.size() - 1)]["total"]},
                     {ROLEBASE_VIP_LEVEL, vip},
                     {ROLEBASE_STATUS_MASK, player.number(ROLEBASE_STATUS_MASK) | DOUBLED}});
  // Comes last, so that whoever hears it finds the new total, level and status bit.
  player.report("recharged", {{"gold", gold}});
}
