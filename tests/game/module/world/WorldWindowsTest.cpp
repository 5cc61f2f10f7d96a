#include "game/common/managers/BattleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "game/module/world/FogLayer.h"
#include "game/net/protocol/Randomevent.h"
#include "game/net/protocol/World.h"
#include "platform/control/ProgressBar.h"
#include "support/CityTest.h"
#include "support/SmallWorld.h"

namespace {

using namespace BattleType;
using namespace WindowType;
using Json = Talk::Json;

struct WorldWindowsTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
    world = std::make_unique<SmallWorld>();
    world->enter();
    talk->asked();
  }
  void TearDown() override {
    world.reset();
    GameFuncModelLocator::instance().clear();
    CityTest::TearDown();
  }

  static bool shows(int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
  // As if the player had touched it on the map.
  bool touch(const Json& city, const Json& attackers, const Json& defencers,
             int window = WINDOW_CITY_INFO) const {
    WindowManager::hideAllWindow();
    const int id = city["cityID"];
    Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", city}});
    world->map.requestCity(id);
    Talk::say("GC_WORLD_CITY_EXTRA_INFO",
              {{"cityID", id}, {"attackers", attackers}, {"defencers", defencers}});
    return shows(window);
  }
  static Json troops(std::vector<std::pair<int, int>> all) {
    Json list = Json::array();
    for (const auto& [country, heros] : all)
      list.push_back({{"country", country}, {"heros", heros}});
    return list;
  }
  static void press(const std::string& key) {
    const auto words = read(text(key));
    ASSERT_TRUE(words) << key;
    tapOn(*words);
  }
  // Leaves the clocks of windows their turns.
  static void wait(Time time) {
    for (; time > 0ms; time -= 100ms) Loop::step(100ms);
  }

  std::unique_ptr<SmallWorld> world;
  Ptr<Tips> tips;
};

TEST_F(WorldWindowsTest, ForeignTroopsAreCountedOnlyWhereTheyFight) {
  const std::string wei = getCountryName(COUNTRY_WEI), shu = getCountryName(COUNTRY_SHU),
                    secret = text("World.secret");
  const std::string attack = text("World.attrackSide") + ":",
                    defence = text("World.defanceSide") + ":";
  ASSERT_TRUE(touch(SmallWorld::city(2, COUNTRY_SHU), troops({{COUNTRY_WEI, 0}}),
                    troops({{COUNTRY_SHU, 9}})));
  EXPECT_TRUE(appears(shu + secret));
  EXPECT_TRUE(read(defence));
  EXPECT_FALSE(read(attack));

  ASSERT_TRUE(touch(SmallWorld::city(2, COUNTRY_SHU, 1, 1), troops({{COUNTRY_WEI, 3}}),
                    troops({{COUNTRY_SHU, 9}})));
  EXPECT_TRUE(appears(wei + "(3)"));
  EXPECT_TRUE(read(shu + "(9)"));
  EXPECT_TRUE(read(attack));

  ASSERT_TRUE(touch(SmallWorld::city(2), troops({}), troops({{COUNTRY_WEI, 4}})));
  EXPECT_TRUE(appears(wei + "(4)"));
  EXPECT_FALSE(read(attack));
}

TEST_F(WorldWindowsTest, HerosAreSentByThemselvesOnlyWhereTheyHaveSomethingToDo) {
  GameFuncModelLocator::instance().autoHangUp = true;
  const struct {
    int country, fighting;
    bool runs;
    const char* offer;
  } cases[] = {{COUNTRY_SHU, 0, false, "Hangup.attrack"},
               {COUNTRY_NO, 0, false, "Hangup.attrack"},
               {COUNTRY_WEI, 1, false, "Hangup.defance"},
               {COUNTRY_WEI, 0, false, nullptr},
               {COUNTRY_SHU, 0, true, nullptr}};
  for (const auto& [country, fighting, runs, offer] : cases) {
    Talk::say("GC_HANGUP_STATE", {{"state", runs ? 1 : 0}, {"cross", 0}});
    ASSERT_TRUE(touch(SmallWorld::city(2, country, 1, fighting), troops({}), troops({})));
    for (const char* key : {"Hangup.attrack", "Hangup.defance"}) {
      EXPECT_EQ(read(text(key)) != nullptr, offer && std::string(key) == offer) << country << key;
    }
  }
}

