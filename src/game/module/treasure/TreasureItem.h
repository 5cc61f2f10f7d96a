// A cell of the treasure: face down, or with what lay beneath.
#pragma once

#include "game/net/protocol/Dragontreasure.h"
#include "platform/control/Button.h"

class ItemIcon;
class Picture;

class TreasureItem final : public Button {
 public:
  void setBackIcon();
  void setPrize(const Ptr<DragonTreasureRewardInfoData>& prize);  // none changes nothing
  void celebrate();

 protected:
  void initialize() override;

 private:
  Ptr<Picture> back_;
  Ptr<ItemIcon> prize_;
};
