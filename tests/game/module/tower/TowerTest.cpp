#include "framework/util/StringUtil.h"
#include "game/constant/ApplicationCMD.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct TowerTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    WindowManager::setWindowOpenList({5001});
    ASSERT_TRUE(open(5001));
    EXPECT_EQ(talk->asked(), "CG_TOWER");
  }
  static std::string gate(int number) {
    return StringUtil::substitute(text("Tower.lblPass"), number);
  }
  static void tell(int power, int canSweep) {
    Talk::say("GC_TOWER_BARRIER", {{"floor", 3},
                                   {"barrier", 7},
                                   {"enemy", "<b>"},
                                   {"powerMax", 20},
                                   {"power", power},
                                   {"canSweep", canSweep},
                                   {"sweepBatch", 3},
                                   {"powerCost", 2}});
  }
};

TEST_F(TowerTest, TheStoreyOfTheCurrentGateIsInSight) {
  Talk::say("GC_TOWER", {{"curFloor", 2}, {"curBarrier", 7}, {"barrierState", Json(12, 1)}});
  ASSERT_TRUE(appears(gate(6)));
  EXPECT_TRUE(read(gate(10)));
  const auto stage = [](const Node& node) { return middleOf(node).y; };
  EXPECT_LT(stage(*read(gate(10))), stage(*read(gate(6)))) << "upwards";
  tapOn(*read(gate(9)));
  EXPECT_EQ(talk->asked(), "CG_ALTER_TOWER_BARRIER");
  EXPECT_EQ(talk->fields("CG_ALTER_TOWER_BARRIER")["barrier"], 9);
  Talk::say("GC_TOWER", {{"curFloor", 2}, {"curBarrier", 1}, {"barrierState", Json::array()}});
  for (int frame = 0; frame < 20; ++frame) Loop::step();
  EXPECT_FALSE(read(gate(6)));
}

TEST_F(TowerTest, ABatchAsksFirstWhenThePowerIsTooLittleForAll) {
  const auto tips = Tips::shown();
  const std::string batch = StringUtil::substitute(text("Tower.btnMopUp10"), 3);
  EXPECT_FALSE(read(text("Tower.btnChallenge")));
  tell(1, 1);
  ASSERT_TRUE(appears(batch));
  tapOn(*read(batch));
  EXPECT_EQ(tips->take(), text("Tower.btnMopUp1HandlerError") + " ");
  EXPECT_EQ(talk->asked(), "");
  tell(5, 1);
  tapOn(*read(batch));
  EXPECT_EQ(talk->asked(), "");
  ASSERT_TRUE(tips->question);
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_SWEEP_TOWER_BARRIER");
  EXPECT_EQ(talk->fields("CG_SWEEP_TOWER_BARRIER")["batch"], 1);
  tips->question.reset();
  tell(6, 1);
  tapOn(*read(batch));
  EXPECT_FALSE(tips->question);
  EXPECT_EQ(talk->asked(), "CG_SWEEP_TOWER_BARRIER");
  tell(6, 0);
  EXPECT_TRUE(read(text("Tower.btnChallenge")));
  EXPECT_FALSE(read(batch));
}

// Of the next role, too: it begins with as many as usual.
TEST_F(TowerTest, FloorsAppearWhenTheServerOpensThem) {
  auto& player = PlayerModelLocator::instance();
  const auto listener = make<Container>();
  int heard = 0;
  player.bind(&PlayerModelLocator::currOpenTowerCount, listener.get(),
              [&](int count) { heard = count; });
  Talk::say("GC_PROPERTY_CHANGED_NUMBER",
            {{"roleType", 1}, {"properties", {{{"key", 458}, {"value", 7}}}}});
  EXPECT_EQ(heard, 7);
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_EQ(player.currOpenTowerCount, 6);
}

}  // namespace
