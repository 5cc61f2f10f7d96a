// An offer of gold and its row, the same for all who sell it.
#pragma once

#include "game/component/common/Panels.h"

class GButton;
class Picture;
class GIcon;

struct GoldOffer {
  std::string label, price;
  std::string doubled;  // what it gives as the first purchase
  std::function<void()> buy;
};

class RechargeItem final : public SimpleListItem<GoldOffer> {
 public:
  struct Look {
    const char* button = "Recharge.btnExchange";
    bool showsPrice = true;
    bool sellsInReview = false;  // without a question, while the store's reviewers look
  };
  explicit RechargeItem(Look look) : SimpleListItem({508, 92}), look_(look) {}

 protected:
  void initialize() override;
  void show(GoldOffer* offer) override;

 private:
  void press();

  Look look_;
  Ptr<Picture> heap_;
  Ptr<GLabel> label_, price_;
  Ptr<GButton> buy_;
};

using OfferList = GList<RechargeItem>;
Ptr<OfferList> offerList(float height, RechargeItem::Look look = {});
