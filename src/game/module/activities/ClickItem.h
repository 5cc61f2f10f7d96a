// A way to water the tree: so many times, for nothing or for gold.
#pragma once

#include "game/component/GButton.h"
#include "game/net/protocol/Intention.h"

class GLabel;
class SimpleLabel;

class ClickItem final : public Container {
 public:
  void setOption(const WaterBriefData* option);  // none: it isn't there
  int times() const { return times_; }
  const Ptr<GButton>& button() const { return button_; }

 protected:
  void initialize() override;

 private:
  Ptr<GButton> button_;
  Ptr<GLabel> free_;
  Ptr<SimpleLabel> cost_;
  int times_ = 0;
};
