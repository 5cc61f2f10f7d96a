// What the king gives, for a time.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Prize.h"

class Countdown;
class GIcon;
class SimpleLabel;

class CountryPrizeItem final : public GListItemRenderer<KingRewardModelData> {
 public:
  static std::string clockOf(const KingRewardModelData& reward) {
    return "country_prize_" + reward.rewardID;
  }

 protected:
  void initialize() override;
  void show(KingRewardModelData* reward) override;

 private:
  Ptr<GLabel> name_;
  Ptr<Countdown> time_;
  Ptr<GButton> get_;
};

class CountryPrizeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { PrizeCGMessage::CG_REQUEST_KING_REWARDS(); }

 private:
  void fill(const List<KingRewardModelData>& rewards);

  Ptr<GIcon> king_;
  Ptr<SimpleLabel> name_;
  Ptr<GLabel> nothing_;
  Ptr<GList<CountryPrizeItem>> rewards_;
};
