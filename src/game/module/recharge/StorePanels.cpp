/*
 * Lists the gold offers of a phone's store and turns the choice of one into an order. A panel
 * fills its list from the products a manager already holds; while there are none it shows the
 * loader, asks the store, and fills again when PRODUCTS_REC_SUCC arrives. The two panels differ in
 * where their products come from and in how a purchase starts. Both send the order through Till,
 * which holds the joined buttons until the answer.
 */
#include "game/module/recharge/StorePanels.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ManagerRecharge.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/sdk/IosKits.h"
#include "game/component/window/WindowLoader.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/SDKType.h"
#include "game/module/recharge/Till.h"
#include "game/net/protocol/Charge.h"

namespace {

constexpr const char* DOUBLED = "X2";

// The currency is that of the offer's row, also where the largest one is bought from it.
void buy(const StoreProduct& product) {
  // A forbidden currency ends the purchase here, before the store or Till is touched, so no button
  // is left waiting for an answer.
  if (std::ranges::count(ManagerRecharge::forbidRechargeLocales, product.currency())) {
    return TipManager::bubble(localText("Recharge.forbidAlert"));
  }
  // The payment yields no result that is used here, so Till is told that it was sent and waits for
  // UPDATED_TRANSACTIONS.
  AppStore::startPayment(product.identifier);
  Till::order(true, UPDATED_TRANSACTIONS);
}

void order(const OsnyIOSSdkManager::Product& product) {
  Till::order(ChargeCGMessage::CG_REQUEST_ORDER_ID(
                  SDKType::getPlatformID("osny"), SDKManager::platformUid,
                  product.id + "|" + product.tt, "", integerOf(product.id)),
              ApplicationCMD::GC_ORDER_ID);
}

}  // namespace

void StorePanel::initialize() {
  offers_ = add(offerList(480, {.button = "Recharge.btnBuy", .sellsInReview = true}));
  const auto place = add(make<Container>(), {206, 190});
  loading_ = make<WindowLoader>(WindowLoader::Blocks::Nothing, place);
  NResponder::add(ApplicationCMD::PRODUCTS_REC_SUCC, this, &StorePanel::fill);
}

void StorePanel::onClose() { loading_->hide(); }

void StorePanel::fill() {
  // An empty list still counts as an answer: it is shown as it is. Only nullopt makes the panel
  // ask the store.
  if (auto known = offers()) {
    loading_->hide();
    return offers_->fill(std::move(*known), Select::None);
  }
  loading_->show(*this);
  askStore();
}

void IOSRechargePanel::initialize() {
  StorePanel::initialize();
  // The products must be dropped before fill(), or it would show the old ones again instead of
  // asking the store.
  NResponder::add(ApplicationCMD::ON_GAME_DEACTIVATE, this, [this] {
    empty();
    ManagerRecharge::rechargeArr.reset();
    fill();
  });
}

std::optional<List<GoldOffer>> IOSRechargePanel::offers() const {
  if (!ManagerRecharge::rechargeArr) return std::nullopt;
  List<GoldOffer> offers;
  for (const StoreProduct& product : *ManagerRecharge::rechargeArr) {
    // The callback holds its own copy of the product, so it doesn't depend on rechargeArr, which
    // is reset when the game is deactivated.
    offers.push_back(std::make_shared<GoldOffer>(
        GoldOffer{product.title, product.currency() + textOf(product.price),
                  product.title + DOUBLED, [product] { buy(product); }}));
  }
  return offers;
}

void IOSRechargePanel::askStore() { ManagerRecharge::requestPurchaseMsg(); }

std::optional<List<GoldOffer>> KRIOSRechargePanel::offers() const {
  if (!OsnyIOSSdkManager::productsArr) return std::nullopt;
  List<GoldOffer> offers;
  for (const auto& product : *OsnyIOSSdkManager::productsArr) {
    offers.push_back(std::make_shared<GoldOffer>(
        GoldOffer{product.tt, product.pc, product.tt + DOUBLED, [product] { order(product); }}));
  }
  return offers;
}

void KRIOSRechargePanel::askStore() { OsnyIOSSdkManager::products(); }
