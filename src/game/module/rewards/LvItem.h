// A gift bag that is on sale for a time, once the player has its level.
#pragma once

#include "game/component/common/Panels.h"
#include "game/net/protocol/Lvllimitsale.h"

class Countdown;
class SimpleLabel;

class LvItem final : public SimpleListItem<LimitBonusBagDataShort> {
 public:
  static constexpr Point SIZE{893, 67};

  LvItem() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(LimitBonusBagDataShort* bag) override;
  bool takesTap() override { return false; }

 private:
  void open();

  Ptr<GLabel> name_;
  Ptr<SimpleLabel> price_;
  Ptr<Countdown> time_;
};
