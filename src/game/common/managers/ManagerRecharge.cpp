#include "game/common/managers/ManagerRecharge.h"

#include <algorithm>
#include <map>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Charge.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"

namespace {

enum TransactionState { Purchased = 1, Restored = 3 };

struct Receipt {
  std::string old, present;  // in both of their forms
};

// By the store's number for the purchase.
std::map<std::string, Receipt>& unchecked() {
  static auto& receipts = *new std::map<std::string, Receipt>;
  return receipts;
}

int stateOf(const Xml& transaction) { return integerOf(transaction.childText("state")); }

void check(const Receipt& receipt) {
  ServiceManager::getGlobalValueByName("useOldIosRecharge") == "1"
      ? ChargeCGMessage::CG_IOS_CHARGE_CHECK(receipt.old)
      : ChargeCGMessage::CG_IOS_CHARGE_CHECK_ENCODING(receipt.present);
}

void take(const Xml& transaction) {
  const int state = stateOf(transaction);
  if (state == Purchased) {
    Receipt& receipt = unchecked()[transaction.childText("id")];
    receipt = {base64(transaction.childText("receipt")), base64(transaction.childText("receipt2"))};
    return check(receipt);
  }
  const Xml* original = transaction.child("og");
  if (state != Restored || !original || stateOf(*original) != Purchased) return;
  const std::string id = original->childText("id");
  if (!unchecked().contains(id)) AppStore::finishTransaction(id);
}

void takeAll(const std::string& markup) {
  const auto transactions = Xml::read(markup);
  if (!transactions) return;
  // Purchases first: one that is restored beside them may still have to be checked.
  auto all = transactions->all("transaction");
  std::ranges::stable_sort(all, {}, [](const Xml* one) { return stateOf(*one); });
  for (const Xml* transaction : all) take(*transaction);
}

void checked(const std::string& message, int pass, const std::string& product,
             const std::string& transaction) {
  Log::log(nullptr, "GC_IOS_CHARGE_CHECK " + product + ": " + message);
  if (pass == 0) return;
  unchecked().erase(transaction);
  AppStore::finishTransaction(transaction);
}

void takeProducts(std::vector<StoreProduct> products) {
  std::ranges::sort(products, {}, &StoreProduct::price);
  ManagerRecharge::rechargeArr = std::move(products);
  NResponder::dispatch(ApplicationCMD::PRODUCTS_REC_SUCC);
}

}  // namespace

bool ManagerRecharge::isIOSRecharge() {
  return SystemManager::isIOS() && ServiceModelLocator::getInstance().rechargeType == 1;
}

bool ManagerRecharge::isOtherStore() {
  constexpr const char* OTHER_STORES[] = {"iosxy", "ppIos", "iositools", "ioshaima",
                                          "iosky", "iospp", "iosi4",     "iostongbutui"};
  return std::ranges::count(OTHER_STORES, GameConfig::loginSdk) > 0;
}

void ManagerRecharge::requestPurchaseMsg() {
  if (isOtherStore()) return;
  const std::string& app = ApplicationManager::appID;
  ChargeCGMessage::CG_IOS_CHARGE_KINDS(app.substr(0, app.find(".debug")),
                                       ApplicationManager::appVersionName);
}

void ManagerRecharge::listen() {
  static auto& life = *new Scope;
  static bool isListening = false;
  if (std::exchange(isListening, true)) return;
  AppStore::playedBy(GameConfig::storeAddress);
  NResponder::add(PRODUCTS_RECEIVED, life, &takeProducts);
  NResponder::add(UPDATED_TRANSACTIONS, life, &takeAll);
  NResponder::add(
      ApplicationCMD::GC_IOS_CHARGE_KINDS, life,
      [](const std::vector<std::string>& products) { AppStore::loadProducts(products); });
  NResponder::add(ApplicationCMD::GC_IOS_CHARGE_CHECK, life, &checked);
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, life, [] {
    for (const auto& [id, receipt] : unchecked()) check(receipt);
  });
  AppStore::restoreTransactions();
}
