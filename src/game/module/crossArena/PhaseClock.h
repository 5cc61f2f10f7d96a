// What is left of a phase between servers. At its end the window goes, and the server is asked for
// the next phase. It listens only while its window is open; the clock itself runs on, since the
// line-up counts on it, too.
#pragma once

#include "game/common/managers/TimerManager.h"

class PhaseClock {
 public:
  explicit PhaseClock(ClockID id) : id_(std::move(id)) {}

  // Anew if it runs: then who listens is not asked again.
  void start(int seconds, std::function<void()> atEnd, std::function<void()> atStep = nullptr);
  void stop();

 private:
  ClockID id_;
  Scope listening_;
  Ptr<TimerClock> clock_;  // that it listens to
};
