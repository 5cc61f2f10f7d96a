#include "ChannelGame.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/QQManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/AirKrSdkManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Charge.h"
#include "platform/core/Loop.h"
#include "support/Talk.h"

namespace {

struct ServicesTest : ChannelGame {};

}  // namespace

TEST_F(ServicesTest, PhonesTakeTagsAndRemindThePlayerWhileHeIsAway) {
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

TEST_F(ServicesTest, APurchaseIsToldUntilItsGoldHasCome) {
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
  tips->take();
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

TEST_F(ServicesTest, OnlyThePublishersPagesSignPlayersIn) {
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

TEST_F(ServicesTest, APageTellsItsPlayerOnce) {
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
