// Goods for coupons, which contests between servers bring.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Material.h"

class CouponRender;
class CouponTipRender;
class SimpleLabel;

class CouponWindow final : public TabWindow {
 public:
  static constexpr int PRODUCT_TYPE_MATERIAL = 1, PRODUCT_TYPE_ITEM = 2;
  static inline Ptr<CouponTipRender> TipRender;  // for all cards

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void exchanged(const std::string& info, const std::string& extraInfo);

  Ptr<SimpleLabel> coupons_;
  Ptr<GList<CouponRender>> products_;
};
