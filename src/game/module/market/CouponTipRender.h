// What a product of the coupon exchange is.
#pragma once

#include "game/component/tip/TipRenderer.h"
#include "game/net/protocol/Material.h"

class GLabel;
class ItemIcon;
class Picture;

class CouponTipRender final : public BaseTipRenderer {
 public:
  explicit CouponTipRender(Point size = {300, 169}, Point offset = {})
      : size_(size), offset_(offset) {}

  static std::string pictureOf(const CouponProductInfoData& product);  // its address

 protected:
  void initialize() override;
  void onData() override;  // a CouponProductInfoData

 private:
  Point size_, offset_;
  Ptr<Picture> back_;
  Ptr<GIcon> icon_;
  Ptr<GLabel> name_, description_;
};
