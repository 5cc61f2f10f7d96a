// The player's rank in the arena, what it brings, and the button that claims it.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/net/protocol/Shared.h"

class Countdown;
class GButton;
class GLabel;

class ArenaRank final : public Container {
 public:
  void updateInfo(int rewardPrefer, const List<BonusInfoData>& bonuses, int settleTimeLeft,
                  int rank);

 protected:
  void initialize() override;

 private:
  class BonusItem;

  void showClaim(bool canClaim);

  AwaitedPrize prize_;
  Ptr<Node> chest_;
  Ptr<GLabel> title_, place_;
  Ptr<GList<BonusItem>> bonuses_;
  Ptr<Countdown> time_;
  Ptr<GButton> claim_;
};
