// A reward that the tree bears: its picture with its name, and how many.
#pragma once

#include "game/component/item/ItemIcon.h"
#include "game/net/protocol/Shared.h"

class MoneyTreeRewardItem final : public Container {
 public:
  static constexpr float REWARD_H = 98;
  void setReward(const RewardBriefData* reward);  // none: it isn't there

 protected:
  void initialize() override;

 private:
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> name_, count_;
};
