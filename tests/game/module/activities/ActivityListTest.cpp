#include "framework/util/StringUtil.h"
#include "game/constant/WindowType.h"
#include "platform/text/Markup.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct ActivityListTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (!IsSkipped()) WindowManager::setWindowOpenList({4001});
  }

  static bool opens(int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
  static void tellList(const std::vector<std::pair<std::string, int>>& activities) {
    Json list = Json::array();
    for (const auto& [name, weight] : activities)
      list.push_back({{"intentionType", weight}, {"name", name}, {"weight", weight}});
    Talk::say("GC_INTENTIONB_LIST", {{"intentions", list}});
    Loop::step();
  }
  static void tellEggs(int hammers) {
    Talk::say("GC_EGG_INTENTION", {{"title", "Eggs"},
                                   {"hammerLeft", hammers},
                                   {"seniorCost", 3},
                                   {"juniorCost", 1},
                                   {"hammerDraw", 2}});
  }
};

}  // namespace

TEST_F(ActivityListTest, TheHeaviestActivityIsAskedForAndADayWithoutAnyAsksForNothing) {
  ASSERT_TRUE(open(4001));
  EXPECT_EQ(talk->asked(), "CG_INTENTION_PANEL");
  tellList({{"light", 1}, {"heavy", 9}});
  EXPECT_EQ(talk->asked(), "CG_INTENTIONB_DETAIL");
  EXPECT_EQ(talk->fields("CG_INTENTIONB_DETAIL")["intentionType"], 9);
  Talk::say("GC_INTENTIONB_DETAIL", {{"showType", 0}, {"desc", "<b>as it stands</b>"}});
  EXPECT_TRUE(read(escapeMarkup("<b>as it stands</b>")));
  EXPECT_TRUE(read(text("NewActivity.btnName")));
  Talk::say("GC_INTENTIONB_DETAIL", {{"showType", 3}, {"desc", "only words"}});
  EXPECT_FALSE(read(text("NewActivity.btnName")));
  tellList({});
  EXPECT_EQ(talk->asked(), "");
  EXPECT_FALSE(read("only words"));
  EXPECT_TRUE(read(text("NewActivity.NpcTalk")));
}

TEST_F(ActivityListTest, WhatWaitsBehindTheListWaitsForTheActivityToo) {
  ASSERT_TRUE(open(4001));
  PlayerModelLocator::instance().outActivity_OpenEbale = true;  // it would come now
  tellEggs(1);
  ASSERT_TRUE(opens(4101));
  Loop::turn(100ms);
  EXPECT_FALSE(WindowManager::isActiving(WindowType::WINDOW_ACTIVITY));
  WindowManager::hideWindow(4101);
  EXPECT_TRUE(opens(WindowType::WINDOW_ACTIVITY));
}

TEST_F(ActivityListTest, EggsThatAreToldAgainWhileTheirWindowOpensShowTheLatest) {
  tellEggs(4);
  tellEggs(7);
  ASSERT_TRUE(opens(4101));
  EXPECT_TRUE(read("7"));
  tellEggs(8);
  EXPECT_TRUE(read("8"));
}

TEST_F(ActivityListTest, ABrokenEggIsWholeAgainAfterTwoSeconds) {
  tellEggs(4);
  ASSERT_TRUE(opens(4101));
  const Point egg = middleOf(*read("= " + text("BombEgg.oneTime"))) - Point{0, 160};
  const auto smash = [&] {
    Stage::touches().press(egg);
    Loop::step();
    Stage::touches().release(egg);
    Loop::step();
    return talk->asked();
  };
  Loop::turn(100ms);
  talk->asked();
  EXPECT_EQ(smash(), "CG_SMASH_EGG");
  EXPECT_EQ(talk->fields("CG_SMASH_EGG")["eggType"], 1);
  EXPECT_EQ(smash(), "") << "each strike costs hammers";
  Talk::say("GC_SMASH_EGG", {{"eggType", 1}, {"hammerLeft", 1}});
  EXPECT_EQ(smash(), "");
  Loop::step(2100ms);
  EXPECT_EQ(smash(), "CG_SMASH_EGG");
  WindowManager::hideWindow(4101);
  Talk::say("GC_SMASH_EGG", {{"eggType", 1}, {"hammerLeft", 0}});
}

