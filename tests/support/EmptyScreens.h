// Screens that show nothing, in place of the game's own while they live.
#pragma once

#include <vector>

#include "game/common/managers/ScreenManager.h"

class EmptyScreens {
 public:
  explicit EmptyScreens(std::vector<int> screens) : screens_(std::move(screens)) {
    for (const int screen : screens_) {
      ScreenManager::unRegisterScene(screen);
      ScreenManager::registScreen<Empty>(screen);
    }
  }
  EmptyScreens(const EmptyScreens&) = delete;
  EmptyScreens& operator=(const EmptyScreens&) = delete;
  ~EmptyScreens() {
    for (const int screen : screens_) {
      ScreenManager::hideScreen(screen);
      ScreenManager::unRegisterScene(screen);
    }
  }

 private:
  struct Empty : Screen {};

  std::vector<int> screens_;
};
