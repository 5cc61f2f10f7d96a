// How the player's last round ended, and when the next one begins.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/constant/ClockType.h"
#include "game/module/crossArena/PhaseClock.h"

class Countdown;
class SimpleLabel;

class CrossArenaResult final : public Dialog {
 public:
  CrossArenaResult() : Dialog({}, 689, 378) {}

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  // Without the stop, the clock would outlive the closing and its callback could hide a window
  // opened again in the meantime.
  void onClose() override { clock_.stop(); }

 private:
  PhaseClock clock_{ClockType::CLOCK_CROSSARENA_NEXT};
  // Both lie in the same place, and onData makes one of them visible by the result.
  Ptr<Picture> won_, lost_;
  Ptr<SimpleLabel> rank_, total_, coupons_, score_, kills_, losses_;
  Ptr<Countdown> time_;
  Ptr<GLabel> over_;
  Ptr<GButton> seeRank_;
};
