// The log on the screen, above the game, for testers.
#pragma once

#include "platform/display/Geometry.h"

class LogConsole {
 public:
  static void show(bool shown, float scale = 1, Point position = {});
};
