/*
 * Ties the kits OSNY_IOS and PP to the game. Each adapter's initialize subscribes to its kit's
 * news and hands events of the app on to the kit, while the other methods call the kit. For
 * products the answer comes later: take stores the list and then raises the event.
 */
#include "game/common/sdk/IosKits.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/device/Device.h"

using namespace Told;
using Vendors::OSNY_IOS;
using Vendors::PP;

void OsnyIOSSdkManager::initialize() {
  // take and the list it fills are static, so the products remain when the adapter is gone.
  hear(OSNY_IOS, &OsnyIOSSdkManager::take);
  Kits::invoked().add(scope(), [](const std::vector<std::string>& with) {
    // Both values are needed; a shorter invocation is ignored.
    if (with.size() > 1) callKit(OSNY_IOS, "browserInvoke", {with[0], with[1]}, Pass::Joined);
  });
  Device::activated().add(scope(), [] { callKit(OSNY_IOS, "doactive"); });
  Device::exiting().add(scope(), [] { callKit(OSNY_IOS, "exiting"); });
}

bool OsnyIOSSdkManager::init(const Occasion&) { return callKit(OSNY_IOS, "init"); }
bool OsnyIOSSdkManager::login(const Occasion&) { return callKit(OSNY_IOS, "login"); }
void OsnyIOSSdkManager::products() { callKit(OSNY_IOS, "products"); }

// Here an order names the product where others name the amount.
bool OsnyIOSSdkManager::buy(const Occasion& order) {
  // The order goes along because the values before it are worked out from it.
  return callKit(OSNY_IOS, "purchase", {amount, user, roleID, serverID, plainName, level, orderID},
                 Pass::Joined, order);
}

void OsnyIOSSdkManager::take(const std::string& code, const std::string& level) {
  const Data told = Data::parse(level);
  if (code == "products" && told.isList()) {
    // Starts an empty list, so a new answer replaces the old one. An empty list means an answer
    // without products, no list at all that none has come.
    productsArr.emplace();
    for (const Data& product : told.list()) {
      productsArr->push_back({product.text("id"), product.text("tt"), product.text("pc")});
    }
    // Raised after the loop, so listeners find the list complete.
    NResponder::dispatch(ApplicationCMD::PRODUCTS_REC_SUCC);
  } else if (code == "share" && !told.text("message").empty()) {
    TipManager::bubble(told.text("message"));
  }
}

void ppIosSdkManager::initialize() {
  hear(PP, [](const std::string& code, const std::string&) {
    if (code == "login") {
      // This news is not read for the player's ID; the kit is asked for it, and the sign stays
      // empty.
      SDKManager::quickRegister(Kits::ask(PP, "currentUserId"), "");
      callKit(PP, "checkUserInfoSecurity");
    } else if (code == "logOff") {
      SDKManager::signedOut();
    } else if (code == "checkPasswordUpdate") {
      // The player has to sign in again after this news.
      callKit(PP, "login");
    }
  });
  Kits::invoked().add(scope(), [](const std::vector<std::string>& with) {
    if (!with.empty()) callKit(PP, "alixPayResult", {with[0]});
  });
}

bool ppIosSdkManager::initSDK(const Occasion&) {
  // The values count by their place, so leaving one out would shift those behind it.
  return callKit(PP, "init",
                 {vendor("ppApp"), vendor("ppKey"), 10, true, true, true, true, "关闭充值提示语",
                  true, true, true, true});
}

void ppIosSdkManager::showCenterView() { callKit(PP, "showCenter"); }
