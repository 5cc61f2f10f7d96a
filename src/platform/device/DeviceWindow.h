// The one window: it feeds touches and keys to the game, turns the loop and shows what was drawn.
#pragma once

#include <string>

#include "platform/core/Clock.h"
#include "platform/display/Bitmap.h"
#include "platform/text/Keyboard.h"

class DeviceWindow {
 public:
  // Without a size it is as large as the player left it.
  static bool open(const std::string& title, int width = 0, int height = 0);
  static void close();
  static void setTitle(const std::string& title);
  static void setIcon(const Bitmap& icon);

  static void run();  // until somebody quits; Ctrl+C counts as such
  static void quit();
  static bool press(const KeyPress& press);  // false when nobody wants it

  // One frame by hand, for tests and scripts. A hidden one is only laid out, which costs little.
  enum class Frame { Shown, Hidden };
  static void step(Time passed = 25ms, Frame frame = Frame::Shown);

 private:
  static Time frameLength();
};
