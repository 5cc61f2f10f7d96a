// A test of the game as any channel sells it, with kits that note what they hear.
#pragma once

#include <gtest/gtest.h>

#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/Vendors.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "support/ProjectFile.h"
#include "support/TemporaryFolders.h"

// Gives a test one known player, a fresh account and global data with a few vendors' ids. begin()
// then puts the game on one channel and hooks up the kits, so that a call to them becomes a line
// in heard; it may be called again for the next channel in the same test.
struct ChannelGame : testing::Test {
  using Json = Kits::Json;

  void SetUp() override {
    GameConfig::language = "zh_CN";
    Vendors::readSettings(*Xml::read(*Files::read(projectFile("media/gameConfig.xml"))));
    ApplicationManager::appVersionName = "1.2.0";
    ApplicationManager::appName = "Warlords";
    LoginModelLocator::instance() = LoginModelLocator();
    LoginModelLocator::instance().userID = "10001";
    auto& player = PlayerModelLocator::instance();
    player.roleUUID = {0xffffffff, 0xfffffffe};  // a high one
    player.name = "刘|备";
    player.level = 30;
    player.vipLevel = 2;
    player.country = 1;
    player.goldOfCharge = 80;
    player.goldOfGift = 20;
    auto& service = ServiceModelLocator::getInstance();
    service.globalData = Data(Json{{"gameID", "5"},
                                   {"fbid", "77"},
                                   {"googlePlayPublieKey", "KEY"},
                                   {"adsID", "7"},
                                   {"f", {{"default", {{"value", "9"}}}}}});
    service.appData = Data(Json{{"isOpenTapJoy", "1"}});
  }
  void TearDown() override {
    Adapter::endRun();
    // The kit and browser callbacks hold this fixture by pointer and write to heard, so they must
    // go before it does.
    Kits::setVendors(nullptr);
    Device::setBrowser(nullptr);
    SDKManager::session.clear();
    ScreenManager::setLoadingState(false);
    SystemManager::platform = SystemManager::Desktop;
    auto& service = ServiceModelLocator::getInstance();
    service.globalData = {};
    service.appData.reset();
    service.serverData.reset();
    auto& player = PlayerModelLocator::instance();
    player.roleUUID = {};
    player.name.clear();
    player.level = player.vipLevel = player.country = player.goldOfCharge = player.goldOfGift = 0;
    LoginModelLocator::instance() = LoginModelLocator();
    GameConfig::loginSdk = "public";
  }

  void begin(const std::string& key) {
    // Ends the previous channel's run before the key changes under it.
    Adapter::endRun();
    SDKManager::session.clear();
    GameConfig::loginSdk = key;
    const bool isIOS = key.starts_with("ios") || key.ends_with("ios") || key == "ppIos";
    SystemManager::platform = isIOS ? SystemManager::IOS : SystemManager::Android;
    Device::setBrowser([this](const std::string& url) { heard += "    browser " + url + "\n"; });
    Kits::setVendors([this](const auto& kit, const auto& function, const Json& with) {
      // Arguments are written as JSON and left out when empty: pp alixPayResult ["a"] is one such
      // line, after its four spaces.
      heard += "    " + kit + " " + function + (with.empty() ? "" : " " + with.dump()) + "\n";
    });
  }

  TemporaryFolders folders;
  std::string heard;  // by the kits, a line for each call
};
