// A goal, its rewards, and the button that claims them once it is reached.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"
#include "game/component/item/PrizeItem.h"
#include "game/net/protocol/Aim.h"

class GButton;

// What all rows of a window are given.
struct Aims {
  const char* goal;  // its text's key
  bool (*claim)(int aimId);
  Answer answer;
  int reached = 0;  // the level or the number of days that the player has come to
  AwaitedPrizes prizes = {};
};

class AimItem : public SimpleListItem<AimInfoData> {
 public:
  AimItem(float width, Aims* aims) : SimpleListItem({width, 100}), width_(width), aims_(*aims) {}

 protected:
  void initialize() override;
  void show(AimInfoData* aim) override;
  bool isReached(const AimInfoData& aim) const { return aim.target <= aims_.reached; }

  Ptr<GButton> claim_;

 private:
  float width_;
  Aims& aims_;
  Ptr<GLabel> target_;
  Ptr<GList<PrizeItem<MultiBonus4ClientInfoData>>> rewards_;
  Ptr<Node> stamp_;
};
