/*
 * Checks what the device tells the game: going to the background and back, keys, the platform it
 * plays at being, network interfaces and starting other programs. Device is shared state, so the
 * fixture restores it after each test. Listeners are tied to the fixture's scope and write into
 * one string, in which their order can be read.
 */
#include "platform/device/Device.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "framework/managers/SystemManager.h"
#include "platform/core/Loop.h"
#include "platform/device/DeviceWindow.h"
#include "platform/device/Program.h"
#include "support/TemporaryFolders.h"

namespace {

struct DeviceTest : testing::Test {
  void TearDown() override {
    Device::setActive(true);
    Device::pretend("pc");
  }
  Scope scope;
  std::string heard;
  std::function<void()> hear(const char* what) {
    return [this, what] { heard += what; };
  }
};

TEST_F(DeviceTest, WhoComesFirstHearsFirstAndAFailureKeepsNobodyFromHearing) {
  Device::deactivated().add(scope, [] { throw std::runtime_error("a mistake"); });
  // This listener comes after the one that throws and must still be heard. The second
  // setActive(false) changes nothing and tells nobody.
  Device::deactivated().add(scope, hear("later "));
  Device::deactivated(Device::Order::First).add(scope, hear("first "));
  Device::setActive(false);
  Device::setActive(false);
  EXPECT_EQ(heard, "first later ");
}

TEST_F(DeviceTest, WhatMustWaitForThePlayerRunsOnceInOrder) {
  Device::whenActive(scope, hear("at once "));
  Device::setActive(false);
  Device::whenActive(scope, hear("a "));
  // By the time this runs the device is active again, so the inner call runs at once, and b comes
  // before c although c was waiting earlier.
  Device::whenActive(scope, [this] { Device::whenActive(scope, hear("b ")); });
  Device::whenActive(scope, hear("c "));
  EXPECT_EQ(heard, "at once ");
  // The second return to the foreground finds nothing left to run.
  for (const bool active : {true, false, true}) Device::setActive(active);
  EXPECT_EQ(heard, "at once a b c ");
}

TEST_F(DeviceTest, InTheBackgroundTimersAreOnTimeThoughFramesAreRare) {
  const double rate = Device::frameRate();
  Device::setActive(false);
  // One frame in 100 seconds: a loop that slept from frame to frame would miss the timer at 50 ms
  // by far.
  Device::setFrameRate(0.01);
  Loop::clock().after(scope, 50ms, &DeviceWindow::quit);
  const auto start = std::chrono::steady_clock::now();
  DeviceWindow::run();
  EXPECT_LT(std::chrono::steady_clock::now() - start, 700ms);
  Device::setActive(true);
  Device::setFrameRate(rate);
}

TEST_F(DeviceTest, AKeyCanBeKeptFromTheOthers) {
  Device::keys().add(scope, [this](DeviceKeyPress&) { heard += "others "; });
  Device::press(DeviceKey::Search);
  Device::keys(Device::Order::First).add(scope, [](DeviceKeyPress& press) {
    // The two flags differ: prevented makes press() return true, while stopped keeps the later
    // listeners from hearing. Menu is only prevented, so the others still hear it.
    press.prevented = true;
    press.stopped = press.key == DeviceKey::Search;
  });
  EXPECT_TRUE(Device::press(DeviceKey::Search));
  EXPECT_EQ(heard, "others ");
  EXPECT_TRUE(Device::press(DeviceKey::Menu));
  EXPECT_EQ(heard, "others others ");
}

TEST_F(DeviceTest, AnyDeviceCanBePlayedOn) {
  const std::pair<const char*, int> kinds[] = {{"android", SystemManager::Android},
                                               {"ios", SystemManager::IOS},
                                               {"pc", SystemManager::Desktop}};
  for (const auto& [kind, platform] : kinds) {
    EXPECT_TRUE(Device::pretend(kind));
    SystemManager::initialize();
    EXPECT_EQ(SystemManager::platform, platform) << kind;
  }
  EXPECT_FALSE(Device::pretend("toaster"));
}

TEST_F(DeviceTest, AnotherProgramGetsNoneOfTheGamesConnections) {
  const TemporaryFolders folders;
  const std::string list = Files::in(Folder::Storage, "list");
  // F_DUPFD takes the lowest free number from 50 up and leaves the copy open across exec, so the
  // child would inherit it if startProgram did nothing about it.
  const int connection = ::fcntl(STDOUT_FILENO, F_DUPFD, 50);
  // The argument after the script becomes $0, so the path reaches the shell without being quoted
  // into the script.
  const pid_t process = startProgram({"sh", "-c", "ls -l /proc/$$/fd > \"$0\"", list});
  ASSERT_GT(process, 0);
  int status = -1;
  ::waitpid(process, &status, 0);
  ::close(connection);
  EXPECT_EQ(status, 0);
  const std::string held = Files::read(list).value_or("");
  // Finding descriptor 1 shows that the list was really written. Without it, the next check would
  // pass on an empty file.
  EXPECT_NE(held.find(" 1 -> "), held.npos) << held;
  EXPECT_EQ(held.find(" " + std::to_string(connection) + " -> "), held.npos) << held;
}

TEST_F(DeviceTest, TheLoopbackNeverStandsForTheMachine) {
  const auto interfaces = Device::networkInterfaces();
  ASSERT_FALSE(interfaces.empty());
  EXPECT_EQ(interfaces.back().address, "127.0.0.1");
  if (interfaces.size() > 1) EXPECT_FALSE(interfaces[0].address.starts_with("127."));
}

}  // namespace
