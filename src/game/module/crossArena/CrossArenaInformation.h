// The coming battle: both sides, the coupons at stake, and what it costs to double them.
#pragma once

#include "game/component/window/Dialog.h"

class CrossArenaInfo;
class SimpleLabel;

class CrossArenaInformation final : public Dialog {
 public:
  CrossArenaInformation() : Dialog({}, 689, 378) {}

 protected:
  void initialize() override;
  void onData() override;
  void closeDialog() override;

 private:
  Ptr<CrossArenaInfo> own_, opponent_;
  Ptr<GLabel> coupon_, most_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> double_;
};
