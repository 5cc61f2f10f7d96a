#include <gtest/gtest.h>

#include <cstdlib>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/Control.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceWindow.h"
#include "support/TemporaryFolders.h"

// A failed test tells what the game wrote. What a test has changed of the whole game ends with it,
// so that tests pass in any order.
struct Order : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { Log::clear(); }
  void OnTestEnd(const testing::TestInfo& test) override {
    if (test.result()->Failed()) {
      for (const auto& line : Log::getAllLogs()) std::puts(line.c_str());
    }
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    PlayerModelLocator::instance() = PlayerModelLocator();
    TipManager::setView(nullptr);
    LocaleManager::setLang({});
    Control::setDresser(nullptr);
    Device::pretend("pc");
    Files::setFolder(Folder::App, appFolder);
    GameConfig::language = NumberFormatter::locale = "zh_CN";
    GameConfig::loginSdk = "public";
    GameConfig::platform = 0;
  }

  std::string appFolder = Files::folder(Folder::App);
};

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  Log::initialize();  // into memory
  Log::keepAll();
  testing::UnitTest::GetInstance()->listeners().Append(new Order);
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (!DeviceWindow::open("tests", 960, 640)) return 1;
  // Tests that run side by side don't find each other's settings.
  const std::string app = Files::folder(Folder::App);
  const TemporaryFolders folders;
  Files::setFolder(Folder::App, app);
  return RUN_ALL_TESTS();  // with the driver still loaded, so that its own leaks bear its name
}
