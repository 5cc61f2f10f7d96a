#include <gtest/gtest.h>

#include <fstream>

#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/Channel.h"
#include "game/common/sdk/IosKits.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Charge.h"
#include "platform/data/Xml.h"
#include "platform/files/Files.h"
#include "support/ProjectFile.h"
#include "support/Talk.h"
#include "support/TemporaryFolders.h"

namespace {

using Json = Kits::Json;

// A game of any channel, with kits that note what they hear.
struct ChannelTest : testing::Test {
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
    Kits::setVendors(nullptr);
    SDKManager::session.clear();
    ScreenManager::setLoadingState(false);
    SystemManager::platform = SystemManager::Desktop;
    auto& service = ServiceModelLocator::getInstance();
    service.globalData = {};
    service.appData.reset();
    service.serverData.reset();
    PlayerModelLocator::instance() = PlayerModelLocator();
    LoginModelLocator::instance() = LoginModelLocator();
    GameConfig::fromXML(
        *Xml::read("<config><Language>zh_CN</Language><LoginSdk>public</LoginSdk></config>"));
  }

  void begin(const std::string& key) {
    Adapter::endRun();
    SDKManager::session.clear();
    GameConfig::loginSdk = key;
    const bool isIOS = key.starts_with("ios") || key.ends_with("ios") || key == "ppIos";
    SystemManager::platform = isIOS ? SystemManager::IOS : SystemManager::Android;
    Kits::setVendors([this](const auto& kit, const auto& function, const Json& with) {
      heard += "    " + kit + " " + function + (with.empty() ? "" : " " + with.dump()) + "\n";
    });
  }
  // What the kits hear at one step.
  template <typename Step>
  void at(const char* step, Step act) {
    heard.clear();
    act();
    if (!heard.empty()) road += std::string("  ") + step + "\n" + heard;
  }

  void play(const std::string& key) {
    begin(key);
    road += key + "\n";
    auto& server = ServiceModelLocator::getInstance().serverData;
    server.reset();
    at("starts", &SDKManager::startUp);
    server = Data(Json{{"id", "3"}, {"sid", "12"}});
    at("opens the login", [] { SDKManager::initSDK(); });
    for (const char* how : {"", "loginByQQAnd", "loginByWeiXinAnd", "loginByQQ", "loginByWeiXin"}) {
      const std::string step = std::string("signs in") + (*how ? " " : "") + how;
      if (*how == 0 || key.starts_with("tencent") || key == "iosmsdk")
        at(step.c_str(), [&] { SDKManager::loginSdk(how); });
    }
    SDKManager::session = "7,,s7";
    SDKManager::platformUid = "7";
    Kits::tell({"billing", "ready", ""});
    at("enters", [] {
      NResponder::dispatch(ApplicationCMD::ON_CREATE_ROLE);
      NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
      SDKManager::initGame();
    });
    at("pays", [] {
      NResponder::dispatch(ApplicationCMD::GC_ORDER_ID, std::string("o1"),
                           std::string("605|60金币|gold60"));
    });
    auto& kit = PlatformSDKManager::instance();
    at("leaves and returns", [&] { kit.pause(), kit.resume(), kit.intent(); });
    at("asks for more", [&] {
      SDKManager::userCenter();
      kit.ads();
      kit.openURL({.urlType = "1", .url = "http://a/"});
    });
    at("signs out", &SDKManager::logoutSdk);
    at("ends", [&] { SDKManager::exitSdk(), kit.destrory(); });
  }

  TemporaryFolders folders;
  std::string heard, road;
};

}  // namespace

TEST_F(ChannelTest, EachKitHearsWhatItsVendorAsksFor) {
  ASSERT_EQ(Channel::all().size(), 48u);
  for (const Channel& channel : Channel::all()) play(channel.key);
  // To take over what is meant, copy the written file over the known one.
  const std::string written = testing::TempDir() + "kits.txt";
  Files::write(written, road);
  EXPECT_EQ(road, Files::read(projectFile("tests/game/channels/kits.txt"))) << "see " << written;
}
