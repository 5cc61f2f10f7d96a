// The gate that the player has chosen: its enemy, what a fight or a sweep brings, and the power for
// them.
#pragma once

#include "game/net/protocol/Tower.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;
class ScrollText;
class SimpleLabel;

class ShiLianTaInfoPanel final : public Container {
 public:
  void updateViewTowerBarrier(const TowerGCMessage::GC_TOWER_BARRIER& gate);
  void updateViewSweepTower(const TowerGCMessage::GC_SWEEP_TOWER_BARRIER& sweep);

 protected:
  void initialize() override;

 private:
  enum class Actions { Challenge, Sweep };

  void makeActions();
  template <typename Message>
  void showGate(const Message& message);
  void showActions(Actions actions);
  void say(const char* key);
  void buyPower();
  void challenge();
  void sweepOnce();
  void sweepBatch();
  void sweep(int isBatch);

  int power_ = 0, powerMax_ = 0, powerCost_ = 0, powerBuyLeft_ = 0, sweepBatch_ = 0;
  Ptr<GLabel> title_;
  Ptr<SimpleLabel> position_, enemy_, strength_, purchases_;
  Ptr<ScrollText> prizes_;
  Ptr<GButton> plus_, challenge_, once_, batch_;
};
