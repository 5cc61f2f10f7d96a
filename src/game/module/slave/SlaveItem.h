// A captive of the camp: whose he is, what he can still do, and how soon he is gone.
#pragma once

#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Slave.h"

class HeroIcon;

class SlaveItem final : public SimpleListItem<SlaveData> {
 public:
  SlaveItem() : SimpleListItem({880, 90}) {}

 protected:
  void initialize() override;
  void show(SlaveData* slave) override;

 private:
  enum class State { NoWork, Worked, Squeezed };
  State state() const;
  void showWork();
  void work();

  Ptr<HeroIcon> head_;
  Ptr<Container> parts_;
  Ptr<Picture> country_;
  Ptr<GLabel> player_, post_, hero_;
  Ptr<SimpleLabel> escape_;
  Ptr<GButton> work_;
  Scope following_;  // his clock
};
