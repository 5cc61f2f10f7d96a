#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "framework/managers/SystemManager.h"
#include "framework/util/FileUtil.h"
#include "framework/util/LoaderUtil.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/device/Device.h"
#include "support/Edition.h"
#include "support/Look.h"
#include "support/Peer.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

struct EditionTest : testing::Test {
  void SetUp() override { useEdition(); }
  void TearDown() override {
    SystemManager::platform = SystemManager::Desktop;
    GameConfig::jpegXRMode = false;
    GameConfig::servicePath.clear();
    ResourcePath::setSubstitutes(nullptr);
  }
  TemporaryFolders folders;
};

TEST_F(EditionTest, EveryResourceHasItsAddress) {
  EXPECT_EQ(ResourcePath::getItemImage(5), "media/zh_CN/atf-h/pc/image/item/5.atf?version=1.0.0");
  EXPECT_EQ(ResourcePath::getSoundPath("music_login"), "media/zh_CN/sound/music_login.mp3");
  SystemManager::platform = SystemManager::IOS;
  EXPECT_EQ(ResourcePath::getTextureDictionary("gameWorld"),
            (std::vector<std::string>{"media/zh_CN/atf-h/ios/texture/gameWorld/gameWorld.atf",
                                      "media/zh_CN/atf-h/ios/texture/gameWorld/gameWorld1.atf"}));
  EXPECT_EQ(ResourcePath::getExpeditionMap(), "media/zh_CN/atf-h/ios/image/expedition/map.atf");
  EXPECT_EQ(ResourcePath::getExcitingEventImage("x"),
            "media/zh_CN/atf-h/ios/image/excitingEvent/zh_CN/x.atf");
  EXPECT_EQ(ResourcePath::getTextureDictionary("unknown"),
            std::vector<std::string>{"media/zh_CN/atf-h/ios/"});
  EXPECT_EQ(ResourcePath::getMobileSettingPath("setting"), "media/setting.xml");
  SystemManager::platform = SystemManager::Android;
  EXPECT_EQ(ResourcePath::getCharacterRes("1001"),
            "media/zh_CN/atf-h/andriod2/character/1001/1001.chr");
  GameConfig::jpegXRMode = true;
  EXPECT_EQ(ResourcePath::platform(), "andriod");
  ResourcePath::setSubstitutes([](const std::string& path) {
    return path == "media/zh_CN/atf-h/andriod/image/item/5.atf" ? "file:///new/5.atf" : "";
  });
  EXPECT_EQ(ResourcePath::getItemImage(5), "file:///new/5.atf");
  for (const char* id :
       {"../../secret", "/etc/passwd", "http://x", "a?b", "a/b", "a\\b", "a\nb", "a b"}) {
    EXPECT_EQ(ResourcePath::getItemImage(id), "media/missing") << id;
  }
}

