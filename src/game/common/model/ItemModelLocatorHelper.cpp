/*
 * Carries out a list of moves or swaps on working lists of the bags concerned, then stores each
 * changed bag once through setItems. Batch fetches a bag when a move first touches it, so later
 * moves see the result of earlier ones. Only the lists are copies: the records are shared with
 * ItemModelLocator, so their new cell shows there even before publish.
 */
#include "framework/model/ModelData.h"
#include "game/common/model/ItemModelLocator.h"

namespace {

struct Cell {
  int bag;
  Long wearer;
  int index;

  bool takesPart() const {
    return bag == ItemType::ITEM_BAG || bag == ItemType::ITEM_HERO_EQUIP ||
           bag == ItemType::ITEM_SUIT;
  }
};

// One bag as it will be when all moves are done.
struct DataItems {
  int type;
  std::string wearId;  // whose equipment it is, else none's
  List<CommonItem> value;
  bool isChanged = false;
};

class Batch {
 public:
  void move(const Cell& from, const Cell& to) { put(take(from), to); }

  void exchange(const Cell& one, const Cell& other) {
    // Both are taken before either is put, or the first would be written over the second. An empty
    // cell gives null, which put ignores.
    const auto first = take(one), second = take(other);
    put(first, other);
    put(second, one);
  }

  void publish() {
    for (DataItems& bag : bags_) {
      if (!bag.isChanged) continue;
      // Moves the lists out, so a batch is used up once it is published.
      ItemModelLocator::instance().setItems(bag.type, std::move(bag.value), bag.wearId);
    }
  }

 private:
  DataItems& bagOf(const Cell& cell) {
    const bool isWorn = cell.bag == ItemType::ITEM_HERO_EQUIP;
    // The wearer counts only for worn items, so moves by different heroes into ITEM_BAG share one
    // working list.
    const std::string wearId = (isWorn ? cell.wearer : Long()).toString();
    for (DataItems& bag : bags_) {
      if (bag.type == cell.bag && bag.wearId == wearId) return bag;
    }
    bags_.push_back({cell.bag, wearId, ItemModelLocator::instance().getItems(cell.bag, wearId)});
    // The reference lasts only until the next call, since another push_back may move the whole
    // vector.
    return bags_.back();
  }

  Ptr<CommonItem> take(const Cell& cell) {
    DataItems& bag = bagOf(cell);
    const auto found = std::ranges::find(bag.value, cell.index, &CommonItem::index);
    if (found == bag.value.end()) return nullptr;
    const auto item = *found;
    bag.value.erase(found);
    bag.isChanged = true;
    return item;
  }

  // Whatever lies there already takes over what the moved item was.
  void put(const Ptr<CommonItem>& item, const Cell& cell) {
    if (!item) return;
    item->bagId = cell.bag;
    item->index = cell.index;
    item->wearerId = cell.wearer;
    DataItems& bag = bagOf(cell);
    bag.isChanged = true;
    const auto present = std::ranges::find(bag.value, cell.index, &CommonItem::index);
    present == bag.value.end() ? bag.value.push_back(item) : inject(**present, *item);
  }

  std::vector<DataItems> bags_;
};

}  // namespace

void ItemModelLocatorHelper::moveItemsHelper(const List<MoveItemData>& moves) {
  Batch batch;
  for (const auto& move : moves) {
    // A move names no receiving wearer, so the target's is left empty; a swap names one for both
    // ends.
    const Cell from{move->fromBag, move->fromWearId, move->fromIndex},
        to{move->toBag, {}, move->toIndex};
    if (from.takesPart() && to.takesPart()) batch.move(from, to);
  }
  batch.publish();
}

void ItemModelLocatorHelper::swapItemsHelper(const List<MoveItemExtData>& moves) {
  Batch batch;
  for (const auto& move : moves) {
    const Cell from{move->fromBag, move->fromWearId, move->fromIndex};
    const Cell to{move->toBag, move->toWearId, move->toIndex};
    if (from.takesPart() && to.takesPart()) batch.exchange(from, to);
  }
  batch.publish();
}
