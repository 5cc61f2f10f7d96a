// A film before the game goes on; whatever goes wrong with it, the game does go on.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Scope.h"

class VideoPlayer {
 public:
  static void play(Scope& scope, const std::string& videoURL, std::function<void()> onComplete);
};
