// The player's own match, whose reward he may multiply.
#pragma once

#include "game/module/supreme/SupremeDialogBase.h"

class SimpleLabel;

class SupremeRewardDoubleWindow final : public SupremeDialogBase {
 protected:
  void initialize() override;
  void onData() override;

 private:
  void multiply();

  int currentId_ = -1;
  Ptr<GLabel> coupons_, toppest_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> multiply_;
};
