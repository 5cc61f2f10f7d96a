/*
 * Runs the channels' login, payment and sign-out against kits that only take notes, with no vendor
 * behind them. One test plays a fixed sequence on each channel and compares the whole transcript
 * with a known file. The others choose a channel with begin(), start it with initSDK(), then feed
 * in answers, orders or the passing of time and check the session, the account, the loading state
 * or the calls noted. That order matters, since a channel has to be chosen and listening before it
 * is told anything.
 */
#include "ChannelGame.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/Channel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Charge.h"
#include "platform/core/Loop.h"
#include "platform/files/Files.h"
#include "support/ProjectFile.h"
#include "support/Talk.h"

namespace {

struct ChannelTest : ChannelGame {
  // What the kits hear at one step.
  template <typename Step>
  void at(const char* step, Step act) {
    heard.clear();
    act();
    // A step at which no kit was called leaves no trace, so the known file lists just the steps
    // that reached one.
    if (!heard.empty()) road += std::string("  ") + step + "\n" + heard;
  }

  void play(const std::string& key) {
    begin(key);
    road += key + "\n";
    auto& server = ServiceModelLocator::getInstance().serverData;
    // The previous channel left its server behind. Starting has to happen without one; id 3 is set
    // just before the login opens.
    server.reset();
    at("starts", &SDKManager::startUp);
    server = Data(Json{{"id", "3"}, {"sid", "12"}});
    at("opens the login", [] { SDKManager::initSDK(); });
    for (const char* how : {"", "loginByQQAnd", "loginByWeiXinAnd", "loginByQQ", "loginByWeiXin"}) {
      const std::string step = std::string("signs in") + (*how ? " " : "") + how;
      if (*how == 0 || key.starts_with("tencent") || key == "iosmsdk")
        at(step.c_str(), [&] { SDKManager::loginSdk(how); });
    }
    // No kit answers the sign-in during this run, so the signed-in state is set by hand, in the
    // form id, timestamp, sign; the timestamp is empty here.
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

  std::string road;
};

}  // namespace

TEST_F(ChannelTest, EachKitHearsWhatItsVendorAsksFor) {
  ASSERT_EQ(Channel::all().size(), 48u);
  for (const Channel& channel : Channel::all()) play(channel.key);
  // To take over what is meant, copy the written file over the known one.
  const std::string written = testing::TempDir() + "kits.txt";
  // Written before the comparison, so it is there to look at when that fails. The text of the 48
  // channels is one string, so their order in Channel::all() counts too.
  Files::write(written, road);
  EXPECT_EQ(road, Files::read(projectFile("tests/game/channels/kits.txt"))) << "see " << written;
}

// Each answer that means no: the login is free again, and nobody was signed in.
TEST_F(ChannelTest, WhoeverIsRefusedMayTryAgain) {
  // Several rows are near misses of an accepted answer: uplus with a tag other than login_sucess,
  // osnyios without its timestamp, jinshan with loginSuccess as a boolean instead of the text
  // true. An empty told means that no tip may appear.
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
    // Set by hand, and checked to be still on after loginSdk(), so the change to false has to come
    // from the answer.
    ScreenManager::setLoadingState(true);
    SDKManager::loginSdk();
    ASSERT_TRUE(ScreenManager::loadingState()) << channel;
    Kits::tell({kit, code, level});
    EXPECT_FALSE(ScreenManager::loadingState()) << channel << " " << level;
    EXPECT_EQ(SDKManager::session, "") << channel << " " << level;
    const bool isKey = std::string_view(told).ends_with("@text");
    // A key ending in @text is looked up in the current language; anything else is the tip itself.
    // The tips come back with a space after each one.
    const std::string text = isKey ? LocaleManager::getString(told) : told;
    EXPECT_EQ(tips->take(), *told ? text + " " : "") << channel;
  }
}

