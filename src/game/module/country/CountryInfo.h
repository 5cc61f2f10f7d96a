// The country's level, its experience, and the way to the next one.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Activity.h"

class Countdown;
class GButton;
class GProgressBar;
class Picture;

class CountryInfo final : public Container {
 public:
  void showCountryInfo(const ActivityGCMessage::GC_SHOW_COUNTRY_INFO& info);

 protected:
  void initialize() override;

 private:
  void ask();

  Ptr<Picture> icon_;
  Ptr<GLabel> level_, full_;
  Ptr<GProgressBar> exp_;
  Ptr<GButton> upgrade_;
  Ptr<Node> ground_;
  Ptr<Countdown> wait_;
};
