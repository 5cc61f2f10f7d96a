// The one window: it feeds touches and keys to the game, turns the loop and shows what was drawn.
#pragma once

#include <string>

#include "platform/core/Clock.h"

class DeviceWindow {
 public:
  static bool open(const std::string& title, int width, int height);
  static void close();

  static void run();  // until somebody quits
  static void quit();

  // One frame by hand, for tests and scripts. A hidden one is only laid out, which costs little.
  enum class Frame { Shown, Hidden };
  static void step(Time passed = 25ms, Frame frame = Frame::Shown);

 private:
  static Time frameLength();
};
