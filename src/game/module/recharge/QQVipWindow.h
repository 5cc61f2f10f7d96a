// Gifts for those who are members of the social network around the web edition.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Prize.h"

class GButton;
class QQItemRender;

class QQVipWindow final : public TabWindow {
 protected:
  void made() override { setTextures("qq", "2605"); }
  void initialize() override;
  void onOpen() override;

 private:
  enum class Gift { Daily = 1, Newbie = 2 };

  void addTabs();
  void addMembership();
  void take(const PrizeGCMessage::GC_TENCENT_PRIZE_LIST& list);
  void claimed(int prizeType, int result);
  void select(Gift gift);
  void claim();
  void showGifts();
  void showTabs();
  void showButton();
  bool isClaimed() const { return gift_ == Gift::Daily ? dailyClaimed_ : newbieClaimed_; }

  AwaitedPrize prize_;
  Gift gift_ = Gift::Daily;
  bool isMember_ = false, dailyClaimed_ = false, newbieClaimed_ = false;
  int level_ = 0;
  List<TencentPrizeModelData> daily_, newbie_;
  Ptr<GButton> dailyTab_, newbieTab_, claim_;
  Ptr<Container> month_, year_;
  Ptr<GLabel> heading_;
  Ptr<GList<QQItemRender>> gifts_;
};