TEST_F(ActivityListTest, EachNewListOfEventsShowsItsFirst) {
  const auto tell = [](const std::vector<int>& ids) {
    Json events = Json::array();
    for (const int id : ids) events.push_back({{"intentionType", id}, {"name", "event"}});
    Talk::say("GC_INTENTION_GROUP_OPEN_SERVER", {{"intentionBriefs", events}});
    Loop::step();
  };
  tell({5, 6});
  ASSERT_TRUE(opens(4002));
  EXPECT_EQ(talk->asked(), "CG_INTENTION_OPEN_SERVER_DETAIL");
  Talk::say("GC_INTENTION_DETAIL",
            {{"intentionType", 5}, {"name", "First"}, {"desc", "words"}, {"rewardState", 2}});
  tapOn(*read(text("ExcitingEventWindow.btnGet")));
  EXPECT_EQ(talk->asked(), "CG_INTENTION_REWARD");
  tell({7});
  EXPECT_EQ(talk->asked(), "CG_INTENTION_OPEN_SERVER_DETAIL");
  EXPECT_EQ(talk->fields("CG_INTENTION_OPEN_SERVER_DETAIL")["intentionType"], 7);
  tell({});
  EXPECT_EQ(talk->asked(), "");
  EXPECT_FALSE(read("First"));
  EXPECT_FALSE(read(text("ExcitingEventWindow.btnGet")));
}

TEST_F(ActivityListTest, TheLevelRushShowsDaysAndRewards) {
  const struct {
    int leftTime, rewardExp;
    const char *extraInfo, *days, *reward;
  } CASES[] = {{86399, 15000, "", "1", "15000"},
               {86400, 15000, "{\"rewardExp\": 25000}", "2", "25000"},
               {0, 500, "{\"rewardExp\": 0}", "1", "500"}};
  for (const auto& each : CASES) {
    Talk::say("GC_RUSH_UP_LEVEL_INTENTION", {{"leftTime", each.leftTime},
                                             {"rewardExp", each.rewardExp},
                                             {"beginLevel", "3"},
                                             {"targetLevel", "3"},
                                             {"currentLevel", "none"},
                                             {"extraInfo", each.extraInfo}});
    ASSERT_TRUE(WindowManager::isOpen(4401)) << "before the news is told";
    EXPECT_TRUE(read(StringUtil::substitute(text("RushActivity.title"), each.days)));
    EXPECT_TRUE(read(StringUtil::substitute(text("RushActivity.title2"), each.reward)));
  }
}

TEST_F(ActivityListTest, TheTemporaryShopSellsNoMoreThanItMay) {
  const auto tell = [](int count) {
    Talk::say(
        "GC_TEMPORARY_SHOP",
        {{"intentionId", 9},
         {"leftTime", 60},
         {"products",
          {{{"rewardId", 4}, {"title", "Tally"}, {"limited", 1}, {"max", 2}, {"count", count}}}}});
    DeviceWindow::step();
  };
  tell(1);
  ASSERT_TRUE(opens(4400));
  talk->asked();
  tapOn(*read(text("TemporaryShop.buy")));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  EXPECT_EQ(talk->fields("CG_REQUEST_CONSUME")["consumeParameters"], Json({9, 4}));
  Talk::say("GC_FAILED_MSG", {{"msg", "No"}});
  tell(2);
  EXPECT_TRUE(read("2/2"));
  tapOn(*read(text("TemporaryShop.buy")));
  EXPECT_EQ(talk->asked(), "");
}
