// How much is being drawn, at the right edge of the stage, for testers.
#pragma once

class Statistics {
 public:
  static void show(bool shown, float scale = 1);
};
