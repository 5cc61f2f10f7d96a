#include <gtest/gtest.h>

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

struct StageTest : testing::Test {
  void SetUp() override {
    StageManager::prepare(960, 640, 480, 320);
    StageManager::startup();
  }
  void TearDown() override {
    LayerManager::getLayer(Layer::Top).removeAll();
    Stage::open(960, 640);
  }
};

TEST_F(StageTest, TheLayoutFitsEveryScreen) {
  struct Case {
    int width, height;
    float scale;
    int layoutWidth, layoutHeight;
    Point corner;
  };
  const Case cases[] = {
      {960, 640, 1, 960, 640, {}},
      {1136, 640, 1, 1136, 640, {}},
      {800, 480, 0.75f, 1066, 640, {}},
      {1024, 768, 1, 1024, 768, {}},
      {1280, 800, 1, 1280, 800, {}},
      {1281, 720, 1.125f, 1138, 640, {}},
      {1920, 1080, 1.6875f, 1137, 640, {}},
      {2048, 1536, 2048.f / 960, 960, 720, {}},
      {2560, 1600, 2.5f, 1024, 640, {}},
      {400, 300, 0.5f, 960, 640, {-40, -10}},
      {720, 1200, 0.75f, 960, 640, {0, 360}},
  };
  for (const Case& screen : cases) {
    SCOPED_TRACE(screen.width);
    Stage::open(screen.width, screen.height);
    EXPECT_FLOAT_EQ(StageManager::scaleFactor, screen.scale);
    EXPECT_EQ(StageManager::stageLayoutWidth, screen.layoutWidth);
    EXPECT_EQ(StageManager::stageLayoutHeight, screen.layoutHeight);
    EXPECT_EQ(Stage::game().position(), screen.corner);
  }
}

TEST_F(StageTest, WhatIsAnchoredStaysAtItsPlace) {
  const auto box = make<ColorBox>(100.f, 50.f, Color{});
  ResizeManager::add(box, {Anchor::BottomRight, {-20, -10}});
  ResizeManager::add(box, {Anchor::TopLeft});
  EXPECT_FALSE(ResizeManager::countPosition(*box));
  LayerManager::addToLayer(box, Layer::Top);
  EXPECT_EQ(box->position(), (Point{840, 580}));
  Stage::open(1920, 1280);
  EXPECT_EQ(box->bounds(nullptr), (Rect{1920 - 240, 1280 - 120, 200, 100}));
  ResizeManager::replace(box, {Anchor::Center});
  EXPECT_EQ(box->position(), (Point{430, 295}));
  ResizeManager::remove(*box);
  Stage::open(960, 640);
  EXPECT_EQ(box->position(), (Point{430, 295}));
}

TEST_F(StageTest, WhatIsAnchoredAgainAndAgainIsPlacedOnce) {
  const auto box = make<ColorBox>(100.f, 50.f, Color{});
  int placed = 0;
  for (int i = 0; i < 3; ++i) {
    ResizeManager::remove(*box);
    ResizeManager::add(box, {.placed = [&] { ++placed; }});
  }
  LayerManager::addToLayer(box, Layer::Top);
  EXPECT_EQ(placed, 1);
}

TEST_F(StageTest, AModalBlockerCatchesEveryTouchAndIsAsLargeAsTheScreen) {
  int touches = 0;
  const auto blocker = StageManager::createStageModalBlocker([&] { ++touches; }, rgb(0), 0);
  LayerManager::addToLayer(blocker, Layer::Top);
  Stage::open(1280, 800);
  Stage::touches().press({1279, 799});
  Stage::touches().release({1279, 799});
  EXPECT_EQ(touches, 1);
}

}  // namespace
