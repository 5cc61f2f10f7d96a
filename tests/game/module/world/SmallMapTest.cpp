#include "game/module/world/SmallMap.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/world/Pixels.h"
#include "game/component/GButton.h"
#include "game/constant/WindowType.h"
#include "game/module/world/StrategyButton.h"
#include "game/net/protocol/Buff.h"
#include "platform/text/TextInput.h"
#include "support/CityTest.h"
#include "support/SmallWorld.h"

namespace {

using Json = Talk::Json;

struct SmallMapTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    ASSERT_TRUE(open(WindowType::WINDOW_CITY_INFO));  // it has the map's pictures
    WindowManager::hideAllWindow();
    world = std::make_unique<SmallWorld>();
    world->enter();
    world->mediator.setBigMap(sight);
    auto& functions = GameFuncModelLocator::instance();
    functions.setProperty(&GameFuncModelLocator::situation, true);
    functions.setProperty(&GameFuncModelLocator::tricks, true);
    panel = make<SmallMap>(world->mediator);
    bar = make<StrategyButton>(world->mediator);
    LayerManager::addToLayer(panel, Layer::Ui);
    LayerManager::addToLayer(bar, Layer::Ui);
    wait(500ms);
    talk->asked();
  }
  void TearDown() override {
    if (panel) panel->removeFromParent(), bar->removeFromParent();
    panel = nullptr, bar = nullptr;
    GameFuncModelLocator::instance().clear();
    world.reset();
    CityTest::TearDown();
  }

  static void wait(Time time) {
    for (; time > 0ms; time -= 100ms) Loop::step(100ms);
  }
  void press(const char* name) const {
    tapOn(*panel->find(name));
    wait(500ms);
  }
  float shown() const { return static_cast<float>(StageManager::stageLayoutWidth) - panel->x(); }

  std::unique_ptr<SmallWorld> world;
  std::shared_ptr<Sight> sight = std::make_shared<Sight>();
  Ptr<SmallMap> panel;
  Ptr<StrategyButton> bar;
};

TEST_F(SmallMapTest, EachSwitchOpensItsFaceAndNoResizeShutsIt) {
  EXPECT_EQ(shown(), 53);
  press("btn_situation");
  EXPECT_EQ(shown(), 480);
  EXPECT_EQ(talk->asked(), "CG_WORLD_CITY_INFO CG_REQUEST_ALLIANCE_INFO");
  Talk::say("GC_WORLD_CITY_INFO", {{"provisionTimes", 1}, {"leftGetBonusTime", 61}});
  EXPECT_TRUE(read("01:01"));
  wait(61s);
  EXPECT_FALSE(read("00:00"));

  press("btn_tricks");
  EXPECT_EQ(shown(), 480);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CIVIL_LIST");
  panel->setX(900);
  panel->onResize();
  EXPECT_EQ(shown(), 480);
  press("btn_tricks");
  EXPECT_EQ(shown(), 53);
}

TEST_F(SmallMapTest, ACityIsFoundByItsWholeName) {
  press("btn_situation");
  const auto search = [](const std::string& name) {
    const auto prompt = read(text("World.defaultInputCity"));
    ASSERT_TRUE(prompt);
    auto* field = dynamic_cast<TextInput*>(prompt->parent()->parent());
    ASSERT_TRUE(field);
    field->setText(name);
    field->raise(ENTERED);
    wait(500ms);
  };
  search("c");
  EXPECT_TRUE(read(text("World.wrongInputCity")));
  EXPECT_EQ(shown(), 480);
  press("btn_situation");
  press("btn_situation");
  const auto wrong = read(text("World.wrongInputCity"));
  ASSERT_TRUE(wrong);
  wrong->parent()->parent()->raise(FOCUS_IN);
  search("c6");
  EXPECT_EQ(shown(), 53);
  EXPECT_LT(sight->place.x, -1000);
}

TEST_F(SmallMapTest, TheBigMapFollowsTheFrameAndChangedCitiesAreDrawnAfterAWhile) {
  press("btn_situation");
  const Point corner = panel->toStage({53 + 26, 74});
  Stage::touches().press(corner + Point{370, 150});
  Loop::step();
  Stage::touches().release(corner + Point{370, 150});
  Loop::step();
  EXPECT_NEAR(sight->place.x, StageManager::stageLayoutWidth - world->mediator.worldWidth(), 12);
  EXPECT_NEAR(sight->place.y, -(world->mediator.worldWidth() - 640) / 2, 20);

  const auto colour = [corner] {
    const Point at = corner + Point{1500 * 375 / 4096.f + 5, 100 * 300 / 4096.f + 5};
    for (int frame = 0; frame < 3; ++frame) DeviceWindow::step();
    return Stage::picture().at(static_cast<int>(at.x), static_cast<int>(at.y));
  };
  const auto of = [](int country) { return pixelOf(ColorUtil::getColorByCountry(country)); };
  EXPECT_EQ(colour(), of(2));
  Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", SmallWorld::city(5, 3)}});
  wait(5s);
  EXPECT_EQ(colour(), of(2));
  wait(1s);
  EXPECT_EQ(colour(), of(3));
  press("btn_situation");
  Talk::say("GC_WORLD_CITY_UPDATE", {{"cityInfo", SmallWorld::city(5, 1)}});
  press("btn_situation");
  EXPECT_EQ(colour(), of(1));
}

TEST_F(SmallMapTest, AStratagemIsPlacedOnceItsWaitIsOver) {
  world->player.maxCivilHeroCount = 3;
  press("btn_tricks");
  Talk::say("GC_CIVIL_BUFF_LIST",
            {{"civilOfficials",
              {{{"civilTmplId", 1},
                {"leftCdTime", 3},
                {"cdTime", 60},
                {"buffName", "A"},
                {"buffTmplId", 5}},
               {{"civilTmplId", 2}, {"cdTime", 60}, {"buffName", "B"}, {"buffTmplId", 6}}}}});
  ASSERT_TRUE(appears("A"));
  const auto use = [](const char* name) {
    tapOn(*read(name));
    wait(200ms);
  };
  use("A");
  EXPECT_FALSE(world->map.currentCivilData);
  wait(4s);
  use("A");
  ASSERT_TRUE(world->map.currentCivilData);
  EXPECT_EQ(world->map.currentCivilData->buffTmplId, 5);
  EXPECT_FALSE(panel->visible());
  const auto name = read("A" + text("World.clickToClose"));
  ASSERT_TRUE(name);
  tapOn(*name);
  EXPECT_TRUE(panel->visible());
  EXPECT_FALSE(bar->visible());

  Talk::say("GC_BUFF_ADD", {{"targetId", 3}, {"buff", {{"buffTmplId", 6}}}});
  wait(1s);
  use("B");
  EXPECT_FALSE(world->map.currentCivilData);
  Talk::say("GC_BUFF_REMOVE", {{"targetId", 3}, {"buffTmplId", 6}});
  wait(1s);
  use("B");
  EXPECT_TRUE(world->map.currentCivilData);
  world->mediator.stopPutStrategy();
}

}  // namespace
