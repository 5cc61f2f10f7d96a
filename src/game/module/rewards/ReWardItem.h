// A hero who pays tribute once the player has come far enough.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Engage.h"

class GIcon;
class SimpleLabel;

class ReWardItem final : public SimpleListItem<ClearanceInfoData> {
 public:
  static constexpr Point SIZE{177, 317};
  enum State { NOT_YET, CLAIMABLE, CLAIMED };

  explicit ReWardItem(AwaitedPrizes* prizes) : SimpleListItem(SIZE), prizes_(*prizes) {}

 protected:
  void initialize() override;
  void show(ClearanceInfoData* reward) override;

 private:
  void showState(int state);

  AwaitedPrizes& prizes_;  // by their places
  Ptr<GIcon> head_;
  Ptr<GLabel> name_;
  Ptr<SimpleLabel> gold_;
  Ptr<Node> stamp_;
  Ptr<GButton> claim_;
};
