#include "game/common/managers/TimerManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/MainModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct CityViewTest : CityTest {
  void TearDown() override {
    GameFuncModelLocator::instance().setOpenlist({});
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }
  static ViewNavigator& views() {
    return ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)->views();
  }
  static bool enter(int area) {
    views().showView(ScreenViewType::VIEW_AREA_CITY, AreaOpening{area});
    return until([] { return views().isOpen(ScreenViewType::VIEW_AREA_CITY); }, 5ms);
  }
  static Json plot(int index, int level, int seconds = 0, int canSpeedup = 0) {
    return {{"index", index},       {"name", "plot"},
            {"level", level},       {"modelImage", level == 0 ? 1000 : 1001},
            {"levelupTime", 3600},  {"levelupLeftTime", seconds},
            {"output", 10 * level}, {"canSpeedup", canSpeedup}};
  }
  static void tellPlots(int area, const Json& plots) {
    Talk::say("GC_AREA_BUILDING_LIST", {{"areaType", area}, {"buildings", plots}});
  }
  static void tap(const std::string& name) {
    const auto node = UIModelLocator::getUI(name);
    ASSERT_TRUE(node) << name;
    // The roof, since an outline may have a gap in its middle.
    const Rect area = node->bounds(nullptr);
    tap(Point{area.x + area.width / 2, area.y + area.height * .62f});
  }
  static void tap(Point place) {
    Stage::touches().press(place);
    Loop::step();
    Stage::touches().release(place);
    Loop::step();
  }
};

}  // namespace

TEST_F(CityViewTest, OnlyWhatIsOpenStandsAndOnlyKnownAreasAnswer) {
  auto& functions = GameFuncModelLocator::instance();
  functions.setOpenlist({GameFuncType::AREA_RESIDENT, GameFuncType::AREA_PALACE});
  const auto isSeen = [](const char* name) {
    const auto building = UIModelLocator::getUI(name);
    return building && building->parent()->visible();
  };
  EXPECT_TRUE(isSeen("are_resident"));
  EXPECT_FALSE(isSeen("are_farm") || isSeen("are_palace"));
  bool isOver = false;
  OpenFuncStep::playOpenEffect(
      GameFuncType::RESIDENT1, [&] { isOver = true; }, "");
  EXPECT_TRUE(isOver) << "it would fly where nobody sees it";
  Talk::say("GC_UPDATE_PALACES");
  EXPECT_TRUE(isSeen("are_palace"));

  talk->asked();
  tap("are_resident");
  EXPECT_EQ(talk->asked(), "");
  Json areas = Json::array();
  for (int area = 1; area <= 5; ++area) areas.push_back({{"areaType", area}});
  Talk::say("GC_AREA_LIST", {{"areas", areas}});
  tap("are_resident");
  EXPECT_TRUE(until([] { return views().isOpen(ScreenViewType::VIEW_AREA_CITY); }, 5ms));
  EXPECT_EQ(talk->fields("CG_ENTER_AREA")["areaType"], 1);

  functions.setOpenlist({GameFuncType::AREA_FARM, GameFuncType::AREA_PALACE});
  views().setCurrentView(ScreenViewType::VIEW_MAIN_CITY);
  ASSERT_TRUE(until([] { return views().isOpen(ScreenViewType::VIEW_MAIN_CITY); }, 5ms));
  constexpr Point NAME{132, 43};  // above the roof
  tap(UIModelLocator::getUI("are_farm")->parent()->toStage(NAME));
  EXPECT_TRUE(until([] { return views().isOpen(ScreenViewType::VIEW_AREA_CITY); }, 5ms));
  EXPECT_EQ(talk->fields("CG_ENTER_AREA")["areaType"], 3);
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_FALSE(isSeen("are_palace")) << "the next player's country may have none";
  EXPECT_TRUE(MainModelLocator::instance().areaList.empty());
}

TEST_F(CityViewTest, TheCityAtRestDrawsNothing) {
  const auto framesDrawn = [](int steps) {
    const int before = Stage::drawn().frames;
    for (int step = 0; step < steps; ++step) DeviceWindow::step();
    return Stage::drawn().frames - before;
  };
  auto& functions = GameFuncModelLocator::instance();
  functions.setOpenlist({13, 14, 15, 16, 17, 18, 4, 82, 92});
  Talk::say("GC_UPDATE_PALACES");
  EXPECT_GT(framesDrawn(40), 0);
  EXPECT_EQ(framesDrawn(200), 0);
  PlayerModelLocator::instance().setProperty(&PlayerModelLocator::yanwuBuff, "79,,600");
  EXPECT_GT(framesDrawn(200), 3) << "its time is seen running";
}