TEST_F(WorldWindowsTest, ThoseWhoAreChosenGoAndAreCalledBackOnce) {
  world->hire(1, 1), world->hire(2, 1);
  world->map.requestCity(2);
  world->map.hangupMediator().openHangupBeginPanel(true);
  ASSERT_TRUE(shows(WINDOW_HANGUP_BEGIN));
  wait(100ms);
  press("Hangup.start");
  EXPECT_NE(talk->asked().find("CG_START_AUTO_HANGUP"), std::string::npos);
  const Json sent = talk->fields("CG_START_AUTO_HANGUP");
  EXPECT_EQ(sent["goalCityId"], 2);
  EXPECT_EQ(sent["heroIds"], Json({1, 2}));

  Talk::say("GC_HANGUP_STATE", {{"state", 1}, {"cross", 0}});
  const Json panel = {{"leftSec", 90}, {"hangUptype", 1}, {"goalCityId", 999}, {"heroIds", {1, 2}}};
  Talk::say("GC_AUTO_HANGUP_PANEL_INFO", panel);
  ASSERT_TRUE(shows(WINDOW_HANGUP));
  wait(100ms);
  talk->asked();
  press("Hangup.stop");
  ASSERT_TRUE(tips->question);
  Talk::say("GC_HANGUP_STATE", {{"state", 2}, {"cross", 0}});  // while the player thinks
  EXPECT_EQ(talk->asked(), "CG_OPEN_AUTO_HANGUP_PANEL_INFO") << "how it went";
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_OPEN_AUTO_HANGUP_PANEL_INFO");
  Talk::say("GC_AUTO_HANGUP_PANEL_INFO", panel);
  EXPECT_FALSE(read(text("Hangup.stop")));
  EXPECT_TRUE(read("00:00"));
}

TEST_F(WorldWindowsTest, EachEventIsAnsweredInItsWay) {
  world->hire(1, 2);
  world->player.food = 100;
  const struct {
    int type;
    const char* button;
    List<int> numbers;
    Json answer;
  } cases[] = {{1, "RandomEvent.btnChoice", {0, 3, 10}, Json::array({1})},
               {2, "RandomEvent.btnDonate", {0, 3, 10, 7, 100}, Json::array({1})},
               {2, "RandomEvent.btnDonate", {0, 3, 10, 7, 101}, nullptr},
               {2, "RandomEvent.btnDonate", {0, 3}, Json::array({1})},
               {3, "RandomEvent.btnGetAward", {0, 3, 10}, Json::array()},
               {4, "RandomEvent.btnBattle", {}, Json::array()}};
  const Json running = {{"cityId", 2}, {"eventId", 7}, {"eventFinishTime", 600}};
  Talk::say("GC_EVENT_INFOS", {{"eventInfos", Json::array({running})}});
  for (const auto& [type, button, numbers, answer] : cases) {
    const auto event = std::make_shared<EventInfoData>();
    event->eventType = type, event->cityId = 2, event->eventId = 7;
    event->bonusAParms = event->bonusBParms = numbers;
    WindowManager::showWindow(WINDOW_RANDOM_EVENT, event);
    ASSERT_TRUE(shows(WINDOW_RANDOM_EVENT));
    talk->asked();
    press(button);  // the right one, where there are two
    const bool isSent = !answer.is_null();
    EXPECT_EQ(talk->asked(), isSent ? "CG_DO_EVENT" : "") << type;
    if (isSent) EXPECT_EQ(talk->fields("CG_DO_EVENT")["parms"], answer) << type;
    EXPECT_EQ(tips->take().empty(), isSent);
    WindowManager::hideAllWindow();
    ASSERT_TRUE(until([] { return !WindowManager::isOpen(WINDOW_RANDOM_EVENT); }));
  }
}

TEST_F(WorldWindowsTest, AnEventThatIsOverLeavesThePlayerWithAWord) {
  world->hire(1, 2);
  const auto event = [](int city) {
    return Json{{"cityId", city}, {"eventId", city}, {"eventType", 3}, {"eventFinishTime", 60}};
  };
  world->map.refreshTime = 1;
  Talk::say("GC_EVENT_INFOS", {{"eventInfos", {event(2), event(3)}}});
  WindowManager::showWindow(WINDOW_RANDOM_EVENT, world->map.randomEventOf(2));
  ASSERT_TRUE(shows(WINDOW_RANDOM_EVENT));
  Talk::say("GC_EVENT_FINISH", {{"cityId", 3}, {"eventId", 3}});
  EXPECT_TRUE(WindowManager::isOpen(WINDOW_RANDOM_EVENT)) << "another city's";
  EXPECT_EQ(tips->take(), "");
  wait(61s);
  EXPECT_FALSE(WindowManager::isOpen(WINDOW_RANDOM_EVENT));
  EXPECT_EQ(tips->take(), text("NewHand.activityEnd") + " ");
}

