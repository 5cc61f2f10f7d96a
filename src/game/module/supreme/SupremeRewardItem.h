// What a place in the tournament brings: to the player, or to his country.
#pragma once

#include "game/component/common/Panels.h"
#include "game/net/protocol/Crosssupremeclient.h"

class ItemIcon;
class Picture;

class SupremeIcon final : public GListItemRenderer<BonusInfoData> {
 protected:
  void initialize() override;
  void show(BonusInfoData* reward) override;

 private:
  Ptr<ItemIcon> icon_;
};

// Not final, since the country's row builds on it. The parts below are private, so a derived row
// works on them through the protected initialize and show.
class SupremeRewardItem : public SimpleListItem<RewardLevelInfoData> {
 public:
  // The reward window takes the width, 510, for both of its lists, so a change here resizes them
  // too.
  static constexpr Point SIZE{510, 88};
  SupremeRewardItem() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(RewardLevelInfoData* tier) override;

 private:
  Ptr<Picture> medal_;
  Ptr<GLabel> title_;
  Ptr<GList<SupremeIcon>> rewards_;
};

class SupremeCountryRewardItem final : public SupremeRewardItem {
 protected:
  void initialize() override;
  void show(RewardLevelInfoData* tier) override;

 private:
  Ptr<GLabel> people_, count_;
};
