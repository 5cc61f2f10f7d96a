// The player befriends another country's tribe, until its envoys can be called.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Activity.h"

class Countdown;
class GProgressBar;
class SimpleLabel;

class TribeForeignWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  void showPanel(const ActivityGCMessage::GC_SHOW_DIPLOMACY_PANEL& panel);
  void showPrice();
  void showState();
  int currency() const;
  void buy();

  int country_ = 0, percent_ = 0, price_ = 0;
  Ptr<GLabel> desc_;
  Ptr<GProgressBar> progress_;
  Ptr<SimpleLabel> info_, silver_, cost_, calls_;
  Ptr<Node> waitGround_;
  Ptr<Countdown> wait_;
  Ptr<GButton> buy_, reset_, go_;
  Scope clock_;
};
