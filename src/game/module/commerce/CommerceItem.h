// A merchant's stall: what he trades, or why he doesn't.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Commerce.h"

class GButton;

namespace CommerceConstant {
inline constexpr int COMMERCE_UNOPEN = 0;
inline constexpr int HAVEGOODS = 1;
inline constexpr int SUPLYGOODS = 2;  // sold out
inline constexpr int COMMERCE_CLOASE = 3;
}  // namespace CommerceConstant

class CommerceItem final : public Container {
 public:
  static constexpr Point SIZE{170, 404};

  void setMerchant(const Ptr<MerchantInfo>& merchant);
  int merchantId() const { return merchant_ ? merchant_->merchantId : 0; }

 protected:
  void initialize() override;

 private:
  void addGoods();
  void addClosed();

  Ptr<MerchantInfo> merchant_;
  Ptr<GLabel> name_, left_, closed_;
  Ptr<GIcon> portrait_;
  Ptr<Container> trade_, restock_;
  Ptr<Node> lock_, strip_;
  Ptr<SimpleLabel> goods_, price_, restocks_, restockPrice_;
  Ptr<GButton> exchange_, supply_, levelUp_;
};
