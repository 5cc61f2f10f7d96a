// Shows an effect of the edition once, some times or for ever, and takes it away again.
//
//   EffectManager::playEffect(*this, {400, 80}, "levelUpEffect", "levelup", 2);
#pragma once

#include <functional>
#include <string>

#include "platform/display/Container.h"

class EffectManager {
 public:
  static constexpr int FOR_EVER = 0;

  // Nothing happens while the same one is seen. What can't be shown is over at once.
  static void playEffect(Container& container, Point position, const std::string& effect,
                         const std::string& animation, int loopCount = 1,
                         std::function<void()> onPlayComplete = nullptr);
  static bool isShowing();  // any that will end
  static bool isPlaying(const std::string& effect, const std::string& animation);
  static void stopEffect(const std::string& effect, const std::string& animation);
};
