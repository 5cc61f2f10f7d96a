// All countdowns, by their ids. One tick moves them by the time that has really passed, also while
// the game was in the background.
#pragma once

#include "game/common/clock/TimerClock.h"

class TimerManager {
 public:
  // Starts the clock of that id with so many seconds left; one that runs starts anew.
  static Ptr<TimerClock> addClock(const ClockID& id, double seconds = 0, int updateDelay = 1000,
                                  int repeatCount = 1, double totalSeconds = -1,
                                  double speedFactor = 1);

  enum class Missing { IsNone, IsMade };
  static Ptr<TimerClock> getClock(const ClockID& id, Missing missing = Missing::IsNone);
  static void removeClock(const ClockID& id);
  // For a new role: every clock is back at nothing. Its listeners stay.
  static void reset();

  // With an id one clock, without it all of them.
  static void stop(const ClockID& id);
  static void stop();
  static void pause(const ClockID& id);
  static void pause() { stop(); }
  static void resume(const ClockID& id);
  static void resume() { start(); }
  static void start();
  static bool running();
};
