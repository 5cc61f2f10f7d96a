#include "framework/bus/NResponder.h"
#include "game/common/model/GemDataModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Item.h"

namespace {

ItemModelLocator& items() { return ItemModelLocator::instance(); }

void updateBag(const auto& bag) {
  items().resetCapacity(bag.bagId, bag.capacity);
  items().setItems(bag.bagId, bag.items, bag.wearerId.toString());
}

}  // namespace

void ItemHandler::GC_BAG_UPDATE(const ItemGCMessage::GC_BAG_UPDATE& bag) {
  if (bag.bagId < ItemType::ITEM_BAG || bag.bagId > ItemType::ITEM_REPERCHASE) return;
  updateBag(bag);
  NResponder::dispatch(ApplicationCMD::GC_BAG_UPDATE, bag);
}

void ItemHandler::GC_BAG_UPDATE_EXT(const ItemGCMessage::GC_BAG_UPDATE_EXT& bag) {
  if (bag.bagId < ItemType::ITEM_GEMS || bag.bagId > ItemType::ITEM_ADORN) return;
  GemDataModelLocator::instance().parseJinglianNum(bag.extraInfo);
  updateBag(bag);
}

void ItemHandler::GC_ITEM_UPDATE(const Ptr<CommonItem>& item, const std::string&) {
  items().updateItem(item->bagId, item, item->wearerId.toString());
  NResponder::dispatch(ApplicationCMD::ITEM_STORED, item);
}

void ItemHandler::GC_RESET_CAPACITY(int bagId, int capacity, const std::string&) {
  items().resetCapacity(bagId, capacity);
}

void ItemHandler::GC_SWAP_ITEM(const ItemGCMessage::GC_SWAP_ITEM& swap) {
  items().moveItem(swap.fromBagId, swap.fromIndex, swap.toBagId, swap.toIndex, swap.wearerId);
}

void ItemHandler::GC_SWAP_ITEM_EXT(const ItemGCMessage::GC_SWAP_ITEM_EXT& swap) {
  items().swapItem(swap.fromWearerId, swap.fromBagId, swap.fromIndex, swap.toWearerId, swap.toBagId,
                   swap.toIndex);
}

void ItemHandler::GC_REMOVE_ITEM(const Long& wearerId, int bagId, int index, const std::string&) {
  items().removeItem(bagId, index, wearerId.toString());
}

void ItemHandler::GC_MOVE_ITEMS(const List<MoveItemData>& moveItems, const std::string&) {
  ItemModelLocatorHelper::moveItemsHelper(moveItems);
}

void ItemHandler::GC_MOVE_ITEMS_EXT(const List<MoveItemExtData>& moveItems, const std::string&) {
  ItemModelLocatorHelper::swapItemsHelper(moveItems);
}
