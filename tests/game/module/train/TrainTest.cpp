#include "game/common/model/UIModelLocator.h"
#include "game/constant/ConsumeType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct TrainTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({1104});
    Talk::say("GC_HERO_LIST", {{"heros",
                                {{{"heroUUID", "1"},
                                  {"heroID", 1},
                                  {"name", "Zhao"},
                                  {"level", 3},
                                  {"headIconID", 20053},
                                  {"currentExp", 40},
                                  {"expMax", 90}}}}});
    ASSERT_TRUE(open(1104));
    Talk::say("GC_ALL_DRILL", {{"drillUnLocks", {place(1, 1), place(2, 77)}},
                               {"drillLocks",
                                {{{"drillId", 4}, {"drillDesc", "Later"}, {"funcId", 0}},
                                 {{"drillId", 3}, {"drillDesc", "50"}, {"funcId", 103}}}}});
    ASSERT_TRUE(appears(named("Yard 1")));
    talk->asked();
    tips = Tips::shown();
  }
  static std::string named(const std::string& yard) {
    return text("NewTrainWindow.lblName") + ": " + yard;
  }
  void TearDown() override {
    PlayerModelLocator::instance().clear();
    CityTest::TearDown();
  }
  static Json place(int id, int hero) {
    return {{"drillId", id}, {"heroTemplateId", hero}, {"name", "Yard " + textOf(id)}};
  }
  static void prices() {
    Talk::say("GC_DRILL_UPDATE_PANEL", {{"wood", 5}, {"woodMaxCd", 9}, {"woodExp", 60}});
  }
  static void hurry(int id) { tapOn(*UIModelLocator::getUI("btn_trainspeedup" + textOf(id))); }
  Ptr<Tips> tips;
};

}  // namespace

TEST_F(TrainTest, OnlyAHeroOfThePlayersIsHurriedOnceAtATime) {
  EXPECT_TRUE(read("40/90"));
  hurry(1);
  EXPECT_EQ(talk->asked(), "") << "nobody knows the price yet";
  prices();
  hurry(1);
  EXPECT_EQ(talk->asked(), "CG_ADD_EXP");
  hurry(1);
  EXPECT_EQ(talk->asked(), "");
  Talk::say("GC_DRILL_ADDEXP", {{"exp", 60}, {"color", 1}, {"heroTemplateId", 1}});
  EXPECT_EQ(tips->take(), "+60 ");
  hurry(1);
  EXPECT_EQ(talk->asked(), "CG_ADD_EXP");
  hurry(2);
  EXPECT_EQ(talk->asked(), "") << "he isn't the player's";
  EXPECT_EQ(tips->take(), text("NewTrainWindow.newTBubble2") + " ");
}

TEST_F(TrainTest, TheWordsBesideAWayChooseIt) {
  prices();
  tapOn(*read(text("NewTrainWindow.lblSpdGold") + ":"));
  hurry(1);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
}

TEST_F(TrainTest, TenLessonsAreNotPaidForAtAnotherPriceOnceThePlayerHasRisen) {
  auto& player = PlayerModelLocator::instance();
  player.goldOfCharge = 100, player.level = 5;
  prices();
  tapOn(*read(text("NewTrainWindow.lblSpdGold") + ":"));
  tapOn(*read(text("NewTrainWindow.lblSpdTen")));
  for (const int risen : {0, 1}) {
    hurry(1);
    Talk::say(
        "GC_CONSUME_COST",
        {{"consumeType", ConsumeType::DRILL_ADD_EXP}, {"consumeParameters", {1, 1}}, {"cost", 50}});
    player.level += risen;
    tips->question->accept.callBack();
    EXPECT_EQ(talk->asked(),
              risen ? "CG_REQUEST_CONSUME" : "CG_REQUEST_CONSUME CG_CONFIRM_CONSUME");
  }
  EXPECT_EQ(tips->take(), text("consume.changed") + " ");
  tapOn(*read(text("NewTrainWindow.lblSpdTen")));
}

TEST_F(TrainTest, ABoughtPlaceOpensWhereItsLockWas) {
  EXPECT_TRUE(read(text("NewTrainWindow.btnUnlock")));
  Talk::say("GC_UPDATE_DRILL", {{"drillUnLock", place(3, 0)}});
  EXPECT_TRUE(appears(named("Yard 3")));
  EXPECT_FALSE(read(text("NewTrainWindow.btnUnlock")));
  EXPECT_TRUE(read("Later"));
  Talk::say("GC_UPDATE_DRILL", {{"drillUnLock", place(8, 0)}});
  EXPECT_FALSE(read(named("Yard 8")));
}
