// Signing up for the arena between servers, with news of who else does.
#pragma once

#include <array>

#include "game/component/common/Answer.h"
#include "game/component/window/TextureWindow.h"
#include "game/constant/ClockType.h"
#include "game/module/crossArena/PhaseClock.h"

class Countdown;
class GButton;
class GLabel;

class CrossArenaRegister final : public TextureWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void makePeople();
  void count();
  void clearNews();
  void addNews(const std::string& content);

  // Uses the clock type that onData also gives to time_, so the label counts what this clock
  // starts.
  PhaseClock clock_{ClockType::CLOCK_CROSSARENA_BEGIN};
  Waiting waiting_;
  // Clock steps taken since the window was last closed; count works out from it when to query.
  int steps_ = 0;
  Ptr<Countdown> time_;
  Ptr<GLabel> condition_;
  Ptr<GButton> register_, help_;
  // From top to bottom, so the newest is at back().
  std::array<Ptr<GLabel>, 4> news_;
};
