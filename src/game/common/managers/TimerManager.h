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
  // As another role logs in: nothing is left to wait for, and who listens hears of it and of what
  // comes.
  static void reset();

  // With an id that clock, else the tick of all.
  static void stop(const ClockID& id);
  static void stop();
  static void pause(const ClockID& id);
  static void pause() { stop(); }
  static void resume(const ClockID& id);
  static void resume() { start(); }
  static void start();
  static bool running();
};
