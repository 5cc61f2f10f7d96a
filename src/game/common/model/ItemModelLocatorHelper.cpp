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

// The bags as they will be when all moves are done.
class Batch {
 public:
  void move(const Cell& from, const Cell& to) { put(take(from), to); }

  void exchange(const Cell& one, const Cell& other) {
    const auto first = take(one), second = take(other);
    put(first, other);
    put(second, one);
  }

  void publish() {
    for (auto& [key, items] : bags_) {
      ItemModelLocator::instance().setItems(key.first, std::move(items), key.second);
    }
  }

 private:
  List<CommonItem>& itemsOf(const Cell& cell) {
    const std::pair key(cell.bag, cell.wearer.toString());
    const auto known = bags_.find(key);
    if (known != bags_.end()) return known->second;
    return bags_[key] = ItemModelLocator::instance().getItems(key.first, key.second);
  }

  Ptr<CommonItem> take(const Cell& cell) {
    auto& items = itemsOf(cell);
    const auto found = std::ranges::find(items, cell.index, &CommonItem::index);
    if (found == items.end()) return nullptr;
    const auto item = *found;
    items.erase(found);
    return item;
  }

  // Whatever lies there already makes room for the moved item's data.
  void put(const Ptr<CommonItem>& item, const Cell& cell) {
    if (!item) return;
    item->bagId = cell.bag;
    item->index = cell.index;
    item->wearerId = cell.wearer;
    auto& items = itemsOf(cell);
    const auto present = std::ranges::find(items, cell.index, &CommonItem::index);
    if (present == items.end()) return items.push_back(item);
    CommonItem::fields(
        [&](const char*, auto field) { (*present)->setProperty(field, (*item).*field); });
  }

  std::map<std::pair<int, std::string>, List<CommonItem>> bags_;
};

}  // namespace

void ItemModelLocatorHelper::moveItemsHelper(const List<MoveItemData>& moves) {
  Batch batch;
  for (const auto& move : moves) {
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