TEST_F(EditionTest, EachKindOfPictureHasItsFolder) {
  SystemManager::platform = SystemManager::IOS;
  const std::string x = "x";
  const std::pair<std::string, std::string> pictures[] = {
      {ResourcePath::getSkillRes(x), "skill/x/x.skl"},
      {ResourcePath::getEffectRes(x), "effect/x/x.eft"},
      {ResourcePath::getTechIcon(x), "image/tech/x.atf"},
      {ResourcePath::getWeaponIcon(x), "image/weapon/x.atf"},
      {ResourcePath::getWarTitleImage(x), "image/battle/warTile/x.atf"},
      {ResourcePath::getWarBackgroundImage(x), "image/battle/warBG/x.atf"},
      {ResourcePath::getWarBigSkillBGImage(x), "image/battle/skillbg/x.atf"},
      {ResourcePath::getSoldierIcon(x), "image/hero/battle/x.atf"},
      {ResourcePath::getFestivalIcon(x), "image/festival/x.atf"},
      {ResourcePath::getMissionBackgroundImage(x), "image/mission/map/x.atf"},
      {ResourcePath::getMissionSmallBGImage(x), "image/mission/small/x.atf"},
      {ResourcePath::getMissionItemImage(x), "image/mission/city/x.atf"},
      {ResourcePath::getHeroBigImage(x), "image/heroBig/x.atf"},
      {ResourcePath::getCharacterHeadImage(x), "image/character/head/x.atf"},
      {ResourcePath::getCharacterHalfImage(x), "image/character/halfbody/x.atf"},
      {ResourcePath::getHeroHeadImage(x), "image/hero/head/x.atf"},
      {ResourcePath::getHeroHalfImage(x), "image/hero/halfbody/x.atf"},
      {ResourcePath::getHeroBattleImage(x), "image/hero/battle/x.atf"},
      {ResourcePath::getKillRankImage(x), "image/kill/js-paimingx.atf"},
      {ResourcePath::getAreaBackgroundPath(x), "image/area/area_bg_x.atf"},
      {ResourcePath::getRechargeCoinImage(x), "image/recharge/cz_x.atf"},
      {ResourcePath::getPoliticsImage(x), "image/politics/x.atf"},
      {ResourcePath::getInvestImage(x), "image/invest/x.atf"},
      {ResourcePath::getTutorialImage(x), "image/tutorial/zh_CN/x.atf"},
      {ResourcePath::getWeaponSoulIcon(x), "image/weaponSoulIcon/x.atf"},
      {ResourcePath::getTemporaryShopRender(x), "image/temporaryShop/x.atf"},
      {ResourcePath::getSuitLargeIcon(x), "image/suits/x.atf"},
      {ResourcePath::getCapitalLargeIcon(x), "image/capitalLarge/x.atf"},
      {ResourcePath::getWorldBlockImage(x), "image/world/map/x.atf"},
      {ResourcePath::getWorldBlockImage(x, WorldType::Cross), "image/crossWorld/map/x.atf"},
      {ResourcePath::getDinnerBackground(), "image/dinner/dinner_bg.atf"},
      {ResourcePath::getYanwuBackground(), "image/yanwu/bg_yanwu.atf"},
      {ResourcePath::getFontDictionary().at(0), "font/fontLibrary.atf"},
  };
  for (const auto& [url, path] : pictures) EXPECT_EQ(url, "media/zh_CN/atf-h/ios/" + path);
  const std::pair<std::string, std::string> files[] = {
      {ResourcePath::getLangPath(), "config/lang.xml"},
      {ResourcePath::getCardConfigPath(x), "config/card/x.xml"},
      {ResourcePath::getWorldConfigPath(x), "config/world/x.xml"},
      {ResourcePath::getWorldConfigPath(x, WorldType::Cross), "config/crossWorld/x.xml"},
      {ResourcePath::getLocalConfigPath(x), "config/x.xml"},
      {ResourcePath::getVideoPath(x), "video/x.mp4"},
  };
  for (const auto& [url, path] : files) EXPECT_EQ(url, "media/zh_CN/" + path);
  SystemManager::platform = SystemManager::Desktop;
  EXPECT_EQ(ResourcePath::getLangPath(), "media/zh_CN/config/lang.xml?version=1.0.0");
}

TEST_F(EditionTest, ChecksumsOfTheListBecomeVersions) {
  Files::write(Files::in(Folder::App, "media/zh_CN/atf-h/pc/Md5List.xml"),
               "<l><path url='media/zh_CN/atf-h/pc/image/item/5.atf' md5='abc'/></l>");
  useEdition();
  EXPECT_TRUE(until([] { return ResourcePath::getItemImage(5).ends_with("?version=abc"); }));
  ResourcePath::setSubstitutes([](const std::string&) { return "file:///new/5.atf"; });
  EXPECT_EQ(ResourcePath::getItemImage(5), "file:///new/5.atf?version=1.0.0");
}

TEST_F(EditionTest, PortsAreTriedInTheEditionsOrder) {
  GameConfig::parseServiceConfig(
      *Xml::read("<config><LoginPort>9</LoginPort><LoginPorts>8,9,7,9</LoginPorts></config>"));
  EXPECT_EQ(GameConfig::loginPorts, (std::vector{9, 8, 7, 9}));
  GameConfig::parseServiceConfig(*Xml::read("<config><LoginPort>9</LoginPort></config>"));
  EXPECT_EQ(GameConfig::loginPorts, std::vector{9});
  const std::pair<const char*, int> versions[] = {
      {"1.0.10", 1010}, {"1.10.0", 1100}, {"2.0", 20}, {"x", 0}};
  for (const auto& [text, value] : versions)
    EXPECT_EQ(ApplicationManager::getVersionValue(text), value);
}

