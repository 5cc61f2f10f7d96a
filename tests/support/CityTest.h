// A test in the city: the main screen with the real pictures, and the server's part played by Talk.
#pragma once

#include <gtest/gtest.h>

#include "support/City.h"

struct CityTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    talk = std::make_unique<Talk>();
  }
  void TearDown() override {
    talk.reset();
    leaveCity();
  }

  static bool open(int window) {
    WindowManager::setCurrentWindow(window);
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
  static std::string text(const std::string& key) {
    return LocaleManager::getString(key + ".@text");
  }
  static void settle() {
    for (int frame = 0; frame < 5; ++frame) DeviceWindow::step();
  }
  static void press(const std::string& key) {
    const auto words = read(text(key));
    ASSERT_TRUE(words) << key;
    tapOn(*words);
    settle();
  }
  static void pressAt(Point place) {  // what bears a picture instead of words
    Stage::touches().press(place);
    Loop::step();
    Stage::touches().release(place);
    settle();
  }

  std::unique_ptr<Talk> talk;
};
