// The dragon's treasure: one cell of sixteen is turned, for a free pick, a token or gold.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Dragontreasure.h"

class GButton;
class GSeparateProgressBar;
class TreasurePanel;

class TreasureWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeProgress();
  void showBoard(const DragontreasureGCMessage::GC_DRAGON_TREASURE& board);
  void showPick(const DragontreasureGCMessage::GC_DRAGON_TREASURE_RANDOM& pick);
  void showToday(int count);
  void showCoupons(int amount);

  Ptr<TreasurePanel> panel_;
  Ptr<GSeparateProgressBar> progress_;
  Ptr<GLabel> today_, coupons_;
  Ptr<GButton> claim_;
};
