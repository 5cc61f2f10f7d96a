// The next cheer for one side: what it brings, and its price.
#pragma once

#include "game/component/window/Dialog.h"

class SimpleLabel;

class ZhuweiDoubleWindow final : public Dialog {
 public:
  ZhuweiDoubleWindow();

 protected:
  void initialize() override;
  void onData() override;
  void closeDialog() override;

 private:
  void showPrice(int gold);
  void showSide(bool isFinal);
  void cheer();

  int currentId_ = -1, nodeId_ = -1;
  Ptr<GLabel> tip_, toppest_;
  Ptr<SimpleLabel> coupons_, price_;
  Ptr<GButton> cheer_;
};
