// Follows a link that the server or a chat text gives: to a screen, a window, a stage, a city.
#pragma once

#include <string>
#include <vector>

class JumpManager {
 public:
  // The kind of target, the target, and sometimes a detail.
  static void jump(const std::vector<std::string>& parameters);
  // The player is there already, so that a jump would show nothing new.
  static bool isThere(const std::vector<std::string>& parameters);
};
