// Silver for what the country is building.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Activity.h"

class Cooldown;
class Countdown;
class GIcon;
class GProgressBar;
class SimpleLabel;

class InvestWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { ActivityCGMessage::CG_SHOW_INVESTMENT(); }

 private:
  void clear();  // until the server has told
  void show(const ActivityGCMessage::GC_SHOW_INVESTMENT& event);
  void updateCD(int investCD, int maxCD);
  void invest();

  int cost_ = 0;
  Ptr<GIcon> banner_;
  Ptr<GLabel> title_, desc_, percent_, rank_, reward_;
  Ptr<GProgressBar> progress_;
  Ptr<SimpleLabel> target_, invested_, price_;
  Ptr<GButton> invest_;
  Ptr<Container> open_, closed_;
  Ptr<Cooldown> wait_;
  Ptr<Countdown> next_;
};
