// What an item is, in a row. Rows that say more build on it:
//
//   class ShopRender final : public ItemRow<ShopItem> {
//     void show(ShopItem* item) override { ItemRow::show(item); … }
//   };
#pragma once

#include "game/component/common/Panels.h"
#include "game/component/item/ItemIcon.h"
#include "game/net/protocol/Shared.h"

// Its picture, and its name and attributes in the colour of its quality.
class ItemLine : public Container {
 public:
  explicit ItemLine(float width) : width_(width) {}

  template <typename Item>
  void setItem(const Item* item) {
    icon_->setItem(item);
    item ? describe(item->name, item->baseAttrs, item->rarity) : setWords("", "");
  }
  // In place of the item's own name and attributes.
  void setWords(const std::string& name, const std::string& attributes, Color color = {});

  ItemIcon& icon() { return *icon_; }

 protected:
  void initialize() override;

 private:
  void describe(const std::string& name, const List<AttrDescBaseData>& attributes, int quality);

  float width_;
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> name_, attributes_;
};

template <typename Record>
class ItemRow : public SimpleListItem<Record> {
 public:
  explicit ItemRow(Point size = {250, 92}) : SimpleListItem<Record>(size), width_(size.x) {}

 protected:
  void initialize() override {
    SimpleListItem<Record>::initialize();
    line_ = this->add(make<ItemLine>(width_), {8, 8});
  }
  void show(Record* item) override {
    line_->setItem(item);
    if (!item) return;
    item->bind(&Record::specAttrs, this, [this, item] { line_->icon().setItem(item); });
  }
  ItemLine& line() { return *line_; }

 private:
  float width_;
  Ptr<ItemLine> line_;
};
