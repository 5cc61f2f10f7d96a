// A cell of a bag: an item with its stars and its count, or nothing.
//
//   cells_ = add(list<SmallItemRender>({460, 422}, tiled(10)), {24, 60});
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Item.h"

class ItemIcon;

class SmallItemRender : public GListItemRenderer<CommonItem> {
 public:
  static constexpr float SIZE = 78;

  void setSelected(bool selected) override;

 protected:
  void initialize() override;
  void show(CommonItem* item) override;
  bool takesTap() override { return data() && data()->index >= 0; }
  Container& cell() { return *cell_; }

 private:
  Ptr<Container> cell_;
  Ptr<ItemIcon> icon_;
  Ptr<Node> glow_;
};
