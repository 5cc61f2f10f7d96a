// The middle of the wheel: it turns, for nothing or for gold, or hands over the prize.
#pragma once

#include "game/component/GButton.h"

class SimpleLabel;

class LuckyRotaryTurnButton final : public GButton {
 public:
  void setData(int goldCost, int freeCount);
  void setState(int state);  // of the wheel

 protected:
  void initialize() override;

 private:
  Ptr<Node> begin_, receive_;
  Ptr<SimpleLabel> price_;
  int goldCost_ = 0, freeCount_ = 0;
};
