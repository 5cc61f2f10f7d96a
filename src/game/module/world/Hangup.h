// The map's mark that heroes march and fight by themselves, and for how long still.
#pragma once

#include "game/component/GLabel.h"

class Countdown;
class HangupMediator;

class Hangup final : public Container {
 public:
  explicit Hangup(HangupMediator& mediator) : mediator_(mediator) {}

 protected:
  void initialize() override;

 private:
  void show();

  HangupMediator& mediator_;
  Ptr<GLabel> label_;
  Ptr<Countdown> timeLabel_;
};