TEST_F(WorldWindowsTest, AnEventThatEndsWhileItsPicturesAreLoadedStaysClosed) {
  world->hire(1, 2);
  const Json event = {{"cityId", 2}, {"eventId", 7}, {"eventType", 3}, {"eventFinishTime", 60}};
  Talk::say("GC_EVENT_INFOS", {{"eventInfos", Json::array({event})}});
  WindowManager::showWindow(WINDOW_RANDOM_EVENT, world->map.randomEventOf(2));
  ASSERT_FALSE(WindowManager::isOpen(WINDOW_RANDOM_EVENT));
  Talk::say("GC_EVENT_FINISH", {{"cityId", 2}, {"eventId", 7}});
  std::string told;
  EXPECT_TRUE(until([&] { return !(told += tips->take()).empty(); }, 5ms));
  EXPECT_EQ(told, text("NewHand.activityEnd") + " ");
  EXPECT_FALSE(WindowManager::isOpen(WINDOW_RANDOM_EVENT));
}

TEST_F(WorldWindowsTest, AClearedRegionLosesItsCloudsWhenItsNoticeCloses) {
  WindowManager::showWindow(WINDOW_FOG_FINISH, 1);
  ASSERT_TRUE(shows(WINDOW_FOG_FINISH));
  EXPECT_TRUE(world->map.fogCities.contains(6));
  WindowManager::hideWindow(WINDOW_FOG_FINISH);
  EXPECT_FALSE(world->map.fogCities.contains(6));
  EXPECT_TRUE(world->map.fogCities.contains(5));
}

TEST_F(WorldWindowsTest, ARegionsStrengthIsSeenToShrink) {
  ASSERT_TRUE(open(WINDOW_CITY_INFO));  // it has the map's pictures
  const auto mark = make<WorldForItem>(world->mediator, 1);
  Ptr<ProgressBar> bar;
  for (const auto& part : mark->children()) {
    if (!bar) bar = std::dynamic_pointer_cast<ProgressBar>(part);
  }
  ASSERT_TRUE(bar);
  const auto widthAt = [&](int percentage) {
    const auto fog = std::make_shared<WorldFogInfoData>();
    fog->percentage = percentage;
    mark->setData(fog);
    EXPECT_EQ(bar->width(), 104);  // it arranges its parts first
    return bar->children().back()->width();
  };
  const float whole = widthAt(0);
  EXPECT_LT(widthAt(34), whole * 0.75f);
  EXPECT_LT(widthAt(99), whole * 0.2f);
}

TEST_F(WorldWindowsTest, SuppliesAreAskedForAnewWhenTheWaitIsOverAndNotWhenThereAreSome) {
  WindowManager::setWindowOpenList({WINDOW_JUN_ZI});
  ASSERT_TRUE(open(WINDOW_JUN_ZI));
  const auto tell = [](int left, int seconds) {
    Talk::say("GC_PROVISION_INFO",
              {{"provision", {{"leftProvisions", left}, {"leftGetBonusTime", seconds}}}});
  };
  tell(0, 3);
  EXPECT_TRUE(read("00:03"));
  talk->asked();
  wait(3s);
  EXPECT_TRUE(read("00:00"));
  EXPECT_EQ(talk->asked().find("CG_REQUEST_PROVISION"), std::string::npos);
  wait(1s);
  EXPECT_NE(talk->asked().find("CG_REQUEST_PROVISION"), std::string::npos);
  tell(0, 3);
  tell(5, 3);
  wait(5s);
  EXPECT_TRUE(read("5/24"));
  EXPECT_EQ(talk->asked().find("CG_REQUEST_PROVISION"), std::string::npos);
  for (int taps = 0; taps < 2; ++taps) press("Quest.getRewards");
  EXPECT_EQ(talk->asked(), "CG_GET_PROVISION_BONUS") << "two taps take one";
}

}  // namespace
