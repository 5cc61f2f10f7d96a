#include "game/common/model/ItemModelLocator.h"
#include "game/net/protocol/Item.h"

namespace {

ItemModelLocator& items() { return ItemModelLocator::instance(); }

void updateBag(const Long& wearer, int bag, int capacity, const List<CommonItem>& content) {
  items().resetCapacity(bag, capacity);
  items().setItems(bag, content, wearer.toString());
}

}  // namespace

void ItemHandler::GC_BAG_UPDATE(const Long& wearerId, int bagId, int capacity,
                                const List<CommonItem>& content, const std::string&) {
  if (bagId >= ItemType::ITEM_BAG && bagId <= ItemType::ITEM_REPERCHASE) {
    updateBag(wearerId, bagId, capacity, content);
  }
}

void ItemHandler::GC_BAG_UPDATE_EXT(const Long& wearerId, int bagId, int capacity,
                                    const List<CommonItem>& content, const std::string&) {
  if (bagId >= ItemType::ITEM_GEMS && bagId <= ItemType::ITEM_ADORN) {
    updateBag(wearerId, bagId, capacity, content);
  }
}

void ItemHandler::GC_ITEM_UPDATE(const Ptr<CommonItem>& item, const std::string&) {
  items().updateItem(item->bagId, item, item->wearerId.toString());
}

void ItemHandler::GC_RESET_CAPACITY(int bagId, int capacity, const std::string&) {
  items().resetCapacity(bagId, capacity);
}

void ItemHandler::GC_SWAP_ITEM(const Long& wearerId, int fromBagId, int fromIndex, int toBagId,
                               int toIndex, const std::string&) {
  items().moveItem(fromBagId, fromIndex, toBagId, toIndex, wearerId.toString());
}

void ItemHandler::GC_SWAP_ITEM_EXT(const Long& fromWearerId, int fromBagId, int fromIndex,
                                   const Long& toWearerId, int toBagId, int toIndex,
                                   const std::string&) {
  items().swapItem(fromWearerId, fromBagId, fromIndex, toWearerId, toBagId, toIndex);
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
