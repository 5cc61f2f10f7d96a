// Lets the game's time pass until something is so.
#pragma once

#include <functional>
#include <thread>

#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"

// The game's time runs ahead of the server's. Several times in each second of it the game waits
// here until all that it has asked for is answered, however busy the machine is, and the server's
// own time waits for the game.
inline std::function<void()> hearServer;

// Nobody looks, so one frame in a second is enough to load what is seen.
inline void stepOnce() {
  constexpr int SHOWN = 40, HEARD = 10;
  static int count = 0;
  using Frame = DeviceWindow::Frame;
  DeviceWindow::step(25ms, ++count % SHOWN == 0 ? Frame::Shown : Frame::Hidden);
  if (count % HEARD != 0) return;
  if (hearServer) hearServer();
  std::this_thread::sleep_for(2ms);
}

template <typename IsSo>
bool stepUntil(Time longest, IsSo isSo) {
  const Time limit = Loop::clock().now() + longest;
  // Asked once each time: the server may say something else a moment later.
  while (!isSo()) {
    if (Loop::clock().now() >= limit) return false;
    stepOnce();
    std::this_thread::sleep_for(1ms);  // the server needs real time
  }
  return true;
}
