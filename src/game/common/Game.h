// The running game: what is set up before the login opens, and what happens when the player leaves
// for a while, comes back, or wants to quit.
#pragma once

#include <functional>

class Game {
 public:
  static void start(const std::function<void()>& registViews);
  static bool isInitialized();
};
