// Waits until the server has answered what the game has asked so far, and the game has heard it.
// Before the game's link stands, that are answers from the web.
#pragma once

#include "platform/core/Clock.h"

class Echo {
 public:
  Echo();

  void await();

 private:
  static constexpr int FIRST = 1'000'000'000;  // later than the moments in the game's own pings

  int sent_ = FIRST, heard_ = FIRST;
  bool isWebSilent_ = false;
  Scope life_;
};
