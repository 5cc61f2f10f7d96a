// The store of Android phones. What is bought there stays the player's until it is used up; the
// game brings it to its server, which gives the gold once.
#include "Kits.h"
#include "Recharge.h"

namespace {

// Also those that were used up: the game may ask about them once more.
Json& purchases(Realm& realm) {
  Json& all = realm.state["phonePurchases"];
  if (all.is_null()) all = Json::array();
  return all;
}

Json news(const char* code, const std::string& level = "") {
  return {{"news", Json::array({Json::array({code, level})})}};
}

Json running(const char* isRunning, Json answer) {
  answer["known"]["billing"]["isRunning"] = isRunning;
  return answer;
}

Json start(Realm&, const std::vector<std::string>&) { return running("1", news("ready")); }
Json stop(Realm&, const std::vector<std::string>&) { return running("0", Json::object()); }

Json buy(Realm& realm, const std::vector<std::string>& with) {
  for (const Sale& offer : salesOf(realm)) {
    if (with.size() < 2 || offer.product != with[0]) continue;
    const Json receipt{{"productId", with[0]}, {"developerPayload", with[1]}};
    purchases(realm).push_back({{"itemId", with[0]},
                                {"data", receipt.dump()},
                                {"signature", std::to_string(realm.draw(1 << 30))},
                                {"isUsed", false},
                                {"isGiven", false}});
    return news("purchased", with[0]);
  }
  return news("purchaseFailed", "no such item");
}

Json inventory(Realm& realm, const std::vector<std::string>&) {
  Json owned = Json::array();
  for (const Json& purchase : purchases(realm)) {
    if (!purchase["isUsed"]) owned.push_back(purchase);
  }
  return news("inventory", owned.dump());
}

Json consume(Realm& realm, const std::vector<std::string>& with) {
  for (Json& purchase : purchases(realm)) {
    if (purchase["isUsed"] || with.empty() || purchase["itemId"] != with[0]) continue;
    purchase["isUsed"] = true;
    return news("consumed", with[0]);
  }
  return news("consumeFailed", "not owned");
}

std::string check(Visitor& player, const Json& asked) {
  for (Json& purchase : purchases(player.realm)) {
    const Json extras = Json::parse(asked["extraInfo"].get<std::string>(), nullptr, false);
    if (purchase["data"] != asked["data"] || purchase["signature"] != extras.value("sign", ""))
      continue;
    const Json item = purchase["itemId"];
    const bool isNew = std::exchange(purchase["isGiven"], true) == false;
    if (!purchase["isUsed"])
      player.say("GC_PLATFORM_RECIEPT_VERIFY_RESULT",
                 {{"platformId", asked["platformId"]}, {"itemId", item}});
    for (const Sale& offer : salesOf(player.realm)) {
      if (isNew && item == offer.product) receivePayment(player, offer.gold);
    }
    return {};
  }
  return "[没有此订单|No such purchase]";
}

const KitFunctions FUNCTIONS{{"billing/startBillingService", start},
                             {"billing/stopBillingService", stop},
                             {"billing/purchaseItem", buy},
                             {"billing/loadPlayerInventory", inventory},
                             {"billing/consumeItem", consume}};
const Requests REQUESTS{{"CG_PLATFORM_RECIEPT_VERIFY", check}};

}  // namespace
