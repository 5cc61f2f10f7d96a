#include "support/CityTest.h"

namespace {

struct StarTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1423, 5003, 5004});
  }
};

TEST_F(StarTest, AResultIsShownAndOnlyTheNewestFlightArrives) {
  ASSERT_TRUE(open(5004));
  const auto say = [](int star, int kind) {
    Talk::say("GC_GUESS_STAR_PANEL",
              {{"curStarIndex", star}, {"openType", kind}, {"canGuessTimes", 5}});
  };
  const std::string reads = text("ZhanXing.zhanxing"), picks = text("ZhanXing.pick");
  say(-1, 0);
  ASSERT_TRUE(appears(reads));
  EXPECT_FALSE(read(picks));
  say(7, 1);
  EXPECT_FALSE(read(picks)) << "the light is still on its way";
  say(-1, 3);
  for (int frame = 0; frame < 200; ++frame) Loop::step();
  EXPECT_FALSE(read(picks)) << "it was picked up meanwhile";
  say(3, 2);
  ASSERT_TRUE(appears(picks));
}

}  // namespace
