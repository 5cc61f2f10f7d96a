// A reward for each day on which the player recharges, and a grand one for all of them.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/recharge/KeepreChangeItem.h"

class Countdown;

class KeepRechargeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void fill(int dayIndex, int leftTime, const List<KeepRechangeItemData>& days);
  void update(int dayIndex, const KeepRechangeItemData& changed);

  AwaitedPrizes prizes_;
  Ptr<Container> content_;
  Ptr<Countdown> head_;
  Ptr<GLabel> foot_;
  Ptr<GList<KeepreChangeItem>> days_;
};
