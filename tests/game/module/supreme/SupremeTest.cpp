#include <bit>

#include "framework/util/StringUtil.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/SupremeType.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;
using namespace WindowType;

constexpr int ANN = 101, BO = 102;

// Ann has won the upper half of the tree and Bo the lower one; the final is open.
Json tree(int places = 31) {
  Json all = Json::array();
  for (int place = 0; place < places; ++place) {
    const auto number = static_cast<unsigned>(place);
    const bool isAnn = place > 0 && std::has_single_bit(number + 1);  // 1, 3, 7, 15
    const bool isBo = place > 1 && std::has_single_bit(number + 2);   // 2, 6, 14, 30
    const int role = isAnn ? ANN : isBo ? BO : place == 0 ? 0 : 200 + place;
    all.push_back({{"id", place + 1},
                   {"characterId", std::to_string(role)},
                   {"group", place % 2 == 1 ? 1 : 2},
                   {"name", isAnn  ? "Ann"
                            : isBo ? "Bo"
                                   : "P" + std::to_string(place)},
                   {"state", place == 0   ? 2
                             : place < 15 ? 1
                                          : 0}});
  }
  return all;
}

struct SupremeTest : CityTest {
  void SetUp() override {
    for (const int another : {ScreenType::SUPREME_SCREEN, ScreenType::BATTLE_SCREEN})
      ScreenManager::unRegisterScene(another);
    CityTest::SetUp();
  }
  void TearDown() override {
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }
  static void tellTree(const Json& more = {}, const Json& participants = tree()) {
    Json told = {{"participant", participants}, {"roundInfo", "Final"}, {"pop", 1}};
    if (!more.is_null()) told.update(more);
    Talk::say("GC_CROSS_SUPREME_SCHEDULE", told);
  }
  static bool isOpen(int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
  static bool isHome() {
    return until([] { return ScreenManager::isOpen(ScreenType::GAMEWORLD_SCREEN); }, 5ms);
  }
  static Json side(int node, int state, int cheerAble = 1) {
    return {{"nodeId", node}, {"cheersState", state}, {"cheerAble", cheerAble}, {"coupon", node}};
  }
  static void tellMatch(int panel, const Json& left, const Json& right, const Json& more = {}) {
    Json told = {{"id", 1}, {"contestPanelType", panel}, {"contestants", {left, right}}};
    if (!more.is_null()) told.update(more);
    Talk::say("GC_CROSS_SUPREME_CONTEST_PANEL", told);
  }
  static SupremeModelLocator& supreme() { return SupremeModelLocator::instance(); }
};

}  // namespace

TEST_F(SupremeTest, TheTreeKnowsWhoFightsForAPlace) {
  EXPECT_TRUE(supreme().getChildrenParticipantInfoData(1).empty());
  tellTree({{"pop", 0}});
  const auto rivals = [](int id) {
    std::string names;
    for (const auto& rival : supreme().getChildrenParticipantInfoData(id))
      names += rival ? rival->name + " " : "- ";
    return names;
  };
  EXPECT_EQ(rivals(1), "Ann Bo ");
  EXPECT_EQ(rivals(15), "P29 Bo ");
  EXPECT_EQ(rivals(16), "- - ");
  EXPECT_EQ(rivals(99), "");
  PlayerModelLocator::instance().roleUUID = {0, BO};
  EXPECT_TRUE(supreme().isSelf(1));
  EXPECT_FALSE(supreme().isSelf(2));
  EXPECT_FALSE(supreme().isSelf(31)) << "an entrant had nobody to fight";
  tellTree({{"pop", 0}}, tree(30));
  EXPECT_EQ(supreme().dataSchedule.size(), 31u);
  EXPECT_TRUE(ScreenManager::isOpen(ScreenType::GAMEWORLD_SCREEN)) << "nothing opens unasked";
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_TRUE(supreme().dataSchedule.empty());
}

TEST_F(SupremeTest, ThePhaseThatEndsLeadsToTheNextOne) {
  tellTree({{"enterTime", 20}});
  ASSERT_TRUE(isOpen(WINDOW_SUPREME_SCHEDULE));
  tellTree({{"onBattle", 1}});
  ASSERT_TRUE(appears(text("Supreme.inBattle")));
  talk->asked();
  Loop::turn(30s);
  EXPECT_EQ(talk->asked(), "") << "the former countdown is over";
  tellTree({{"enterTime", 20}, {"pop", 0}, {"roundInfo", "Next"}});
  EXPECT_TRUE(appears("Next")) << "also unasked, while the tree is open";
  Loop::turn(21s);
  EXPECT_TRUE(talk->asked().ends_with("CG_CROSS_SUPREME_PORTAL"));
  EXPECT_EQ(talk->fields("CG_CROSS_SUPREME_PORTAL")["post"], -1);
  EXPECT_TRUE(isHome());
  EXPECT_FALSE(WindowManager::isOpen(WINDOW_SUPREME_SCHEDULE));
}

