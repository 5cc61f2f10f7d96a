// A reward in a list: its picture, and how many there are. For any record with a `prizeType`.
//
//   using Reward = PrizeItem<IntentionRewardDetailData>;
//   rewards_ = add(list<Reward>({250, 78}, horizontal(8)), {180, 11});
#pragma once

#include "game/component/GList.h"
#include "game/component/item/ItemIcon.h"

template <typename Prize>
class PrizeItem final : public GListItemRenderer<Prize> {
 protected:
  void initialize() override {
    GListItemRenderer<Prize>::initialize();
    icon_ = this->add(make<ItemIcon>(Point{78, 78}, ItemIcon::Stars::None, ItemIcon::Count));
  }
  void show(Prize* prize) override { prize ? icon_->setPrize(*prize) : icon_->setSource(""); }

 private:
  Ptr<ItemIcon> icon_;
};
