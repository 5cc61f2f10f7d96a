#include <gtest/gtest.h>

#include <fstream>

#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/QQManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/AirKrSdkManager.h"
#include "game/common/sdk/Channel.h"
#include "game/common/sdk/IosKits.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Charge.h"
#include "platform/core/Loop.h"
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

// Each answer that means no: the login is free again, and nobody was signed in.
TEST_F(ChannelTest, WhoeverIsRefusedMayTryAgain) {
  const struct {
    const char *channel, *kit, *code, *level, *told = "";
  } cases[] = {{"xiaomi", "com.pelloq.xiaomi", "OnLogin", "", "system.returnError.@text"},
               {"osny", "cn.morvane.osny.ane", "KoreaLogin", "Login 返回"},
               {"osny", "cn.morvane.osny.ane", "KoreaLogin", R"({"tag": "登陆失败", "msg": "x"})"},
               {"olleh", "cn.morvane.olleh.ane", "KoreaLogin", R"({"tag": "点击back"})"},
               {"cnosny", "com.cnosny.ane", "CnOsnyLogin", "{broken"},
               {"uplus", "com.uplus.ane", "UplusLogin", R"({"tag": "登陆成功", "userId": "7"})"},
               {"nstore", "com.morvane.nstore", "onLogin", ""},
               {"kakao", "cn.morvane.kakao.ane", "KoreaLogin", R"({"tag": "loginBack"})"},
               {"osnyios", "cn.morvane.korea.ane", "userInfo", R"({"userid": "7", "sign": "s"})"},
               {"jinshan", "cn.morvane.jinshan.ane", "Login",
                R"({"tag": "登陆结果", "loginSuccess": true, "guid": "7"})"},
               {"pps", "cn.morvane.pps", "login", "0:no:7:lu:t7", "PPS登录失败!"},
               {"pps", "cn.morvane.pps", "login", "1:7", "PPS登录失败!"},
               {"ppsios", "cn.morvane.ios.pps.ane", "login_success", "[]"},
               {"fox", "facebook", "loginCancelled", ""},
               {"fox", "facebook", "profile", "[]"},
               {"qidian", "com.qidian.ane", Kits::MISSING, ""}};
  const auto tips = Tips::shown();
  for (const auto& [channel, kit, code, level, told] : cases) {
    begin(channel);
    SDKManager::initSDK();
    ScreenManager::setLoadingState(true);
    SDKManager::loginSdk();
    ASSERT_TRUE(ScreenManager::loadingState()) << channel;
    Kits::tell({kit, code, level});
    EXPECT_FALSE(ScreenManager::loadingState()) << channel << " " << level;
    EXPECT_EQ(SDKManager::session, "") << channel << " " << level;
    const bool isKey = std::string_view(told).ends_with("@text");
    const std::string text = isKey ? LocaleManager::getString(told) : told;
    EXPECT_EQ(tips->take(), *told ? text + " " : "") << channel;
  }
}

TEST_F(ChannelTest, NobodyWaitsForAKitForever) {
  begin("osny");
  SDKManager::initSDK();
  SDKManager::loginSdk();
  for (int second = 0; second < 59; ++second) Loop::stageClock().step(1s);
  EXPECT_TRUE(ScreenManager::loadingState());
  Loop::stageClock().step(2s);
  EXPECT_FALSE(ScreenManager::loadingState());
  Kits::setVendors(nullptr);
  SDKManager::loginSdk();
  EXPECT_FALSE(ScreenManager::loadingState()) << "there is nobody to wait for";
}

