// Lets the game's time pass until something is so.
#pragma once

#include <thread>

#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"

template <typename IsSo>
bool stepUntil(Time longest, IsSo isSo) {
  const Time limit = Loop::clock().now() + longest;
  while (!isSo() && Loop::clock().now() < limit) {
    DeviceWindow::step();
    std::this_thread::sleep_for(1ms);  // the server needs real time
  }
  return isSo();
}
