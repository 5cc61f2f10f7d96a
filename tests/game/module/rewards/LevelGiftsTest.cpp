/*
 * Checks the bags sold for a limited time, the daily reels and the tributes for reaching a level.
 * Each test opens a window, answers as the server and looks at the requests, the tips and the
 * windows left open. The order of messages matters: a purchase needs the details first, and the
 * reels need an answer or a refusal before they can be pulled again.
 */
#include "framework/util/StringUtil.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct LevelGiftsTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({3501, 8101});
    tips = Tips::shown();
  }
  // Level and cost follow from the id: bag(2, 60) is for level 2, costs 20 and has 60 seconds
  // left.
  static Json bag(int id, int seconds) {
    return {{"bagID", id}, {"bagLvl", id}, {"cost", 10 * id}, {"lastTime", seconds}};
  }
  static void tell(const Json& bags) { Talk::say("GC_LIMIT_SALE_PANEL", {{"allBags", bags}}); }
  static bool opens(int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }

  Ptr<Tips> tips;
};

}  // namespace

TEST_F(LevelGiftsTest, OnlyABagThatIsStillOnSaleCanBeSeenAndBought) {
  ASSERT_TRUE(open(8100));
  // No seconds are left, so the button is still shown but leads to a tip and not to the bag.
  tell(Json::array({bag(1, 0)}));
  ASSERT_TRUE(appears(text("LvLiftWindow.seeIt")));
  tapOn(*read(text("LvLiftWindow.seeIt")));
  EXPECT_EQ(tips->take(), text("LvLiftWindow.noBuy") + " ");
  tell(Json::array({bag(2, 60)}));
  talk->asked();
  tapOn(*read(text("LvLiftWindow.seeIt")));
  EXPECT_EQ(talk->asked(), "CG_GET_LIMIT_SALE_BAG_DELTAIL");
  ASSERT_TRUE(opens(8102));
  const auto buy = [] { tapOn(*read(text("LvLiftWindow.buyGoto"))); };
  buy();
  EXPECT_EQ(talk->asked(), "") << "nobody knows yet what it holds";
  // Only after the details have come may the purchase go out, with the bag's id as its single
  // parameter.
  Talk::say("GC_LIMIT_SALE_BAG_DELTAIL", {{"oneBags", bag(2, 60)}});
  buy();
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  EXPECT_EQ(talk->fields("CG_REQUEST_CONSUME")["consumeParameters"], Json::array({2}));
  // The new list no longer holds bag 2, so its window must close and give way to the one before
  // it.
  tell(Json::array({bag(3, 60)}));
  EXPECT_FALSE(WindowManager::isOpen(8102)) << "it is no longer on sale";
  EXPECT_TRUE(opens(8100));
}

TEST_F(LevelGiftsTest, TheReelsReleaseThePlayerWhateverTheServerSays) {
  ASSERT_TRUE(open(3301));
  const auto pull = [] { tapOn(*read(text("Bonus.btnTry"))); };
  const auto answer = [](int gold, int offering, int factor) {
    // The bonus of 2000000000 is doubled to 4000000000, more than a signed 32-bit number can hold,
    // so the product must be reckoned in a wider type.
    Talk::say("GC_ASK_DAILY_BONUS", {{"dailyBonusList",
                                      {{{"bonusValue", 2000000000}, {"iconId", gold}},
                                       {{"bonusValue", 2}, {"iconId", offering}}}},
                                     {"multiple", 2},
                                     {"multIconId", factor}});
  };
  talk->asked();
  pull();
  pull();
  EXPECT_EQ(talk->asked(), "CG_ASK_DAILY_BONUS");
  // The second pull was ignored while the first waited for its answer; a refusal must make pulling
  // possible again.
  Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  tips->take();
  pull();
  EXPECT_EQ(talk->asked(), "CG_ASK_DAILY_BONUS");
  answer(1004, 1, 1001);  // the second reel has no such symbol
  // The reels get at most 450 frames of 25 ms, a little over 11 seconds, and the loop ends as soon
  // as the confirm button appears.
  for (int i = 0; i < 450 && !read(text("common.confirm")); ++i) Loop::frame(25ms);
  EXPECT_TRUE(read("2× Bonus") || read("2" + text("Bonus.DailyMultiple")));
  EXPECT_NE(tips->take().find("4000000000"), std::string::npos);
  answer(1004, 1007, 1001);
  EXPECT_TRUE(read(text("common.confirm"))) << "the same answer again changes nothing";
  tapOn(*read(text("common.confirm")));
  EXPECT_FALSE(WindowManager::isOpen(3301));
}

TEST_F(LevelGiftsTest, TributesCountHowFarThePlayerIsAndNameTheLevel) {
  ASSERT_TRUE(open(3500));
  Talk::say("GC_CLEARANCE_PANEL",
            {{"leftTime", 60},
             {"calibers", {100, 200}},
             {"curCaliber", 150},
             {"infoes",
              {{{"state", 1}, {"name", "Zhao"}, {"count", 5}, {"extraInfo", R"({"level":3})"}},
               {{"state", 2}, {"name", "Ma"}, {"count", 7}, {"extraInfo", R"({"level":0})"}}}}});
  EXPECT_TRUE(appears(StringUtil::substitute(text("rewardWindow.level"), "Zhao", 3)));
  EXPECT_TRUE(read("Ma"));
  talk->asked();
  tapOn(*read(text("rewardWindow.btnAcpYLQ")));
  EXPECT_EQ(talk->asked(), "");
  tapOn(*read(text("rewardWindow.btnAcpLQ")));
  EXPECT_EQ(talk->asked(), "CG_REWARD_CLEARANCE");
  Talk::say("GC_ADD_MONEY_NOTICE", {{"amount", 5}});
  EXPECT_NE(tips->take().find("+5"), std::string::npos);
}
