#include "game/common/world/WorldModel.h"
#include "game/constant/WindowType.h"
#include "platform/display/Gpu.h"
#include "support/CityTest.h"
#include "support/Rounds.h"

namespace {

using Json = Talk::Json;

struct MapsTest : CityTest {
  void SetUp() override {
    for (const int screen : MAPS) ScreenManager::unRegisterScene(screen);  // other tests' own
    CityTest::SetUp();
  }
  void TearDown() override {
    if (talk) go(ScreenType::GAMEWORLD_SCREEN);
    CityTest::TearDown();
  }
  static constexpr int MAPS[] = {ScreenType::WORLD_SCREEN, ScreenType::CROSS_WORLD_SCREEN,
                                 ScreenType::CROSS_COUNTRY_SCREEN};
  static Json cities() {
    Json all = Json::array();
    for (int id = 1; id <= 18; ++id) {
      all.push_back({{"cityID", id}, {"country", id % 3 + 1}, {"unlocked", 1}});
    }
    return all;
  }
  // Everything that a map asks for is answered at once.
  bool go(int screen) const {
    ScreenManager::setCurrentScreen(screen);
    return until(
        [&] {
          const std::string asked = talk->asked();
          if (asked.find("CG_ENTER_WORLD") != std::string::npos) {
            Talk::say("GC_WORLD_CITY_INFO_UPDATE", {{"cityInfos", cities()}});
          }
          if (asked.find("CG_ENTER_CROSS_MAP") != std::string::npos) {
            Talk::say("GC_CROSS_CITY_UPDATE", {{"cityInfos", cities()}, {"selfCountry", 1}});
          }
          return ScreenManager::isOpen(screen);
        },
        5ms, 60s);
  }
  void visit(int screen) const {
    ASSERT_TRUE(go(screen)) << screen;
    for (int frame = 0; frame < 20; ++frame) DeviceWindow::step();
    ASSERT_TRUE(go(ScreenType::GAMEWORLD_SCREEN));
    for (int frame = 0; frame < 20; ++frame) DeviceWindow::step();
  }
  // What nobody shows any more is kept for a while, in case it comes back.
  static std::size_t memoryInUse() {
    for (int minute = 0; minute < 2; ++minute) DeviceWindow::step(1min);
    return Gpu::memory();
  }
};

TEST_F(MapsTest, TenVisitsTakeNoMoreMemoryThanOne) {
  for (const int screen : MAPS) {
    visit(screen);
    const std::size_t pictures = memoryInUse();
    for (int i = 0; i < std::max(2, rounds(9)); ++i) visit(screen);
    EXPECT_LE(memoryInUse(), pictures) << screen;
  }
}

TEST_F(MapsTest, ThePlayerIsAbroadOnlyWhileItsMapIsOpen) {
  const auto& player = PlayerModelLocator::instance();
  ScreenManager::setCurrentScreen(ScreenType::CROSS_WORLD_SCREEN);
  ASSERT_TRUE(until([&] { return player.inCrossWorld; }, 5ms));
  ScreenManager::hideScreen(ScreenType::CROSS_WORLD_SCREEN);
  EXPECT_FALSE(player.inCrossWorld) << "he has given up waiting";
  ASSERT_TRUE(go(ScreenType::CROSS_WORLD_SCREEN));
  EXPECT_TRUE(player.inCrossWorld);
  ASSERT_TRUE(go(ScreenType::CROSS_COUNTRY_SCREEN));
  EXPECT_TRUE(player.inCrossWorld);
  EXPECT_TRUE(player.inCrossCountry);
  ASSERT_TRUE(go(ScreenType::GAMEWORLD_SCREEN));
  EXPECT_FALSE(player.inCrossWorld);
  EXPECT_FALSE(player.inCrossCountry);
}

TEST_F(MapsTest, AHeroIsChosenByHisNameAndNobodySetsOut) {
  constexpr int CHENGDU = 2, ZITONG = 25;
  List<UserHeroData> heros;
  for (const int city : {CHENGDU, ZITONG}) {
    heros.push_back(std::make_shared<UserHeroData>());
    heros.back()->heroID = city;
    heros.back()->name = "hero of " + textOf(city);
    heros.back()->in(WorldType::Home).cityID = city;
  }
  PlayerModelLocator::instance().setHeros(heros);
  ASSERT_TRUE(go(ScreenType::WORLD_SCREEN));
  const int& chosen = WorldModel::of(WorldMap::Home).currentSelectedHeroID;
  EXPECT_EQ(chosen, CHENGDU);
  talk->asked();
  const Point name = middleOf(*read("hero of 25"));
  Stage::touches().press(name);
  Stage::touches().move(name + Point{30, 0});
  Stage::touches().release(name + Point{30, 0});
  EXPECT_EQ(chosen, CHENGDU) << "the map was dragged";
  tapOn(*read("hero of 25"));
  EXPECT_EQ(chosen, ZITONG);
  EXPECT_EQ(talk->asked(), "");
  PlayerModelLocator::instance().setHeros({});
}

TEST_F(MapsTest, APartOfTheWarsMapIsBarredForAWhile) {
  auto& map = WorldModel::of(WorldMap::War);
  ASSERT_TRUE(go(ScreenType::CROSS_WORLD_SCREEN));
  const auto tell = [](const Json& extraInfo) {
    Talk::say("GC_CROSS_MAP_TOP_INFO",
              {{"redCityCount", 8}, {"blueCityCount", 7}, {"extraInfo", extraInfo}});
  };
  tell({{"leftShowCityTime", 30}});
  EXPECT_TRUE(read("8-7"));
  EXPECT_FALSE(map.precondition);
  tell("");
  for (int second = 0; second < 29; ++second) Loop::step(1s);
  EXPECT_FALSE(map.precondition);
  for (int second = 0; second < 2; ++second) Loop::step(1s);
  EXPECT_TRUE(map.precondition);
  tell({{"leftShowCityTime", 30}});
  EXPECT_FALSE(map.precondition);
  Talk::say("GC_CROSS_SHOW_CITYS");
  EXPECT_TRUE(map.precondition);
  tell({{"leftShowCityTime", "soon"}});
  EXPECT_TRUE(map.precondition);
}

TEST_F(MapsTest, ARoundThatEndsClosesNothingAtHome) {
  const auto status = [](int round) {
    Talk::say("GC_CROSS_ACTIVITY_STATUS", {{"activityOpen", 1}, {"roundOpen", round}});
  };
  status(1);
  ASSERT_TRUE(go(ScreenType::CROSS_WORLD_SCREEN));
  ASSERT_TRUE(go(ScreenType::GAMEWORLD_SCREEN));
  ASSERT_TRUE(open(WindowType::WINDOW_SETTING));
  talk->asked();
  status(0);
  std::string asked;
  ASSERT_TRUE(
      until([&] { return (asked += talk->asked()).find("BATTLE_BONUS") != asked.npos; }, 5ms));
  Talk::say("GC_CROSS_BATTLE_BONUS", {{"cityRate", "8:7"}});
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_CROSS_REWARD); }, 5ms));
  EXPECT_TRUE(WindowManager::isOpen(WindowType::WINDOW_SETTING));
  WindowManager::hideWindow(WindowType::WINDOW_CROSS_REWARD);
  EXPECT_TRUE(WindowManager::isOpen(WindowType::WINDOW_SETTING));
  Talk::say("GC_CROSS_ACTIVITY_STATUS");
}

}  // namespace
