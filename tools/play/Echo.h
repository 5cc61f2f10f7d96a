// Waits until the server has answered what the game has asked so far, and the game has heard it.
#pragma once

#include "platform/core/Clock.h"

class Echo {
 public:
  Echo();

  void await();

 private:
  static constexpr int FIRST = 1'000'000'000;  // later than the moments in the game's own pings

  int sent_ = FIRST, heard_ = FIRST;
  Scope life_;
};