TEST_F(ChannelTest, AnOrderGoesWhereItWasPlacedFor) {
  const struct {
    const char *channel, *token;
    bool isCard;
    const char* heard;
  } cases[] = {{"publicvn", "0", true, "    com.pelloq.sdklorwick pay"},
               {"publicvn", "6|60|gold60", true, "    billing purchaseItem"},
               {"publicvn", "6|60|gold60", false, "    billing purchaseItem"},
               {"publicth", "0", true, "    com.pelloq.mol pay"}};
  auto& account = LoginModelLocator::instance();
  for (const auto& [channel, token, isCard, kit] : cases) {
    begin(channel);
    SDKManager::initSDK();
    Kits::tell({"billing", "ready", ""});
    account.isLorwickPay = account.isMolPay = isCard;
    heard.clear();
    NResponder::dispatch(ApplicationCMD::GC_ORDER_ID, std::string("o1"), std::string(token));
    EXPECT_TRUE(heard.starts_with(kit)) << channel << " " << heard;
    EXPECT_FALSE(account.isLorwickPay || account.isMolPay) << "a later order isn't by card";
  }
}

TEST_F(ChannelTest, PhonesTakeTagsAndRemindThePlayerWhileHeIsAway) {
  auto& service = ServiceModelLocator::getInstance();
  service.appData = Data(Json{{"isXgPushOpen", "1"},
                              {"andXgAppId", "2100000001"},
                              {"andXgAppKey", "A"},
                              {"iosXgAppId", "3000000000"},
                              {"iosXgAppKey", "I"}});
  const struct {
    const char *channel, *kit, *token, *registers, *tags, *reminds, *clears;
  } phones[] = {
      {"xiaomi", "com.xinge.ane", "AndroidXingeToken", " xinge_RegisterPush",
       R"( xinge_SetTag ["a"]| xinge_DelateTag ["b"])",
       " xinge_addLocalNotification [[\"1\",\"t\",\"i\"", " xinge_clearLocalNotification"},
      {"iosxy", "cn.morvane.ios.xg.ane", "deviceTokenStr", R"( startApp [3000000000,"I"])",
       R"( setTag ["a|"]| delTag ["b|"])", R"( localNotification ["3599|4|4|i|"])",
       " clearLocalNotifications"}};
  const auto take = [this] { return std::exchange(heard, {}); };
  for (const auto& phone : phones) {
    Talk talk;
    begin(phone.channel);
    SDKManager::initSDK();
    NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
    EXPECT_EQ(talk.asked(), "CG_GET_XING_TIME_INTERVAL");
    take();
    SDKManager::initGame();
    const std::string kit = std::string("    ") + phone.kit;
    EXPECT_EQ(take(), kit + phone.registers + "\n");
    Kits::tell({phone.kit, phone.token, "T"});
    EXPECT_EQ(talk.asked(), "CG_PLAYER_XING_INFO CG_GET_ALL_TAGS");
    EXPECT_EQ(talk.fields("CG_PLAYER_XING_INFO")["playerToken"], "T");
    Talk::say("GC_ADD_TAGS", {{"tags", {"a"}}});
    Talk::say("GC_DEL_TAGS", {{"tags", {"b"}}});
    const std::string tags = phone.tags;
    EXPECT_EQ(take(), kit + tags.substr(0, tags.find("]|") + 1) + "\n" + kit +
                          tags.substr(tags.find("]|") + 2) + "\n");
    Talk::say("GC_XING_TIME_INTERVAL", {{"intervals",
                                         {{{"noticeTitle", "t"},
                                           {"noticeInfo", "i"},
                                           {"xinGeTagIndex", 4},
                                           {"timeInterval", 3600}},
                                          {{"xinGeTagIndex", 5}, {"timeInterval", 0}}}}});
    TimerManager::reset();  // as when the link ends
    Loop::clock().step(500ms);
    NResponder::dispatch(ApplicationCMD::ON_GAME_DEACTIVATE);
    const std::string away = take();
    EXPECT_TRUE(away.starts_with(kit + phone.clears + "\n" + kit + phone.reminds)) << away;
    EXPECT_EQ(std::ranges::count(away, '\n'), 2) << "what is due by now is past";
    NResponder::dispatch(ApplicationCMD::ON_GAME_ACTIVATE);
    EXPECT_EQ(take(), kit + phone.clears + "\n");
  }
}

