// The barbarians: the country's war against them, and the trial that the player himself calls for.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Activity.h"

class ActivityInfo;
class Countdown;
class GProgressBar;

class TribeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { ActivityCGMessage::CG_SHOW_EXPEDITION_PANEL(); }

 private:
  Ptr<GLabel> rate_;
  Ptr<ActivityInfo> info_;
};

class TribeTrialWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void makeBefore();
  void makeRunning();
  void showBefore(int level, const std::string& description, int cd);
  void showRunning(const ActivityGCMessage::GC_SHOW_BARBARIAN_TRIALL& trial);

  Ptr<GLabel> level_, desc_, percent_;
  Ptr<Container> before_, running_;
  Ptr<Countdown> wait_;
  Ptr<GButton> begin_;
  Ptr<GProgressBar> progress_;
  Ptr<ActivityInfo> info_;
};
