#include <gtest/gtest.h>

#include <cstdlib>

#include "framework/logger/Log.h"
#include "platform/device/DeviceWindow.h"

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  Log::initialize();  // into memory
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (!DeviceWindow::open("tests", 960, 640)) return 1;
  return RUN_ALL_TESTS();  // with the driver still loaded, so that its own leaks bear its name
}
