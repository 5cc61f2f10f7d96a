#include "game/common/managers/TimerManager.h"
#include "game/constant/ClockType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct GamesTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({4301, 4501, 5701, 8301});
    tips = Tips::shown();
    PlayerModelLocator::instance().goldOfCharge = 100;
  }
  void TearDown() override {
    PlayerModelLocator::instance().clear();
    CityTest::TearDown();
  }

  static bool opens(int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
  static void tellWheel(int state, int post = 0, int prizes = 6) {
    Json list = Json::array();
    for (int i = 0; i < prizes; ++i) {
      list.push_back({{"prizeType", 1}, {"iconId", "3"}, {"itemName", "Prize " + textOf(i)}});
    }
    Talk::say("GC_ROULETTE_INTENTION", {{"intentionId", 7},
                                        {"state", state},
                                        {"goldCost", 10},
                                        {"post", post},
                                        {"rewardDetails", list},
                                        {"notice", "Notice"}});
  }
  // The middle of the wheel.
  static void press() {
    constexpr Point MIDDLE{480, 288};
    Stage::touches().press(MIDDLE);
    Loop::step();
    Stage::touches().release(MIDDLE);
    Loop::step();
  }

  Ptr<Tips> tips;
};

}  // namespace

TEST_F(GamesTest, ARefusedTurnLeavesTheWheelFreeForTheNext) {
  tellWheel(1);
  ASSERT_TRUE(opens(4200));
  talk->asked();
  press();
  EXPECT_EQ(talk->asked(), "CG_ROULETTE");
  press();
  EXPECT_EQ(talk->asked(), "") << "one turn at a time";
  Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  press();
  EXPECT_EQ(talk->asked(), "CG_ROULETTE");
  EXPECT_EQ(talk->fields("CG_ROULETTE")["option"], 1);
}

TEST_F(GamesTest, ThePrizeIsTakenOnceTheLightHasComeToRest) {
  tellWheel(1);
  ASSERT_TRUE(opens(4200));
  press();
  talk->asked();
  tellWheel(2, 4);
  press();
  EXPECT_EQ(talk->asked(), "") << "while it turns";
  for (int i = 0; i < 160; ++i) Loop::frame(25ms);
  press();
  EXPECT_EQ(talk->asked(), "CG_ROULETTE");
  EXPECT_EQ(talk->fields("CG_ROULETTE")["option"], 2);
  tellWheel(2, 4, 0);
  press();
  EXPECT_EQ(talk->asked(), "CG_ROULETTE") << "without prizes nothing turns";
}

TEST_F(GamesTest, GoldenChestsWithoutTimeLeftStayUntilTheirClockEnds) {
  const auto tell = [](int seconds, int boxes) {
    Talk::say("GC_GOLD_BOX_INTENTION",
              {{"leftTime", seconds}, {"currBoxNum", boxes}, {"desc", "Rules"}});
  };
  tell(0, 1);
  ASSERT_TRUE(opens(5700));
  EXPECT_TRUE(appears("×1"));
  tell(30, 2);
  EXPECT_TRUE(appears("00:30"));
  Talk::say("GC_GOLD_BOX_UPDATE", {{"currBoxNum", 1}, {"currRedBagNum", 3}});
  EXPECT_TRUE(read("×1") && read("×3"));
  Loop::turn(31s);
  EXPECT_FALSE(WindowManager::isOpen(5700));
}