TEST_F(SupremeTest, WithoutTheTreeThePlayerIsLedHome) {
  tellTree();
  ASSERT_TRUE(isOpen(WINDOW_SUPREME_SCHEDULE));
  Talk::say("GC_CROSS_SUPREME_REWARDS_PANEL", {{"rewards", Json::array()}});
  ASSERT_TRUE(isOpen(WINDOW_SUPREME_REWARD));
  talk->asked();
  WindowManager::hideWindow(WINDOW_SUPREME_REWARD);
  EXPECT_EQ(talk->asked(), "CG_CROSS_SUPREME_SCHEDULE");
  Loop::turn(16s);
  EXPECT_TRUE(isHome());
  Talk::say("GC_CROSS_SUPREME_REWARDS_PANEL", {{"rewards", Json::array()}});
  EXPECT_FALSE(WindowManager::isActiving(WINDOW_SUPREME_REWARD)) << "too late";
}

TEST_F(SupremeTest, EachKindOfRewardIsClaimedOnItsTab) {
  tellTree();
  ASSERT_TRUE(isOpen(WINDOW_SUPREME_SCHEDULE));
  const auto kind = [](int type, int state, int level) {
    return Json{
        {"type", type}, {"state", state}, {"rewardLevelInfo", {{{"level", level}, {"num", 3}}}}};
  };
  Talk::say("GC_CROSS_SUPREME_REWARDS_PANEL", {{"rewards", {kind(1, 2, 2), kind(0, 1, 1)}}});
  ASSERT_TRUE(isOpen(WINDOW_SUPREME_REWARD));
  ASSERT_TRUE(appears(text("Supreme.first")));
  EXPECT_FALSE(read(text("Supreme.second"))) << "the country's";
  talk->asked();
  const auto claim = [this] {
    press("Supreme.getReward");
    return talk->asked();
  };
  EXPECT_EQ(claim(), "CG_CROSS_SUPREME_REWARDS_GET");
  Talk::say("GC_CROSS_SUPREME_REWARDS_GET", {{"rewardType", 1}, {"state", 1}});
  EXPECT_EQ(claim(), "CG_CROSS_SUPREME_REWARDS_GET") << "the other kind changes nothing here";
  Talk::say("GC_CROSS_SUPREME_REWARDS_GET", {{"rewardType", 0}, {"state", 2}});
  EXPECT_EQ(claim(), "");
}

TEST_F(SupremeTest, SidesAreCheeredForWhileTheyCanBe) {
  using namespace SupremeType;
  tellTree({{"pop", 0}});
  const struct {
    int left, right, cheerAble, isFinal;
    const char *shown, *hidden;
  } cases[] = {{CHEERSSTATE_CAN_CHEERS, CHEERSSTATE_CAN_CHEERS, 1, 0, "zhuweiDesc", "cannotZhuwei"},
               {CHEERSSTATE_HAS_CHEERS, CHEERSSTATE_NONE, 1, 0, "redRised", "btnZhuwei"},
               {CHEERSSTATE_HAS_CHEERS, CHEERSSTATE_NONE, 1, 1, "blueWin", "blueRised"},
               {CHEERSSTATE_NONE, CHEERSSTATE_NONE, 1, 0, "cheers", "btnZhuwei"},
               {CHEERSSTATE_CAN_CHEERS, CHEERSSTATE_NONE, 0, 0, "cannotZhuwei", "zhuweiDesc"},
               {CHEERSSTATE_CAN_CHEERS, CHEERSSTATE_NONE, 0, 1, "cannotZhuwei1", "zhuweiDesc"}};
  const auto shows = [](const std::string& key) {
    return read(text("Supreme." + key)) || read(text("Supreme." + key) + ":");
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.shown);
    tellMatch(ENTER_PANEL_WATCH_CHEER, side(2, c.left), side(3, c.right, c.cheerAble),
              {{"roundBet", c.isFinal}});
    ASSERT_TRUE(isOpen(WINDOW_SUPREME_ZHUWEI));
    settle();
    EXPECT_TRUE(shows(c.shown));
    EXPECT_FALSE(shows(c.hidden));
  }
  talk->asked();
  press("Supreme.btnZhuwei");
  EXPECT_EQ(talk->asked(), "CG_CROSS_SUPREME_CHEERS_PANEL");
  EXPECT_EQ(talk->fields("CG_CROSS_SUPREME_CHEERS_PANEL"), Json({{"id", 1}, {"nodeId", 2}}));
}

