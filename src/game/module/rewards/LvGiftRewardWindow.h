// What a gift bag holds, and the button that buys it.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Lvllimitsale.h"

class Bonus;
class Countdown;
class SimpleLabel;

class LvGiftRewardWindow final : public Dialog {
 public:
  LvGiftRewardWindow();

 protected:
  void initialize() override;
  void onClose() override;
  void closeDialog() override;

 private:
  void forget();
  void show(const LimitBonusBagData& bag);
  void buy();

  Ptr<Bonus> contents_;
  Ptr<SimpleLabel> price_;
  Ptr<Countdown> time_;
  Ptr<GButton> buy_;
  int bagID_ = 0;
};
