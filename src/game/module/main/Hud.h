// What stays above the game's screens, and on which of them.
#pragma once

struct Hud {
  static void build();
  static void checkVisibility();
};
