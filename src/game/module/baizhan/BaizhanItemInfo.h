// An enemy leader, and once he is beaten what he leaves.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/net/protocol/Intention.h"

class GButton;
class GLabel;
class GProgressBar;

inline constexpr Event<> BAIZHAN_TOLD{"baizhanTold"};  // the server's data have come

class BaizhanItemInfo final : public Container {
 public:
  void bindData(const ChopBriefInfoData& target);

 protected:
  void initialize() override;

 private:
  void showTarget(const ChopBriefInfoData& target);
  void showReward(const ChopBriefInfoData& target);

  int npcId_ = 0;
  AwaitedPrize awaited_;
  Ptr<Container> enemy_, reward_;
  Ptr<GIcon> picture_, prize_;
  Ptr<GLabel> name_, info_, status_;
  Ptr<GProgressBar> hits_;
  Ptr<GButton> fight_, claim_;
};
