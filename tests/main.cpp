#include <gtest/gtest.h>

#include <cstdlib>

#include "framework/logger/Log.h"
#include "platform/control/Control.h"
#include "platform/device/DeviceWindow.h"
#include "support/TemporaryFolders.h"

// A failed test tells what the game wrote. The game's looks end with each test.
struct Logs : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { Log::clear(); }
  void OnTestEnd(const testing::TestInfo& test) override {
    Control::setDresser(nullptr);
    if (!test.result()->Failed()) return;
    for (const auto& line : Log::getAllLogs()) std::puts(line.c_str());
  }
};

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  Log::initialize();  // into memory
  Log::keepAll();
  testing::UnitTest::GetInstance()->listeners().Append(new Logs);
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (!DeviceWindow::open("tests", 960, 640)) return 1;
  // Tests that run side by side don't find each other's settings.
  const std::string app = Files::folder(Folder::App);
  const TemporaryFolders folders;
  Files::setFolder(Folder::App, app);
  return RUN_ALL_TESTS();  // with the driver still loaded, so that its own leaks bear its name
}
