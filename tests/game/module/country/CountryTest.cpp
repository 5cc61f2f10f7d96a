#include "framework/util/StringUtil.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/world/WorldSheets.h"
#include "game/constant/BattleType.h"
#include "game/constant/Patience.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct CountryTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    ActivityManager::instance().initialize();
    setFunction(true);
    for (const int tab :
         {WindowType::WINDOW_COUNTRY, WindowType::WINDOW_INVEST, WindowType::WINDOW_RIBE_FOREIGN}) {
      WindowManager::setWindowOpen(tab, true);
    }
  }
  void TearDown() override {
    setFunction(false);
    CityTest::TearDown();
  }
  static void setFunction(bool isOpen) {
    GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::activity, isOpen);
  }
  static Json task(int id, int status, int bonus = 0, int type = 1) {
    return {{"activityID", id}, {"activityType", type}, {"status", status}, {"hasBonus", bonus}};
  }
  static void tellTasks(const Json& tasks) {
    Talk::say("GC_ACTIVITY_LIST", {{"activities", tasks}});
  }
  static void invested(int cooldown, int closed = 0) {
    Talk::say("GC_SHOW_INVESTMENT", {{"investmentTarget", 50},
                                     {"investmentAmount", 12},
                                     {"investmentConsume", 1000},
                                     {"investmentCD", cooldown},
                                     {"maxCD", 600},
                                     {"eventClose", closed},
                                     {"nextEventPeriod", closed ? 5 : 0}});
  }
  static void showTask(int state, int received, int kind = 1, int subType = -1) {
    const Json detail = {{"activityID", 7}, {"activityType", kind}, {"activityState", state}};
    const Json rank = {{"bonusReceived", received},
                       {"rankBonuses", {{{"bonusType", 3}, {"bonusValue", 100}}}}};
    if (subType == -1) {
      Talk::say("GC_SHOW_KILLCOMPETITION_PANEL", {{"detail", detail}, {"rank", rank}});
    } else {
      Talk::say("GC_SHOW_GUARDING_FRONTIER_PANEL",
                {{"detail", detail}, {"rank", rank}, {"activitySubType", subType}});
    }
  }
};

}  // namespace

TEST_F(CountryTest, TasksThatRunComeFirstAndTellWhatThereIsToDo) {
  ActivityManager& tasks = ActivityManager::instance();
  const struct {
    Json list;
    bool runs, inTime, tips;
  } cases[] = {{Json::array(), false, false, false},
               {Json::array({task(1, 3, 1)}), false, false, false},
               {Json::array({task(1, 2)}), true, false, false},
               {Json::array({task(1, 2, 1)}), true, false, true},
               {Json::array({task(1, 1)}), true, true, true},
               {{task(1, 2), task(2, 3), task(3, 1)}, true, true, true}};
  for (const auto& [list, runs, inTime, tips] : cases) {
    tellTasks(list);
    EXPECT_EQ(tasks.isRunning, runs) << list;
    EXPECT_EQ(tasks.inActTime, inTime) << list;
    EXPECT_EQ(tasks.needTip, tips) << list;
  }
  EXPECT_EQ(tasks.activities.front()->activityID, 3);
  setFunction(false);
  tellTasks(Json::array({task(4, 1)}));  // it comes too late
  EXPECT_TRUE(tasks.activities.empty());
  EXPECT_FALSE(tasks.needTip);
}

TEST_F(CountryTest, EachNewListTurnsToTheRewardThatWaitsOrToWhatRuns) {
  const auto asked = [this] {
    talk->asked();
    return talk->fields("CG_SHOW_PANEL")["activityID"];
  };
  tellTasks({task(1, 1), task(2, 1)});
  ASSERT_TRUE(open(WindowType::WINDOW_COUNTRY));
  EXPECT_EQ(asked(), 1);
  pressAt({730, 100});
  EXPECT_EQ(asked(), 2);
  tellTasks({task(1, 1), task(2, 2, 1)});
  EXPECT_EQ(asked(), 2);
  tellTasks({task(3, 1), task(2, 3)});
  EXPECT_EQ(asked(), 3);
}

TEST_F(CountryTest, AContestShowsNoNewsOfTheOneBefore) {
  ASSERT_TRUE(open(WindowType::WINDOW_COUNTRY));
  tellTasks({task(1, 2, 0, 8), task(2, 2, 0, 7)});
  const auto detail = [](int id, int kind) {
    return Json{{"activityID", id}, {"activityType", kind}, {"activityState", 0}};
  };
  const std::string fallen =
      StringUtil::substitute(text("countryTask.tip3"), BattleType::getCountryName(3), 1);
  Talk::say(
      "GC_SHOW_GUARDING_FRONTIER_PANEL",
      {{"detail", detail(1, 8)}, {"cities", {{{"country", 3}, {"failed", 1}, {"round", 1}}}}});
  EXPECT_TRUE(appears(fallen));
  Talk::say("GC_SHOW_CLEANBAR_PANEL",
            {{"detail", detail(2, 7)}, {"cleanRounds", {{{"country", 3}, {"leftRound", 2}}}}});
  EXPECT_FALSE(read(fallen));
}