TEST_F(SupremeTest, ACheerIsPaidForAndItsMatchShownAnew) {
  tellTree({{"pop", 0}});
  const struct {
    int gold;
    const char* label;
    const char* request;
  } cases[] = {{0, "Supreme.btnZhuwei", "CG_REQUEST_CONSUME"},
               {-5, "Supreme.btnZhuweiDouble", ""},
               {10, "Supreme.btnZhuweiDouble", "CG_REQUEST_CONSUME"}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.gold);
    Talk::say("GC_CROSS_SUPREME_CHEERS_PANEL", {{"id", 7}, {"nodeId", 2}, {"gold", c.gold}});
    ASSERT_TRUE(isOpen(WINDOW_SUPREME_DOUBLEREWARD));
    settle();
    talk->asked();
    press(c.label);
    EXPECT_EQ(talk->asked(), c.request);
    EXPECT_EQ(read(text("Supreme.reachTheToppestMultiple")) != nullptr, c.gold < 0);
    Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  }
  supreme().formationId = 3;
  const auto window = WindowManager::getWindow(WINDOW_SUPREME_DOUBLEREWARD);
  pressAt(window->toStage({window->width() - 20, 20}));
  EXPECT_EQ(talk->asked(), "CG_CROSS_SUPREME_CONTEST_INFO");
  EXPECT_EQ(talk->fields("CG_CROSS_SUPREME_CONTEST_INFO")["id"], 7);
}

TEST_F(SupremeTest, AResultSaysWhoWonAndWhatCheersBrought) {
  using namespace SupremeType;
  tellTree({{"pop", 0}});
  const auto tell = [](int panel, int winner, int cheers) {
    tellMatch(panel, side(2, 0), side(3, cheers), {{"winner", winner}, {"coupon", 120}});
    EXPECT_TRUE(isOpen(WINDOW_SUPREME_RESULT));
    settle();
  };
  const std::string words = StringUtil::substitute(text("Supreme.addCoupon"), 120);
  tell(ENTER_PANEL_SHOW_RESULT, 3, CHEERSSTATE_HAS_CHEERS);
  EXPECT_TRUE(read(words));
  tell(ENTER_PANEL_SHOW_RESULT, 2, CHEERSSTATE_HAS_CHEERS);
  EXPECT_FALSE(read(words)) << "the other side won";
  tell(ENTER_PANEL_SHOW_RESULT, 9, CHEERSSTATE_HAS_CHEERS);
  EXPECT_FALSE(read(words)) << "neither did";
  const auto close = [this] {
    talk->asked();
    const auto window = WindowManager::getWindow(WINDOW_SUPREME_RESULT);
    pressAt(window->toStage({window->width() - 20, 20}));
    EXPECT_FALSE(WindowManager::isOpen(WINDOW_SUPREME_RESULT));
    return talk->asked();
  };
  EXPECT_EQ(close(), "");
  tell(ENTER_PANEL_BATTLE_OVER, 2, 0);
  EXPECT_EQ(close(), "CG_CROSS_SUPREME_PORTAL");
}

TEST_F(SupremeTest, ALineUpWhoseBattleNeverComesLeadsHome) {
  Talk::say("GC_CROSS_SUPREME_FORMATION", {{"id", 8}, {"myself", 1}});
  Talk::say("GC_BATTLE_INFO",
            {{"id", 7}, {"battleType", 13}, {"mapID", 6}, {"extraInfo", R"({"leftTime":20})"}});
  ASSERT_TRUE(isOpen(WINDOW_BATTLE_BEGIN_SUPREME));
  Loop::turn(21s);
  EXPECT_TRUE(talk->asked().ends_with("CG_CROSS_SUPREME_PORTAL"));
  EXPECT_EQ(talk->fields("CG_CROSS_SUPREME_PORTAL")["post"], 8);
  EXPECT_EQ(ScreenManager::currentScreen(), ScreenType::BATTLE_SCREEN);
  Loop::turn(16s);
  EXPECT_TRUE(isHome());
}
