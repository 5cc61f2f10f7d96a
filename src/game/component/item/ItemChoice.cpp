/*
 * Finds the cell to select after a list has changed, and pads lists with empty cells.
 */
#include "game/component/item/ItemChoice.h"

#include "game/common/model/ItemModelLocator.h"

List<CommonItem> withEmptyCells(List<CommonItem> items, std::size_t least) {
  while (items.size() < least) {
    items.push_back(std::make_shared<CommonItem>());
    items.back()->index = ItemModelLocator::NULL_ITEM_INDEX;
  }
  return items;
}

// Tries the item itself, then its old place, then an end. Place 5 among 3 items gives 2 with
// ToLast; an empty list gives 0.
int ItemChoice::placeIn(const List<CommonItem>& items) const {
  const int count = static_cast<int>(items.size());
  const auto found = std::ranges::find(items, uuid_, &CommonItem::uuid);
  if (found != items.end()) return static_cast<int>(found - items.begin());
  if (place_ < count) return place_;
  return gone_ == Gone::ToFirst ? 0 : std::max(0, count - 1);
}
