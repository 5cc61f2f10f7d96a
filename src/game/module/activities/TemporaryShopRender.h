// One of the goods that are on sale for a while, and how many a player may still have.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Intention.h"

class GIcon;
class SimpleLabel;

class TemporaryShopRender final : public SimpleListItem<TemporaryShopProductData> {
 public:
  static constexpr Point SIZE{510, 88};
  explicit TemporaryShopRender(AwaitedPrizes* bought) : SimpleListItem(SIZE), bought_(*bought) {}

 protected:
  void initialize() override;
  void show(TemporaryShopProductData* product) override;

 private:
  AwaitedPrizes& bought_;
  Ptr<GIcon> picture_;
  Ptr<GLabel> title_, unlimited_;
  Ptr<Node> soldOut_;
  Ptr<SimpleLabel> price_, limit_;
  Ptr<GButton> buy_;
};
