// The material that the player gives on the black market, and how much of it.
#pragma once

#include "game/module/market/GoodsCard.h"
#include "game/net/protocol/Material.h"

class ChangeOutRender final : public GoodsCard {
 public:
  void setData(const Ptr<BlackMarketExchangeConfigInfoData>& given);  // or none
  void showFonts(bool isShown);  // not while others are chosen from above it

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> amount_;
};
