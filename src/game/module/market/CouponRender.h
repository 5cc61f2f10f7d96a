// Something that coupons buy, once or ten times.
#pragma once

#include "game/component/GList.h"
#include "game/module/market/GoodsCard.h"
#include "game/net/protocol/Material.h"

class GButton;
class SimpleLabel;

class CouponRender final : public GListItemRenderer<CouponProductInfoData> {
 public:
  static constexpr Point SIZE{186, 386};  // four on a page

 protected:
  void initialize() override;
  void show(CouponProductInfoData* product) override;

 private:
  enum class Times { One, Ten };
  void ask(Times times);
  void exchange(Times times, int productType, int productId);
  void showPicture(const CouponProductInfoData& product);

  Ptr<GoodsCard> card_;
  Ptr<SimpleLabel> price_, level_;
  Ptr<GButton> one_, ten_;
};
