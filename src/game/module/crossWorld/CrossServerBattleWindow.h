// Between the rounds of the war: who fights whom next, who leads, and at its end the celebration.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Cross.h"

class BattleMatchScheduleDialog;
class CrossBattleCelebrationDialog;
class CrossBattleRankDialog;
class GButton;

class CrossServerBattleWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  Ptr<GButton> makeButton(const char* key, float x, void (CrossServerBattleWindow::*action)());
  void showData(const CrossGCMessage::GC_CROSS_DATA& news);
  // Null hides all four panels. It also sets join_ and reward_ from roundOpen, so they change only
  // when this runs.
  void showPanel(const Ptr<Node>& panel);
  void showRanks();
  void showStars();
  void askSchedule();
  void waitForRound();
  void showCelebration();
  void openRewards();
  void joinWar();

  Ptr<BattleMatchScheduleDialog> schedule_;
  Ptr<CrossBattleRankDialog> ranks_, stars_;
  Ptr<CrossBattleCelebrationDialog> celebration_;
  // The first two share one place and the last two another.
  Ptr<GButton> matches_, celebrate_, reward_, join_;
  // Holds the callback on the round's clock; ended before each new wait and when the window
  // closes.
  Scope waiting_;
};