TEST_F(CityViewTest, APlotIsRaisedHurriedAndCelebrated) {
  ASSERT_TRUE(enter(1));
  tellPlots(2, Json::array({plot(0, 9)}));
  EXPECT_FALSE(read("9"));
  tellPlots(1, {plot(0, 4), plot(1, 2, 3725, 1), plot(2, 3, 90)});
  EXPECT_TRUE(read("01:02:05") && read("01:30"));
  talk->asked();

  tap("are_resident_0");
  EXPECT_TRUE(read("Lv. 4") && read("01:00:00"));
  tapOn(*UIModelLocator::getUI("btn_areaUpgrade"));
  EXPECT_EQ(talk->asked(), "CG_UPGRADE_BUILDING");
  EXPECT_FALSE(read("Lv. 4"));
  Talk::say("GC_BUILDING_INFO_UPDATE", {{"updateInfo",
                                         {{{"areaType", 1}, {"index", 0}, {"level", 5}},
                                          {{"areaType", 1}, {"index", 99}, {"level", 8}},
                                          {{"areaType", 3}, {"index", 1}, {"level", 7}}}}});
  EXPECT_TRUE(read("5"));
  EXPECT_FALSE(read("7") || read("8"));

  tapOn(*UIModelLocator::getUI("rdr_speedHarmmer_1"));
  EXPECT_FALSE(read("Lv. 2")) << "its hammer comes first";
  EXPECT_EQ(talk->asked(), "CG_SPEEDUP_UPGRADE_BUILDING");
  tapOn(*read("01:02:05"));
  EXPECT_EQ(talk->asked(), "CG_SPEEDUP_UPGRADE_BUILDING") << "its countdown lies over others";

  Loop::step(30s);
  tap("are_resident_2");
  EXPECT_TRUE(read("Lv. 3"));
  EXPECT_FALSE(read("01:30")) << "half a minute ago";
}

TEST_F(CityViewTest, NoPlotStaysBehindWhenAnotherAreaIsEntered) {
  ASSERT_TRUE(enter(1));
  tellPlots(1, Json::array({plot(0, 4)}));
  tap("are_resident_0");
  EXPECT_TRUE(read("Lv. 4"));
  ASSERT_TRUE(enter(3));
  EXPECT_FALSE(read("Lv. 4") || read("4")) << "it would be raised there";
  tellPlots(3, Json::array({plot(0, 7)}));
  EXPECT_TRUE(read("7"));
}

TEST_F(CityViewTest, APlotIsTouchedOnItsWholeGround) {
  ASSERT_TRUE(enter(1));
  Json plots = Json::array();
  for (int index = 0; index < 16; ++index) {
    plots.push_back(plot(index, 20 + index));
    if (index % 2 == 0) plots.back()["modelImage"] = 1000;
  }
  constexpr Point MIDDLE{80, 103};
  for (int index = 0; index < 16; ++index) {
    tellPlots(1, plots);  // closes the panel, which may lie above
    const auto land = UIModelLocator::getUI("are_resident_" + textOf(index))->parent();
    // Between two houses, behind the back fence, and at either side.
    for (const Point away : {Point{0, 0}, {0, -44}, {-80, -8}, {80, -8}, {-44, -22}, {44, -22}}) {
      tap(land->toStage(MIDDLE + away));
      EXPECT_TRUE(read("Lv. " + textOf(20 + index))) << index << ": " << away.x << ", " << away.y;
    }
  }
}

TEST_F(CityViewTest, ASecondStrokeOfTheGoldenHammerWaitsForTheCount) {
  GameFuncModelLocator::instance().setOpenlist({GameFuncType::BUILDINGGOLD});
  auto& player = PlayerModelLocator::instance();
  player.setProperty(&PlayerModelLocator::freeGoldHummerAmount, 1);
  ASSERT_TRUE(enter(1));
  talk->asked();
  const auto hammer = UIModelLocator::getUI("btn_goldHammer");
  tapOn(*hammer);
  tapOn(*hammer);
  EXPECT_EQ(talk->asked(), "CG_CONFIRM_CONSUME");
  player.setProperty(&PlayerModelLocator::freeGoldHummerAmount, 0);
  tapOn(*hammer);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
}

TEST_F(CityViewTest, GoldGoesOnlyToTheAreaWhoseModesAreShown) {
  const auto tips = Tips::shown();
  const auto tell = [](int area, int gold) {
    Talk::say("GC_INCOME_MODE_LIST",
              {{"areaType", area},
               {"modes",
                {{{"incomeMode", 1}, {"incomeRate", 150}, {"costs", {gold, 0, 0}}},
                 {{"incomeMode", 2}, {"incomeRate", 200}, {"costs", {2 * gold, 0, 0}}}}}});
  };
  WindowManager::showWindow(WindowType::WINDOW_IN_COME, AreaOpening{2});
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_IN_COME); }, 5ms));
  tapOn(*read(text("common.confirm")));
  EXPECT_FALSE(tips->question) << "there is no price yet";
  tell(2, 10);
  tell(5, 999);
  EXPECT_TRUE(read("10"));
  tapOn(*read("200%"));
  EXPECT_TRUE(read("20")) << "the rate belongs to its box";
  tapOn(*read(text("common.confirm")));
  ASSERT_TRUE(tips->question);
  talk->asked();
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_CHANGE_INCOME_MODE");
  EXPECT_EQ(talk->fields("CG_CHANGE_INCOME_MODE")["areaType"], 2);
}
