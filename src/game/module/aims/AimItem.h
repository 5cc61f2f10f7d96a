// A goal, its rewards, and the button that claims them once it is reached.
#pragma once

#include "game/component/common/Panels.h"
#include "game/component/item/PrizeItem.h"
#include "game/net/protocol/Aim.h"

class GButton;

class AimItem : public SimpleListItem<AimInfoData> {
 protected:
  using Request = bool (*)(int aimId);
  AimItem(float width, const char* goal, Request request)
      : SimpleListItem({width, 100}), width_(width), goal_(goal), request_(request) {}

  virtual bool isReached(const AimInfoData& aim) const = 0;

  void initialize() override;
  void show(AimInfoData* aim) override;

 private:
  float width_;
  const char* goal_;  // its text's key
  Request request_;
  Ptr<GLabel> target_;
  Ptr<GList<PrizeItem<MultiBonus4ClientInfoData>>> rewards_;
  Ptr<Node> stamp_;
  Ptr<GButton> claim_;
};
