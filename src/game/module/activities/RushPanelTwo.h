// How the level rush has ended for the player, and what he gets for it.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/module/activities/RushWindow.h"

class GButton;
class GLabel;

class RushWindow::RushPanelTwo final : public Container {
 public:
  void setData(const IntentionGCMessage::GC_RUSH_UP_LEVEL_INTENTION_REWARD& reward);

 protected:
  void initialize() override;

 private:
  int intentionId_ = 0;
  AwaitedPrize prize_;
  Ptr<GLabel> begin_, end_, reward_;
  Ptr<GButton> claim_;
};
