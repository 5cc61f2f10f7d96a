// A material that can be had on the black market. A touch exchanges.
#pragma once

#include "game/component/GList.h"
#include "game/module/market/GoodsCard.h"
#include "game/net/protocol/Material.h"

class GButton;

class BlackMarketRender final : public GListItemRenderer<MaterialExchangeInfoData> {
 protected:
  void initialize() override;
  void show(MaterialExchangeInfoData* goods) override;

 private:
  void exchange();
  void exchanged(int type, int count);

  Ptr<GoodsCard> card_;
  Ptr<GButton> exchange_;
};
