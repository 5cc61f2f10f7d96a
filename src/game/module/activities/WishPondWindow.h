// Three wells that grant wishes, and more for many of them.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"

// A tab with wishing wells and an extra reward for many wishes, refilled as a whole by each
// message.
class Bonus;
class Countdown;
class GSeparateProgressBar;
class ScrollText;
class SimpleLabel;
class WishWell;

class WishPondWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  void addWells();
  void addPurse();
  void addReward();
  void showReward(int state, const std::vector<std::string>& pictures);

  // Filled once by addWells(); onData() matches them to the entries by position.
  std::vector<Ptr<WishWell>> wells_;
  Ptr<ScrollText> desc_;
  Ptr<GLabel> notice_, free_, count_;
  Ptr<Countdown> time_;
  Ptr<GSeparateProgressBar> steps_;
  Ptr<Bonus> reward_;
  Ptr<GButton> claim_;
  // Sent with a claim, and 0 until the first message.
  int rewardID_ = 0;
  AwaitedPrize prize_;
};
