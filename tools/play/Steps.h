// Lets the game's time pass until something is so.
#pragma once

#include <thread>

#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"

// Nobody looks, so a few frames are enough to load what is seen.
inline void stepOnce() {
  static int count = 0;
  using Frame = DeviceWindow::Frame;
  DeviceWindow::step(25ms, ++count % 10 == 0 ? Frame::Shown : Frame::Hidden);
}

template <typename IsSo>
bool stepUntil(Time longest, IsSo isSo) {
  const Time limit = Loop::clock().now() + longest;
  while (!isSo() && Loop::clock().now() < limit) {
    stepOnce();
    std::this_thread::sleep_for(1ms);  // the server needs real time
  }
  return isSo();
}
