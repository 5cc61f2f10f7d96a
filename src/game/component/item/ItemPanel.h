// The chosen item of a bag or of a shop: large, with all that there is to say about it.
//
//   item_ = add(make<ItemPanel>(), {546, 10});
//   item_->setItem(cells_->selected().get());
#pragma once

#include "game/component/item/ItemDescor.h"
#include "game/component/item/ItemIcon.h"

class ItemPanel : public Container {
 public:
  static constexpr float WIDTH = 371;

  explicit ItemPanel(float iconSize = 124, ItemDescor::Suits suits = ItemDescor::Suits::Described)
      : iconSize_(iconSize), suits_(suits) {}

  // None, and the empty cell of a bag, leave it empty.
  template <typename Item>
  void setItem(const Item* item) {
    if constexpr (requires { item->index; }) {
      if (item && item->index < 0) item = nullptr;
    }
    icon_->setItem(item);
    description_->setItem(item);
    description_->setVisible(item != nullptr);
    item ? describe(item->itemType, item->name, item->baseAttrs, item->rarity) : setWords("", "");
  }
  // In place of the item's own name and attributes.
  void setWords(const std::string& name, const std::string& attributes, Color color = {});

  ItemIcon& icon() { return *icon_; }

 protected:
  void initialize() override;

 private:
  void describe(int itemType, const std::string& name, const List<AttrDescBaseData>& attributes,
                int quality);

  float iconSize_;
  ItemDescor::Suits suits_;
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> name_, attributes_;
  Ptr<ItemDescor> description_;
};
