// Some material at the bazaar. A touch buys it.
#pragma once

#include "game/component/GList.h"
#include "game/module/market/GoodsCard.h"
#include "game/net/protocol/Material.h"

class GButton;
class SimpleLabel;

class MarketRender final : public GListItemRenderer<BazaarItemInfoData> {
 protected:
  void initialize() override;
  void show(BazaarItemInfoData* goods) override;

 private:
  void purchase();

  Ptr<GoodsCard> card_;
  Ptr<SimpleLabel> cost_;
  Ptr<GButton> buy_;
  Scope buying_;
};