TEST_F(CountryTest, TheWaitAfterAnInvestmentIsSeenUntilItIsPaidOff) {
  ASSERT_TRUE(open(WindowType::WINDOW_INVEST));
  invested(0);
  EXPECT_TRUE(read("24%"));
  EXPECT_TRUE(read("00:00"));
  invested(700);
  EXPECT_TRUE(read("11:40"));
  talk->asked();
  EXPECT_FALSE(read(text("invest.btnInvest")));
  press("invest.btnResetInvest");
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  Talk::say("GC_UPDATE_INVEST_CD", {{"investCD", 0}, {"maxCD", 600}});
  EXPECT_TRUE(read("00:00"));
  PlayerModelLocator::instance().silver = 1000;
  press("invest.btnInvest");
  EXPECT_EQ(talk->asked(), "CG_INVESTMENT");
}

TEST_F(CountryTest, TheNextInvestmentIsAskedForOnceItsTimeHasCome) {
  ASSERT_TRUE(open(WindowType::WINDOW_INVEST));
  invested(600);
  EXPECT_TRUE(read(text("invest.btnInvest"))) << "just short enough";
  invested(0, 1);
  EXPECT_FALSE(read(text("invest.btnInvest")));
  talk->asked();
  Loop::turn(6s);
  EXPECT_EQ(talk->asked(), "CG_SHOW_INVESTMENT");
  invested(0);
  Loop::turn(6s);
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(CountryTest, ARewardIsClaimedOnceAndOnlyWhenItIsEarned) {
  ASSERT_TRUE(open(WindowType::WINDOW_COUNTRY));
  const struct {
    int state, received, kind, subType;
    bool canClaim;
  } cases[] = {{1, 1, 1, -1, false}, {3, 0, 1, -1, false}, {2, 0, 8, 1, false},
               {1, 0, 8, 1, true},   {2, 0, 8, 2, true},   {2, 0, 1, -1, true}};
  for (const auto& [state, received, kind, subType, canClaim] : cases) {
    showTask(state, received, kind, subType);
    EXPECT_EQ(read(text("countryTask.btnGetReward")) != nullptr, canClaim)
        << state << " " << received << " " << kind << " " << subType;
  }
  Talk::say("GC_GET_RANK_REWARD_SUCCESS", {{"activityID", 8}});
  EXPECT_TRUE(read(text("countryTask.btnGetReward")));
  Talk::say("GC_GET_RANK_REWARD_SUCCESS", {{"activityID", 7}});
  EXPECT_FALSE(read(text("countryTask.btnGetReward")));
}

TEST_F(CountryTest, ATribeIsBefriendedThenCalledAndALongWaitCanBePaidOff) {
  WindowManager::showWindow(WindowType::WINDOW_RIBE_FOREIGN, std::make_shared<WorldCity>());
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_RIBE_FOREIGN); }, 5ms));
  const std::vector<std::string> buttons{"TribeTrial.shouMai", "TribeTrial.restShou",
                                         "TribeTrial.GotoMan"};
  const struct {
    int percent, wait;
    std::string shown;
  } cases[] = {
      {40, 0, buttons[0]}, {40, 600, buttons[0]}, {40, 700, buttons[1]}, {100, 700, buttons[2]}};
  for (const auto& [percent, wait, shown] : cases) {
    Talk::say("GC_SHOW_DIPLOMACY_PANEL", {{"percent", percent}, {"cd", wait}});
    for (const auto& button : buttons) {
      EXPECT_EQ(read(text(button)) != nullptr, button == shown) << percent << " " << wait;
    }
  }
  Talk::say("GC_SHOW_DIPLOMACY_PANEL", {{"percent", 40}});
  talk->asked();
  press(buttons[0]);
  EXPECT_EQ(talk->asked(), "CG_DIPLOMACY_PURCHASE");
  press(buttons[0]);
  EXPECT_EQ(talk->asked(), "") << "one at a time";
  Loop::turn(LONGEST_ANSWER);
  press(buttons[0]);
  EXPECT_EQ(talk->asked(), "CG_DIPLOMACY_PURCHASE") << "the first got no answer";
}
