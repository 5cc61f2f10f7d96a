// Which item of a list is on show. Through every change of the bags the choice follows its item.
//
//   cells_->on(CHANGED, this, [this] { choice_.note(*cells_); });
//   choice_.refill(*cells_, items.bags, items.bagSize);
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Item.h"

// Behind the items so many empty cells that there are at least these.
List<CommonItem> withEmptyCells(List<CommonItem> items, std::size_t least);

class ItemChoice {
 public:
  enum class Gone { ToLast, ToFirst };  // when neither the item nor another in its place is there

  explicit ItemChoice(Gone gone = Gone::ToLast) : gone_(gone) {}

  template <typename Row>
  void note(const GList<Row>& list) {
    const auto item = list.selected();
    if (item && item->index >= 0) uuid_ = item->uuid, place_ = list.selectedIndex();
  }

  // With at least so many cells: those that are left over are empty.
  template <typename Row>
  void refill(GList<Row>& list, List<CommonItem> items, std::size_t cells) const {
    const int chosen = placeIn(items);
    list.fill(withEmptyCells(std::move(items), cells), Select::None);
    list.setSelectedIndex(chosen);
  }

 private:
  int placeIn(const List<CommonItem>& items) const;

  Gone gone_;
  std::string uuid_;
  int place_ = 0;
};