TEST_F(ChannelTest, APurchaseIsToldUntilItsGoldHasCome) {
  const auto tips = Tips::shown();
  const auto order = [] {
    NResponder::dispatch(ApplicationCMD::GC_ORDER_ID, std::string("o1"),
                         std::string("6|60|gold60"));
  };
  const std::string owned = R"([{"itemId": "gold60", "data": "D", "signature": "S"}])";
  Talk talk;
  begin("fox");
  SDKManager::initSDK();
  heard.clear();
  order();
  EXPECT_EQ(tips->take(), "Google Play Service not ready,Please try later ");
  EXPECT_EQ(heard, "    billing startBillingService [\"KEY\"]\n") << "and nothing is bought";
  Kits::tell({"billing", "ready", ""});
  heard.clear();
  order();
  EXPECT_EQ(heard, "    billing purchaseItem [\"gold60\",\"o1\"]\n");
  for (int time = 0; time < 2; ++time) {
    Kits::tell({"billing", "inventory", owned});
    EXPECT_EQ(talk.asked(), "CG_PLATFORM_RECIEPT_VERIFY");
  }
  EXPECT_EQ(talk.fields("CG_PLATFORM_RECIEPT_VERIFY"),
            Json({{"platformId", 18}, {"data", "D"}, {"extraInfo", R"({"sign":"S"})"}}));
  heard.clear();
  Talk::say("GC_PLATFORM_RECIEPT_VERIFY_RESULT", {{"itemId", "gold60"}});
  EXPECT_EQ(heard, "    billing consumeItem [\"gold60\"]\n");
}

TEST_F(ChannelTest, OnlyThePublishersPagesSignPlayersIn) {
  const std::string host = Vendors::setting("airkrLogin");
  const struct {
    std::string location;
    const char* session;
  } pages[] = {
      {"http://elsewhere/web/login/success.html?userid=7&sign=s&timestamp=1", ""},
      {host + ".elsewhere/web/success.html?userid=7&sign=s&timestamp=1", ""},
      {host + "/web/login/index.html?next=/success.html&userid=7", ""},
      {host + "/web/login/success.html?userid=-1", ""},
      {host + "/web/login/success.html", ""},
      {host + "/web/login/success.html?userid=payton&sign=a%26b&timestamp=1", "payton,1,a&b"}};
  begin("airkr");
  for (const auto& [location, session] : pages) {
    Adapter::of<AirKrSdkManager>().moved(location);
    EXPECT_EQ(SDKManager::session, session) << location;
  }
}

TEST_F(ChannelTest, APageTellsItsPlayerOnce) {
  begin("public");
  QQManager::init();
  EXPECT_EQ(heard, "") << "only one edition has a page around it";
  GameConfig::platform = 2;
  QQManager::init();
  EXPECT_EQ(std::exchange(heard, {}), "    page GetRequest\n");
  Kits::tell({"page", "GetRequest", "seqid=7&openid=AB&x=1&pf=a=b&=c&openkey"});
  QQManager::init();
  EXPECT_EQ(heard, "");
  EXPECT_EQ(QQManager::seqid + QQManager::openid + QQManager::pf + QQManager::openkey,
            "7ABa666666");
  QQManager::seqid = "111111";
  QQManager::openid = "555555";
  QQManager::pf = "qzone";
  GameConfig::platform = 0;
}

TEST_F(ChannelTest, NewsOfAKitThrowsNobodyOutOfHisGame) {
  Scope scope;
  int ends = 0;
  NResponder::add(ApplicationCMD::ON_DISCONNECT, scope, [&] { ++ends; });
  const auto say = [](const char* code, const char* level) {
    Kits::tell({"com.pelloq.sdktencent", code, level});
  };
  begin("tencent");
  SDKManager::initSDK();
  say("OnLogout", "");
  EXPECT_EQ(ends, 0) << "he is still signing in";
  Talk talk;
  MessageManager::instance().socket().isShaken = true;
  LoginManager::cookie_token = "t7";
  say("OnNewIntent", "t7:more");
  EXPECT_TRUE(SDKManager::isPlaying());
  say("OnLogout", "");
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(SDKManager::isPlaying());
  LoginManager::cookie_token.clear();
}
