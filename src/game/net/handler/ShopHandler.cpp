#include "framework/bus/NResponder.h"
#include "game/common/model/ItemModelLocator.h"

void ShopHandler::GC_SHOPITEM_UPDATE(const Ptr<ShopItem>& shopItem, const std::string&) {
  ItemModelLocator::instance().updateShop(shopItem);
}

// The shop opens on the event, and gets its goods from the model.
void ShopHandler::GC_SHOP_UPDATE(int shopLevel, int maxShopLevel, int shopExp, int shopMaxExp,
                                 int curCd, int occupy, const List<ShopItem>& shopItems,
                                 const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_SHOP_UPDATE, shopLevel, maxShopLevel, shopExp, shopMaxExp,
                       curCd, occupy);
  ItemModelLocator::instance().setShops(shopItems);
}
