#pragma once

#include <chrono>
#include <thread>

#include "platform/core/Loop.h"

// Turns the loop until something is so, for a few seconds of real time at most.
template <typename IsSo>
bool until(IsSo isSo, Time step = 1ms, Time longest = 10s) {
  const auto limit = std::chrono::steady_clock::now() + longest;
  while (!isSo() && std::chrono::steady_clock::now() < limit) {
    Loop::turn(step);
    Loop::frame(step);
    std::this_thread::sleep_for(200us);
  }
  return isSo();
}
