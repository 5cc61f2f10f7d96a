// A chest, with how many of them wait to be opened. It is off, and grey, without any.
//
//   chest_ = add(make<ChestButton>("js-baoxiangda"), {780, 90});
//   chest_->setCount(chestCount, maxChestCount);
#pragma once

#include "game/component/GButton.h"

class GLabel;

class ChestButton : public GButton {
 public:
  // Its count covers so much of the picture's foot.
  explicit ChestButton(std::string picture, float covered = 30)
      : picture_(std::move(picture)), covered_(covered) {}

  void setCount(int count, int most = 0);  // with as many as there can be, it is marked as full

 protected:
  void initialize() override;

 private:
  std::string picture_;
  float covered_;
  Ptr<GLabel> count_;
  Ptr<Node> full_;
};