TEST_F(GamesTest, WateringIsMeantAsItWasListedLast) {
  const auto tell = [](std::vector<int> times, const std::string& text) {
    Json options = Json::array();
    for (const int count : times) options.push_back({{"waterCount", count}, {"gold", 5}});
    Talk::say("GC_MONEY_TREE_PANEL", {{"leftTime", 90},
                                      {"treeTotalExp", 10},
                                      {"waterBrief", options},
                                      {"desc", text},
                                      {"fruits", {2000000000, -1}}});
  };
  const auto water = [](const char* times) {
    tapOn(*read(text(std::string("MoneyTree.water") + times + "Btn")));
  };
  tell({1, 5}, "First tree");
  ASSERT_TRUE(opens(8300));
  ASSERT_TRUE(appears("First tree"));
  tell({5}, "Second tree");
  EXPECT_TRUE(appears("Second tree")) << "another tree has texts of its own";
  EXPECT_FALSE(read(text("MoneyTree.water1Btn")));
  talk->asked();
  water("5");
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  EXPECT_EQ(talk->fields("CG_REQUEST_CONSUME")["consumeParameters"], Json::array({0}));
  EXPECT_FALSE(read("Second tree"));
  Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  EXPECT_TRUE(read("Second tree")) << "a refusal locks nobody in";
  water("5");
  Talk::say("GC_CONSUME_COST", {{"consumeType", 66}, {"consumeParameters", {0}}, {"cost", 5}});
  tips->question->accept.callBack();
  talk->asked();
  water("5");
  EXPECT_EQ(talk->asked(), "") << "not again before the tree has been told anew";
  tell({5}, "Second tree");
  water("5");
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
}

TEST_F(GamesTest, AWellThatIsOverClosesAndComesAgain) {
  const auto tell = [](int state) {
    Talk::say("GC_WISH_WELL_INTENTION", {{"leftTime", 20},
                                         {"wells", {{{"index", 5}, {"icon", 1}, {"num", 70}}}},
                                         {"rewardStat", state},
                                         {"notice", "Make a wish"}});
  };
  tell(2);
  ASSERT_TRUE(opens(4500));
  ASSERT_TRUE(appears("×70"));
  EXPECT_TRUE(read(text("gift.btnHaveGot")));
  tell(0);
  EXPECT_FALSE(read(text("gift.btnHaveGot")));
  Loop::turn(21s);
  EXPECT_FALSE(WindowManager::isOpen(4500));
  tell(1);
  EXPECT_TRUE(appears("Make a wish"));
}

TEST_F(GamesTest, AFestivalHasAsManyStepsAsItSays) {
  Talk::say("GC_FESTIVAL_INTENTION", {{"intentionId", 3},
                                      {"festivalItemName", "Lanterns"},
                                      {"festivalItemCount", 30},
                                      {"timerTitle", "Ends in"},
                                      {"leftTime", 0},
                                      {"chests", {{{"itemAmount", 20}, {"chestAmount", 4}}}},
                                      {"chestLeft", 5}});
  ASSERT_TRUE(opens(4300));
  EXPECT_TRUE(appears("×4"));
  EXPECT_TRUE(read("Ends in 00:00"));
  talk->asked();
  tapOn(*read("×5"));
  EXPECT_EQ(talk->asked(), "CG_DRAW_CHEST");
  EXPECT_EQ(talk->fields("CG_DRAW_CHEST")["intentionId"], 3);
}

// Whatever the server answers, even that all is as it was.
TEST_F(GamesTest, AClaimWithoutAPrizeCanBeTriedAgain) {
  const struct {
    int window;
    const char *message, *button, *request;
    Json fields;
  } games[] = {
      {4300, "GC_FESTIVAL_INTENTION", "×5", "CG_DRAW_CHEST", {{"chestLeft", 5}}},
      {5700, "GC_GOLD_BOX_INTENTION", "×5", "CG_GOLD_BOX_RANDOM", {{"currBoxNum", 5}}},
      {4500, "GC_WISH_WELL_INTENTION", "", "CG_WISH_WELL_EXTRA_REWARD", {{"rewardStat", 1}}},
      {8300, "GC_MONEY_TREE_PANEL", nullptr, "CG_PICK", {{"rewardState", 2}}}};
  for (const auto& game : games) {
    Json fields = game.fields;
    fields["leftTime"] = 60;
    Talk::say(game.message, fields);
    ASSERT_TRUE(opens(game.window)) << game.message;
    settle();
    talk->asked();
    const auto claim = [&] {
      if (!game.button) return pressAt({552, 438});
      tapOn(*read(*game.button ? game.button : text("WishPondWindow.btnGetAward")));
    };
    for (int tap = 0; tap < 2; ++tap) {
      claim();
      claim();
      EXPECT_EQ(talk->asked(), game.request) << "once until the answer";
      Talk::say(game.message, fields);
    }
    WindowManager::hideAllWindow();
  }
}
