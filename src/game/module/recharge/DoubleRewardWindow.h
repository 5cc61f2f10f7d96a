// Asked before a first purchase: the largest offer, of which the player gets most, or his own.
#pragma once

#include "game/component/window/Dialog.h"

class GButton;

struct DoubleRewardOpening {
  std::string maxPrice, maxName;  // of the largest offer
  std::string lblCancel;          // the price of the one that was chosen
  std::function<void()> valBtnConfirmHandler, valBtnCancelHandler;
};

class DoubleRewardWindow final : public Dialog {
 public:
  DoubleRewardWindow() : Dialog("", 720, 420) {}

 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<GLabel> content_;
  Ptr<GButton> confirm_, cancel_;
};
