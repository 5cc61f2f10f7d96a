/*
 * Sells through the BILLING kit and clears purchases in a circle: "inventory" sends each purchase
 * to the game's server, the server's result has the item consumed, and "consumed" loads the
 * inventory again. isServiceReady_, set by the news "ready", holds back buying and loading until
 * then.
 */
#include "game/common/sdk/AndroidIABManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/SDKType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Charge.h"

using Vendors::BILLING;

void AndroidIABManager::initialize() {
  hear(BILLING, [this](const auto& code, const auto& level) { take(code, level); });
  // Consuming waits for the server's result, so a purchase without one stays in the inventory and
  // comes up at a later load.
  NResponder::add(ApplicationCMD::GC_PLATFORM_RECIEPT_VERIFY_RESULT, this,
                  [](const std::string& item) { Kits::call(BILLING, "consumeItem", {item}); });
  // What the last link didn't live to tell.
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, this, &AndroidIABManager::loadPlayerInventory);
}

bool AndroidIABManager::startBillingService(const Occasion&) {
  const std::string key = ServiceManager::getGooglePublicKey();
  // False stands for a missing key as well as for a service that already runs.
  if (key.empty() || Kits::ask(BILLING, "isRunning") == "1") return false;
  return Kits::call(BILLING, "startBillingService", {key});
}

bool AndroidIABManager::purchaseItem(const Occasion& order) {
  if (isServiceReady_) return Kits::call(BILLING, "purchaseItem", {order.product, order.orderID});
  // The order isn't kept: the service is started, and the player has to buy again.
  startBillingService();
  TipManager::bubble("Google Play Service not ready,Please try later", nullptr,
                     {.size = 25, .bold = true});
  return false;
}

void AndroidIABManager::loadPlayerInventory() {
  if (isServiceReady_) Kits::call(BILLING, "loadPlayerInventory");
}

bool AndroidIABManager::exitSDK(const Occasion&) {
  return Kits::ask(BILLING, "isRunning") == "1" && Kits::call(BILLING, "stopBillingService");
}

void AndroidIABManager::take(const std::string& code, const std::string& level) {
  // Set before the next line, as loadPlayerInventory does nothing without it.
  if (code == "ready") isServiceReady_ = true;
  if (code == "ready" || code == "purchased" || code == "consumed") return loadPlayerInventory();
  if (code != "inventory") return;
  if (!MessageManager::instance().connected()) return;  // the next entry asks again
  for (const Data& purchase : Data::parse(level).list()) {
    ChargeCGMessage::CG_PLATFORM_RECIEPT_VERIFY(
        SDKType::PlatformID(), purchase.text("data"),
        Kits::Json{{"sign", purchase.text("signature")}}.dump());
  }
}