// Each answer that means yes, in its vendor's own form.
TEST_F(ChannelTest, WhoeverSignsInGetsAnAccountOfHisChannel) {
  // The session reads id, timestamp, sign or token, with an empty place for what a vendor leaves
  // out: uid 7 and token t give 7,,t. In 01:ok:7:lu:t of pps, the third field is the id and the
  // fifth the token. The id may come as a number or as text.
  const struct {
    const char *channel, *kit, *code, *level, *session;
  } cases[] = {{"osny", "cn.morvane.osny.ane", "KoreaLogin",
                R"({"tag": "登陆成功", "userId": 7, "sign": "s", "timestamp": "1"})", "7,1,s"},
               {"cnosny", "com.cnosny.ane", "CnOsnyLogin",
                R"({"tag": "登陆成功", "userId": "7", "sign": "s", "timestamp": "1"})", "7,1,s"},
               {"uplus", "com.uplus.ane", "UplusLogin",
                R"({"tag": "login_sucess", "userId": "7", "sign": "s"})", "7,,s"},
               {"nstore", "com.morvane.nstore", "onLogin", R"({"userid": "7", "sign": "s"})", "7,,s"},
               {"kakao", "cn.morvane.kakao.ane", "KoreaLogin",
                R"({"tag": "loginSuccess", "userId": "7", "sign": "s", "timestamp": "1"})", "7,1,s"},
               {"osnyios", "cn.morvane.korea.ane", "userInfo",
                R"({"userid": "7", "sign": "s", "timestamp": "1"})", "7,1,s"},
               {"wdj", "cn.morvane.wandoujia.ane", "wdj_login_sucess",
                R"({"uid": "7", "token": "t"})", "7,,t"},
               {"jinshan", "cn.morvane.jinshan.ane", "Login",
                R"({"tag": "登陆结果", "loginSuccess": "true", "guid": "7"})", "7,,"},
               {"pps", "cn.morvane.pps", "login", "01:ok:7:lu:t", "7,,t"},
               {"vetrano", "com.vetrano.ane", "vetrano_login", "7:t", "7,,t"},
               {"ppsios", "cn.morvane.ios.pps.ane", "login_success", R"([{"id": 7}])", "7,,"},
               {"ppIos", "pp", "login", "", "7,,"}};
  const auto& account = LoginModelLocator::instance();
  for (const auto& [channel, kit, code, level, session] : cases) {
    begin(channel);
    SDKManager::initSDK();
    // The login message of pp carries no id, so it has to be asked of the kit; the answer must be
    // in place before the message comes.
    Kits::setAnswer("pp", "currentUserId", "7");
    SDKManager::loginSdk();
    Kits::tell({kit, code, level});
    EXPECT_EQ(SDKManager::session, session) << channel;
    EXPECT_EQ(account.platformUid, std::string(channel) + "_7");
    EXPECT_TRUE(account.isThirdLogin) << channel;
  }
  // With Korean the prefix is osnyios, although the loop ended on ppIos. An empty id then changes
  // nothing: the account stays osnyios_8.
  GameConfig::language = "ko_KR";
  SDKManager::quickRegister("8", "");
  EXPECT_EQ(account.platformUid, "osnyios_8") << "one publisher has them all there";
  SDKManager::quickRegister("", "t");
  EXPECT_EQ(account.platformUid, "osnyios_8") << "nobody is an account of many";
}

TEST_F(ChannelTest, AnAppThatThePlayerWasSentToCallsTheGameBack) {
  const struct {
    const char *channel, *heard;
  } cases[] = {{"osnyios", "    cn.morvane.korea.ane browserInvoke [\"a|b|\"]\n"},
               {"ppIos", "    pp alixPayResult [\"a\"]\n"}};
  for (const auto& [channel, call] : cases) {
    begin(channel);
    SDKManager::initSDK();
    heard.clear();
    // The two kits take different shares of the same call: osnyios joins the first two values with
    // bars into a|b|, ppIos passes on only the first.
    Kits::invoked().call({"a", "b", "c"});
    EXPECT_EQ(heard, call);
  }
}

TEST_F(ChannelTest, NobodyWaitsForAKitForever) {
  begin("osny");
  SDKManager::initSDK();
  SDKManager::loginSdk();
  // 59 seconds are still within the wait and 61 are past it, which brackets the limit without
  // resting on its exact tick.
  for (int second = 0; second < 59; ++second) Loop::stageClock().step(1s);
  EXPECT_TRUE(ScreenManager::loadingState());
  Loop::stageClock().step(2s);
  EXPECT_FALSE(ScreenManager::loadingState());
  Kits::setVendors(nullptr);
  SDKManager::loginSdk();
  EXPECT_FALSE(ScreenManager::loadingState()) << "there is nobody to wait for";
}

TEST_F(ChannelTest, AnOrderGoesWhereItWasPlacedFor) {
  // The token counts before the card flags: with a product in it the order goes to billing even
  // when they are set, while a token of 0 with the flags set goes to a card kit, which differs
  // between publicvn and publicth.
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
  // Together with the token below, this makes the game count as being played. The intent that
  // follows carries the same t7 and leaves the player in; the logout after it ends the game once.
  MessageManager::instance().socket().isShaken = true;
  LoginManager::cookie_token = "t7";
  say("OnNewIntent", "t7:more");
  EXPECT_TRUE(SDKManager::isPlaying());
  say("OnLogout", "");
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(SDKManager::isPlaying());
  // Static and not reset by TearDown, so it would carry over into the next test.
  LoginManager::cookie_token.clear();
}
