#pragma once

#include <chrono>
#include <thread>

#include "platform/core/Loop.h"

// Of real time, on a machine that has other things to do.
#if __has_feature(address_sanitizer)
constexpr Time PATIENCE = 60s;
#else
constexpr Time PATIENCE = 20s;
#endif

// Turns the loop until something is so.
template <typename IsSo>
bool until(IsSo isSo, Time step = 1ms, Time longest = PATIENCE) {
  const auto limit = std::chrono::steady_clock::now() + longest;
  while (!isSo() && std::chrono::steady_clock::now() < limit) {
    Loop::turn(step);
    Loop::frame(step);
    std::this_thread::sleep_for(200us);
  }
  return isSo();
}
