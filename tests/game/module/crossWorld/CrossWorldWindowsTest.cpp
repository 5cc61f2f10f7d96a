#include "framework/util/StringUtil.h"
#include "game/common/managers/TimerManager.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct CrossWorldWindowsTest : CityTest {
  static constexpr int WAR = WindowType::WINDOW_CROSS_RANK,
                       REWARD = WindowType::WINDOW_CROSS_REWARD;

  void TearDown() override {
    PlayerModelLocator::instance().inCrossWorld = false;
    CityTest::TearDown();
  }
  static void tellSchedule(const char* extraInfo) {
    Talk::say("GC_CROSS_DATA",
              {{"groupName", "group"},
               {"crossVSData", {{{"serverName1", "north"}, {"serverName2", "south"}}}},
               {"extraInfo", extraInfo}});
    settle();
  }
  static void tellReward(int gold, int seconds = 600) {
    Talk::say("GC_CROSS_BATTLE_BONUS",
              {{"cityRate", "8:7"}, {"consumeGold", gold}, {"bonusLimitTime", seconds}});
  }
  bool openReward(int gold, int seconds = 600) {
    WindowManager::setCurrentWindow(REWARD);
    until([] { return false; }, 5ms, 100ms);
    EXPECT_FALSE(WindowManager::isOpen(REWARD)) << "without what it shows";
    EXPECT_EQ(talk->asked(), "CG_CROSS_BATTLE_BONUS");
    tellReward(gold, seconds);
    return until([] { return WindowManager::isOpen(REWARD); }, 5ms);
  }
  static bool isOn(const char* key) {
    for (Node* node = read(text(key)).get(); node; node = node->parent()) {
      if (const auto* button = dynamic_cast<Button*>(node)) return button->isEnabled();
    }
    return false;
  }
};

TEST_F(CrossWorldWindowsTest, TheWindowSaysWhatTheWarHasLeftToDo) {
  WindowManager::setWindowOpenList({WAR});
  ASSERT_TRUE(open(WAR));
  EXPECT_EQ(talk->asked(), "CG_CROSS_ENTER");
  const struct {
    const char *extraInfo, *asked;
    bool canClaim, isOver;
  } cases[] = {{"", "", false, false},
               {R"({"bonus":1})", "", true, false},
               {R"({"bonus":1,"close":1})", "CG_CROSS_RANK_COUNTRY", true, true},
               {"{}", "", false, false}};
  for (const auto& c : cases) {
    tellSchedule(c.extraInfo);
    EXPECT_EQ(talk->asked(), c.asked) << c.extraInfo;
    EXPECT_EQ(isOn("CrossBattle.getRewardBtnName"), c.canClaim) << c.extraInfo;
    EXPECT_EQ(read(text("CrossBattle.btnCelebration")) != nullptr, c.isOver) << c.extraInfo;
    EXPECT_EQ(read("north") != nullptr, !c.isOver) << c.extraInfo;
  }
}

TEST_F(CrossWorldWindowsTest, TheWayToTheBattleLeavesNothingAboveItsMap) {
  Talk::say("GC_CROSS_ACTIVITY_STATUS", {{"activityOpen", 1}, {"roundOpen", 1}});
  WindowManager::setWindowOpenList({WAR});
  ASSERT_TRUE(open(WAR));
  tellSchedule("");
  press("CrossBattle.join");
  EXPECT_TRUE(ScreenManager::isActiving(ScreenType::CROSS_WORLD_SCREEN));
  EXPECT_FALSE(WindowManager::isOpen(WAR));
  ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
}

TEST_F(CrossWorldWindowsTest, ARoundThatBeginsMeanwhileIsAskedAboutOnce) {
  WindowManager::setWindowOpenList({WAR});
  ASSERT_TRUE(open(WAR));
  talk->asked();
  Talk::say("GC_CROSS_DATA", {{"groupName", "group"}, {"startTime", 5}});
  Loop::turn(6s);
  EXPECT_EQ(talk->asked(), "CG_CROSS_ENTER");
  Talk::say("GC_CROSS_DATA", {{"groupName", "group"}});
  Loop::turn(6s);
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(CrossWorldWindowsTest, AClaimForGoldAsksFirstAndAFreeOneIsSentOnce) {
  const auto tips = Tips::shown();
  PlayerModelLocator::instance().goldOfCharge = 30;
  ASSERT_TRUE(openReward(0));
  press("CrossBattle.getRewardBtnName");
  press("CrossBattle.getRewardBtnName");
  EXPECT_EQ(talk->asked(), "CG_CROSS_BATTLE_BONUS_RECEIVE");
  tellReward(20);
  press("CrossBattle.getRewardBtnName");
  EXPECT_EQ(talk->asked(), "");
  ASSERT_TRUE(tips->question);
  EXPECT_EQ(tips->question->text, StringUtil::substitute(text("consume.type37"), 20));
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_CROSS_BATTLE_BONUS_RECEIVE");
  tellReward(50);
  press("CrossBattle.getRewardBtnName");
  tips->question->accept.callBack();
  EXPECT_EQ(tips->take(), text("dialog.dialogGoldNotEnough") + " ");
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(CrossWorldWindowsTest, OnlyALastClaimEndsWithACelebration) {
  const auto tips = Tips::shown();
  for (const bool isClaimed : {true, false}) {
    ASSERT_TRUE(openReward(0));
    Talk::say("GC_CROSS_BATTLE_BONUS", {{"finalBonusCount", 90}, {"bonusLimitTime", 600}});
    if (isClaimed) press("CrossBattle.getRewardBtnName");
    talk->asked();
    Talk::say("GC_NON_CROSS_BATTLE_BONUS");
    EXPECT_FALSE(WindowManager::isOpen(REWARD));
    EXPECT_EQ(tips->take().find("90") != std::string::npos, isClaimed);
  }
}

TEST_F(CrossWorldWindowsTest, WhenTheTimeIsUpTheWarsWindowOffersNoClaimEither) {
  constexpr const char* CLAIM = "CrossBattle.getRewardBtnName";
  WindowManager::setWindowOpenList({WAR});
  ASSERT_TRUE(openReward(0, 30));
  WindowManager::hideWindow(REWARD);
  ASSERT_TRUE(open(WAR));
  tellSchedule(R"({"bonus":1})");
  EXPECT_TRUE(isOn(CLAIM));
  for (int second = 0; second < 31; ++second) Loop::step(1s);
  EXPECT_FALSE(isOn(CLAIM));
}

TEST_F(CrossWorldWindowsTest, ItsEndLeadsHomeOnlyFromTheWar) {
  for (const bool isAbroad : {false, true}) {
    ASSERT_TRUE(openReward(0, 30));
    ScreenManager::hideScreen(ScreenType::GAMEWORLD_SCREEN);
    PlayerModelLocator::instance().inCrossWorld = isAbroad;
    for (int second = 0; second < 31; ++second) Loop::step(1s);
    EXPECT_FALSE(WindowManager::isOpen(REWARD));
    EXPECT_EQ(ScreenManager::isActiving(ScreenType::GAMEWORLD_SCREEN), isAbroad);
    talk->asked();
  }
}

}  // namespace
