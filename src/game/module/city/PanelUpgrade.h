// What the next level of a building costs and takes, beside its plot.
#pragma once

#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Area.h"

class PanelUpgrade final : public Container {
 public:
  static constexpr Point SIZE{270, 305};

  void updateView(const BuildingInfoData& building, int timeLeft);
  const Ptr<GButton>& getBtnUpgrade() const { return upgrade_; }

 protected:
  void initialize() override;

 private:
  Ptr<SimpleLabel> name_, product_, silver_, wood_;
  Ptr<Countdown> time_;
  Ptr<GLabel> upgrading_;
  Ptr<GButton> upgrade_;
};