TEST_F(EditionTest, ListedDevicesGetPlainTextsOrNoVideo) {
  const std::string device = std::exchange(ApplicationManager::deviceType, "GT-I9500");
  const std::pair<const char*, bool> lists[] = {
      {"IM-,GT-", false}, {"SM-,I9500", true}, {"", true}, {"SM-,all", false},
      {"ALL", true},      {"SM-,,IM-", false}, {"", false}};
  for (const auto& [list, advanced] : lists) {
    ApplicationManager::updateDevices(list);
    EXPECT_EQ(ApplicationManager::useFTE, advanced) << list;
  }
  ApplicationManager::updateDevices("none");
  GameConfig::containVideo = true;
  ApplicationManager::updateVideoState("GT-,SM-1");
  EXPECT_TRUE(GameConfig::containVideo);
  ApplicationManager::updateVideoState("SM-1,GT-I9500");
  EXPECT_FALSE(GameConfig::containVideo);
  ApplicationManager::deviceType = device;
}

TEST_F(EditionTest, TheLogOfATestEditionStandsOnTheScreenFromTheStart) {
  const int width = std::exchange(StageManager::fullScreenWidth, 0);
  GameConfig::fromXML(*Xml::read("<config><ShowLog>1</ShowLog></config>"));
  const auto button = read("查看LOG");
  ASSERT_TRUE(button);
  EXPECT_GE(middleOf(*button).x, 0);
  GameConfig::parseServiceConfig(*Xml::read("<config><ShowLog>0</ShowLog></config>"));
  EXPECT_TRUE(GameConfig::showLog());
  GameConfig::setShowLog(false);
  EXPECT_FALSE(read("查看LOG"));
  StageManager::fullScreenWidth = width;
}

TEST_F(EditionTest, TextsAreFoundByGroupAndItem) {
  LocaleManager::setLang(*Xml::read(
      "<lang><common note='n'><confirm text='确定'/><confirm text='好'/></common></lang>"));
  EXPECT_EQ(LocaleManager::getString("common.confirm.@text"), "好");
  EXPECT_EQ(LocaleManager::getString("common.@note"), "n");
  EXPECT_EQ(LocaleManager::getString("common.cancel.@text"), "");
  EXPECT_THROW(LocaleManager::getString("x", LocaleManager::Missing::IsError), std::runtime_error);
}

enum class Season { Spring, Autumn = 2 };

TEST_F(EditionTest, AnEnumeratorHasATextOfItsName) {
  LocaleManager::setLang(*Xml::read("<lang><Season><Autumn text='秋'/></Season></lang>"));
  EXPECT_EQ(LocaleManager::getEmumString(Season::Autumn), "秋");
  for (const Season unknown : {Season::Spring, Season{7}, Season{99}}) {
    EXPECT_THROW(LocaleManager::getEmumString(unknown), std::runtime_error);
  }
}

constexpr const char* SERVICE = R"(<service>
  <global platformDomain="http://a/" hasfb="1"><f><and360>7</and360><default>1</default></f></global>
  <iosStates><state checkServerUrl="http://review/" checkVersion="1.0.0" isCheck="0"/></iosStates>
  <appMap><app bundleID="game.warlords" version="1.0.0" hasfb=""/></appMap>
  <servers>
    <server id="1" url="http://one/" serverName="One" serverState="2" requestClientVersion="1.0.0"/>
    <server id="2" url="http://two/" serverState="1" requestClientVersion="9.0.0"/>
    <server url="http://three/" serverState="1" requestClientVersion="1.0.0"/>
    <server id="4" url="http://review/" serverState="1" requestClientVersion="1.0.0"/>
    <server id="5" url="http://five/" serverState="0" requestClientVersion="1.0.0"/>
  </servers>
</service>)";

