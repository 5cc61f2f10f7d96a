/*
 * Turns an offer into a request to the server and hands it to the Till with the event that will
 * answer it. The order functions meet in one local helper and wait for GC_ORDER_ID, while exchange
 * waits for GOLD_CHANGED, as it needs no order. Some editions must name the store's product, and
 * if it is missing nothing is sent.
 */
#include "game/module/recharge/Orders.h"

#include <nlohmann/json.hpp>

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QQManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/TipManager.h"
#include "game/constant/CapitalType.h"
#include "game/constant/SDKType.h"
#include "game/module/recharge/Till.h"

namespace {

bool needsProduct() {
  constexpr const char* STORES[] = {"googleTw", "facebook", "adways",  "fox",
                                    "fox2",     "publicvn", "publicth"};
  return std::ranges::count(STORES, GameConfig::loginSdk) > 0;
}

// The store's own name for it; without one nobody could pay.
std::string productOf(const ChargeInfoData& offer) {
  const std::string product = Data::parse(offer.extraInfo).text("itemId");
  if (product.empty()) TipManager::bubble("Google Recharge Error", nullptr, {.size = 25});
  return product;
}

// An offer of 99 for 1980 gold gives "99|1980金币" when goldLabel reads as in the header; callers
// with a product add a second bar and its name.
std::string tokenOf(const ChargeInfoData& offer) {
  return textOf(offer.platformMoney) + "|" + goldLabel(offer.gold);
}

// user, token and other are neighbouring strings, so a swapped pair would still compile.
void order(int platform, const std::string& user, const std::string& token,
           const std::string& other, int offer) {
  Till::order(ChargeCGMessage::CG_REQUEST_ORDER_ID(platform, user, token, other, offer),
              ApplicationCMD::GC_ORDER_ID);
}

}  // namespace

std::string goldLabel(std::int64_t gold) {
  return StringUtil::substitute(localText("CapitalType.amount"), gold,
                                CapitalType::getName(CapitalType::TYPE_GOLD_CHARGE));
}

void exchange(const ChargeInfoData& offer, int platform) {
  Till::order(ChargeCGMessage::CG_CHARGE_EXCHANGE(offer.chargeID, platform), GOLD_CHANGED);
}

void orderFromChannel(const ChargeInfoData& offer) {
  const int channel = SDKType::getPlatformID(GameConfig::loginSdk);
  if (!needsProduct()) {
    return order(channel, SDKManager::platformUid, tokenOf(offer), "", offer.chargeID);
  }
  const std::string product = productOf(offer);
  // productOf has already told the player, so it is enough to leave before an order begins.
  if (product.empty()) return;
  // A product called gold99 makes the token "99|1980金币|gold99" and the fourth argument
  // {"productId":"gold99"}.
  order(channel, SDKManager::platformUid, tokenOf(offer) + "|" + product,
        nlohmann::json{{"productId", product}}.dump(), offer.chargeID);
}

// Here a product is required whatever the edition, and the platform is fixed at 12 instead of
// being looked up from loginSdk.
void orderFromPage(const ChargeInfoData& offer) {
  const std::string product = productOf(offer);
  if (product.empty()) return;
  const nlohmann::json page{{"productId", product},
                            {"seqid", QQManager::seqid},
                            {"serverid", QQManager::serverid},
                            {"platform", QQManager::platform},
                            {"s", QQManager::sTemp},
                            {"openid", QQManager::openid},
                            {"openkey", QQManager::openkey},
                            {"pf", QQManager::pf},
                            {"pfkey", QQManager::pfkey}};
  order(PlatformID::PLATFORM_QQ, QQManager::openid, tokenOf(offer) + "|" + product, page.dump(),
        offer.chargeID);
}

void orderAnything() {
  // No offer is named, so zeros fill the places of token, other and offer.
  order(SDKType::getPlatformID(GameConfig::loginSdk), SDKManager::platformUid, "0", "0", 0);
}
