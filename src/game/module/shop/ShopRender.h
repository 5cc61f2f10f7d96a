// A piece of gear in the shop. Of the best grade it says how many the player's heroes have already.
#pragma once

#include "game/component/item/ItemRow.h"
#include "game/net/protocol/Shop.h"

class ShopRender final : public ItemRow<ShopItem> {
 protected:
  void initialize() override;
  void show(ShopItem* item) override;

 private:
  Ptr<Container> held_;
  Ptr<GLabel> number_;
  Ptr<Node> bought_;
};
