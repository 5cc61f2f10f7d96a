// One of the merchant's articles. A touch shows it closely, with a button that buys it.
#pragma once

#include "game/component/common/Panels.h"
#include "game/net/protocol/Shop.h"

class ItemIcon;
class SimpleLabel;

class PeddlerRender final : public SimpleListItem<HuolangItemData> {
 public:
  PeddlerRender() : SimpleListItem({245, 205}) {}

 protected:
  void initialize() override;
  void show(HuolangItemData* article) override;

 private:
  Ptr<Container> goods_;
  Ptr<ItemIcon> picture_;
  Ptr<GLabel> name_, count_;
  Ptr<SimpleLabel> price_;
  Ptr<Node> soldOut_;
};