TEST_F(EditionTest, TheServiceListIsTriedUntilItIsIn) {
  ApplicationManager::loadAppData();
  int tries = 0;
  Peer peer([&](const std::string& asked) {
    const bool probe = asked.starts_with("HEAD");
    if (probe && ++tries == 1) return std::string("HTTP/1.1 503 No\r\nContent-Length: 0\r\n\r\n");
    if (!probe && asked.find("referer: ") == asked.npos) return Peer::HANG_UP;
    const std::string body = tries == 2 ? "<html>hotel login</html>" : SERVICE;
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           (probe ? "" : body);
  });
  GameConfig::servicePath = "http://127.0.0.1:" + std::to_string(peer.port()) + "/service.xml";
  std::string states;
  Scope scope;
  NResponder::add(ApplicationCMD::LOADING_STATE, scope,
                  [&](int state, const std::string&, const std::function<void()>& again) {
                    states += std::to_string(state);
                    if (state == 1) Loop::clock().after(scope, 1ms, again);
                  });
  bool done = false;
  ServiceManager::loadServices([&] { done = true; });
  EXPECT_TRUE(until([&] { return done; }));
  EXPECT_EQ(states, "01001000");
  EXPECT_EQ(tries, 3);

  ApplicationManager::appFName = "and360";
  EXPECT_EQ(ServiceManager::getFValue(), "7");
  EXPECT_EQ(ServiceManager::getValueFromAppOrGlobal("platformDomain"), "http://a/");
  EXPECT_EQ(ServiceManager::getValueFromAppOrGlobal("hasfb"), "");
  EXPECT_FALSE(ServiceManager::getValueFromAppOrGlobal("unknown"));
  std::string listed;
  for (const Data& server : ServiceManager::getAllServers()) listed += server.text("url") + " ";
  EXPECT_EQ(listed, "http://three/ http://one/ ");
  EXPECT_EQ(ServiceManager::getServerDataByUrl("http://unknown/")->text("url"), "http://three/");
  EXPECT_EQ(ServiceManager::getServerDataByUrl("", "5")->text("url"), "http://five/");
  EXPECT_EQ(LoginModelLocator::instance().userServer, "http://five/");

  // Who reviews the app for a store only sees the server made for that.
  auto& model = ServiceModelLocator::getInstance();
  model.checkData = ServiceManager::getCheckDataByVersion("1.0.0");
  model.isCheckVersion = true;
  const auto reviewed = ServiceManager::getAllServers();
  model.isCheckVersion = false;
  ASSERT_EQ(reviewed.size(), 1u);
  EXPECT_EQ(reviewed[0].text("url"), "http://review/");
  LoginModelLocator::instance().serverArr = {"http://one/", "", "unknown", "5"};
  listed.clear();
  for (const Data& server : ServiceManager::getHaveLoginedServers()) listed += server.text("url");
  EXPECT_EQ(listed, "http://one/http://five/");
}

TEST_F(EditionTest, APackagedServiceListCanBeTriedAgainToo) {
  std::function<void()> again;
  Scope scope;
  NResponder::add(ApplicationCMD::LOADING_STATE, scope,
                  [&](int state, const std::string&, const std::function<void()>& retry) {
                    if (state == 1) again = retry;
                  });
  bool done = false;
  ServiceManager::loadServices([&] { done = true; });
  ASSERT_TRUE(until([&] { return again != nullptr; }));
  Files::write(Files::in(Folder::App, "media/zh_CN/config/service.xml"), SERVICE);
  again();
  EXPECT_TRUE(until([&] { return done; }));
}

TEST_F(EditionTest, FilesBelowAFolderAreFoundAndDeletedWhole) {
  for (const char* name : {"m/a.atf", "m/b.txt", "m/low/c.atf", "m/high/d.atf"})
    FileUtil::writeFile(name, "x");
  EXPECT_EQ(FileUtil::scanDictionary("m", "atf,png", {"low", "high"}, "high").size(), 2u);
  EXPECT_TRUE(FileUtil::deleteFile("m"));
  EXPECT_FALSE(FileUtil::deleteFile("m"));
  EXPECT_FALSE(FileUtil::deleteFile(""));
  EXPECT_EQ(WebUtil::geExtension("http://x/A.ATF?v=1.2"), "atf");
  EXPECT_FALSE(WebUtil::isURL("ftp:// x"));
  EXPECT_FALSE(Device::browse("file:///etc/passwd"));
}

TEST_F(EditionTest, AnAddressThatNoBrowserOpensIsTold) {
  const std::string path = std::getenv("PATH");
  Scope scope;
  std::string told;
  Device::unopened().add(scope, [&](const std::string& url) { told = url; });
  setenv("PATH", "/nowhere", 1);
  Device::browse("http://127.0.0.1/notice.html");
  setenv("PATH", path.c_str(), 1);
  EXPECT_EQ(told, "http://127.0.0.1/notice.html");
}

}  // namespace
