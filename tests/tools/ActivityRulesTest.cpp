#include <gtest/gtest.h>

#include "support/ServerPlayer.h"

namespace {

struct ActivityRulesTest : testing::Test {
  // The last of these messages that the player has heard.
  Json last(const std::string& message) const {
    for (auto each = player.heard.rbegin(); each != player.heard.rend(); ++each) {
      if (each->first == message) return each->second;
    }
    return {};
  }
  std::set<int> listed() {
    player.ask("CG_INTENTION_PANEL", {});
    const Json list = last("GC_INTENTIONB_LIST")["intentions"];
    std::set<int> types;
    for (const Json& activity : list) types.insert(activity["intentionType"].get<int>());
    return types;
  }
  Json stages(const Json& activity) {
    EXPECT_EQ(player.ask("CG_INTENTIONB_DETAIL", activity), "");
    return last("GC_INTENTIONB_DETAIL")["rewards"];
  }

  ServerPlayer player;
};

TEST_F(ActivityRulesTest, EveryActivityHasItsDaysAndTheLastOfTheWeekHasNone) {
  std::set<int> seen;
  for (int day = 0; day < 6; ++day, player.pass(24h)) {
    const std::set<int> today = listed();
    EXPECT_GE(today.size(), 4u) << "day " << day;
    seen.insert(today.begin(), today.end());
  }
  EXPECT_EQ(seen.size(), player.realm.script.table("activities").size());
  EXPECT_EQ(listed().size(), 0u);
  player.pass(24h);
  EXPECT_GE(listed().size(), 4u) << "the next week";
}

TEST_F(ActivityRulesTest, ANewDayOpensThePagesOfWhatBeginsAndClosesThoseOfWhatIsOver) {
  const auto has = [&](int page) {
    const Json& functions = player.visitor.role()["functions"];
    return std::count(functions.begin(), functions.end(), page) == 1;
  };
  EXPECT_TRUE(has(4501) && !has(4301));
  player.pass(24h);
  EXPECT_TRUE(!has(4501) && has(4301));
  EXPECT_EQ(last("GC_CLOSE_FUNC_LIST")["functions"], Json({4501}));
}

TEST_F(ActivityRulesTest, AScriptLetsAllOfThemRunUntilMidnight) {
  player.visitor.report("show activities");
  EXPECT_EQ(listed().size(), player.realm.script.table("activities").size());
  EXPECT_EQ(last("GC_CONDITION_CHAR_FUNC_STATES")["funcs"][0]["funcId"], 60);
  player.pass(24h);
  EXPECT_LT(listed().size(), player.realm.script.table("activities").size());
}

TEST_F(ActivityRulesTest, AStageIsClaimedOnceAndOnlyWhenItIsReached) {
  const Json growth{{"intentionType", 11}, {"intentionId", 1}};
  const auto claim = [&](int stage) {
    Json asked = growth;
    asked["rewardId"] = stage;
    return player.ask("CG_INTENTIONB_REWARD", asked);
  };
  const int silver = player.visitor.number(ROLEBASE_SILVER);
  EXPECT_NE(claim(1), "");
  EXPECT_EQ(claim(0), "");
  EXPECT_NE(claim(0), "");
  EXPECT_NE(claim(9), "");
  EXPECT_EQ(player.visitor.number(ROLEBASE_SILVER), silver + 1000);
  std::vector<int> states;
  for (const Json& stage : stages(growth)) states.push_back(stage["state"]);
  EXPECT_EQ(states, std::vector({3, 1, 0, 0}));
}

TEST_F(ActivityRulesTest, GoldCountsWhileTheActivityIsOnAndAnewTheNextTime) {
  const Json thrift{{"intentionType", 12}, {"intentionId", 1}};
  player.visitor.pay({.amount = 20});
  EXPECT_NE(player.ask("CG_INTENTIONB_DETAIL", thrift), "") << "it begins on the third day";
  player.pass(48h);
  EXPECT_EQ(stages(thrift)[0]["state"], 1);
  player.visitor.pay({.amount = 20});
  EXPECT_EQ(stages(thrift)[0]["state"], 2);
  player.pass(7 * 24h);
  EXPECT_EQ(stages(thrift)[0]["state"], 1);
}

TEST_F(ActivityRulesTest, TheRushIsOverAtTheLevelForWhichItWasRewarded) {
  player.comeBack();
  player.visitor.setNumbers({{ROLEBASE_LEVEL, 20}});
  EXPECT_EQ(player.ask("CG_DRAW_RUSH_UP_REWARD", {}), "");
  EXPECT_GT(player.visitor.number(ROLEBASE_LEVEL), 20) << "its experience lifts the player";
  player.ask("CG_INTENTIONB_IN", {{"intentionType", 1}, {"intentionId", 1}});
  EXPECT_EQ(last("GC_RUSH_UP_LEVEL_INTENTION_REWARD")["endLevel"], "20");
}

}  // namespace
