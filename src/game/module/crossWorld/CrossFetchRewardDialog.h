// What a round of the war has brought the player. He claims it while its time lasts, at first for
// nothing, then for gold.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Cross.h"

class Countdown;
class SimpleLabel;

inline constexpr Event<> REWARDS_GONE{"crossRewardsGone"};  // nothing can be claimed any more

class CrossFetchRewardDialog final : public Dialog {
 public:
  CrossFetchRewardDialog();

 protected:
  void initialize() override;
  void onClose() override;

 private:
  struct Line {
    Ptr<GLabel> value, bonus;
  };
  Line makeLine(const char* key, float y);
  void makeFoot();
  void show(const CrossGCMessage::GC_CROSS_BATTLE_BONUS& news);
  void count(int seconds);
  void nothingLeft();
  void end();
  void claim();
  void confirm(int price);

  AwaitedPrize prize_;
  Line country_, title_, duels_, captures_, total_;
  Ptr<Countdown> time_;
  Ptr<GLabel> left_;
  Ptr<SimpleLabel> cost_;
  Ptr<GButton> claim_;
  int consumeGold_ = 0, coupons_ = 0;
};
