#include "framework/bus/NResponder.h"
#include "game/common/model/ItemModelLocator.h"

void ShopHandler::GC_SHOPITEM_UPDATE(const Ptr<ShopItem>& shopItem, const std::string&) {
  ItemModelLocator::instance().updateShop(shopItem);
  NResponder::dispatch(ApplicationCMD::GC_SHOPITEM_UPDATE, shopItem);
}

// The shop opens on the event, and gets its goods from the model.
void ShopHandler::GC_SHOP_UPDATE(const ShopGCMessage::GC_SHOP_UPDATE& shop) {
  NResponder::dispatch(ApplicationCMD::GC_SHOP_UPDATE, shop);
  ItemModelLocator::instance().setShops(shop.shopItems);
}
