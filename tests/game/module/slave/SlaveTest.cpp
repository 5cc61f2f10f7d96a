#include "game/common/managers/TimerManager.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct SlaveTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    SlaveModelLocator::instance();  // listens from now on
    WindowManager::setWindowOpen(WindowType::WINDOW_SLAVE, true);
  }
  void TearDown() override {
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }
  static Json captive(int id, int worked, const char* extra, int escapeTime = 0) {
    return {{"id", id},         {"heroID", id},       {"headIconID", 20001},     {"country", 1},
            {"worked", worked}, {"extraInfo", extra}, {"escapeTime", escapeTime}};
  }
  static double secondsOf(int id) {
    const auto clock = TimerManager::getClock("slaveRun" + textOf(id));
    return clock ? clock->leftTime() / 1000 : -1;
  }
};

}  // namespace

TEST_F(SlaveTest, NewsOfOneCaptiveLeavesTheOthersClocksAlone) {
  Talk::say("GC_SLAVE_LIST", {{"slaveList", {captive(1, 0, "", 300), captive(2, 0, "")}}});
  EXPECT_EQ(secondsOf(1), 300);
  Loop::turn(10s);
  Talk::say("GC_SLAVE_INFO", {{"slave", captive(2, 0, "", 75)}});
  Talk::say("GC_SLAVE_INFO", {{"slave", captive(3, 0, "", 60)}});
  EXPECT_NEAR(secondsOf(1), 290, 1.5);
  EXPECT_EQ(secondsOf(2), 75);
  EXPECT_EQ(SlaveModelLocator::instance().slaveList.size(), 3u);
  Talk::say("GC_SLAVE_REMOVE", {{"slaveId", 2}});
  Talk::say("GC_SLAVE_REMOVE", {{"slaveId", 99}});
  EXPECT_EQ(secondsOf(2), -1);
  EXPECT_EQ(SlaveModelLocator::instance().slaveList.size(), 2u);
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  EXPECT_TRUE(SlaveModelLocator::instance().slaveList.empty());
}

TEST_F(SlaveTest, ACaptiveWorksOnceForNothingAndOnceForGold) {
  Talk::say("GC_SLAVE_LIST", {{"slaveList", {captive(1, 0, "", 75)}}});
  ASSERT_TRUE(open(WindowType::WINDOW_SLAVE));
  ASSERT_TRUE(appears(text("Slave.work")));
  bool isTimeTold = false;  // some of it has passed on a busy machine
  for (int left = 60; left <= 75; ++left) {
    isTimeTold = isTimeTold || read(std::to_string(left) + text("AreaCity.areaCitySce"));
  }
  EXPECT_TRUE(isTimeTold);
  talk->asked();
  DeviceWindow::step();
  tapOn(*read(text("Slave.work")));
  EXPECT_EQ(talk->asked(), "CG_SLAVE_WORK");
  Talk::say("GC_SLAVE_INFO", {{"slave", captive(1, 1, "{\"extra\":false}")}});
  ASSERT_TRUE(appears(text("Slave.squeezed")));
  tapOn(*read(text("Slave.squeezed")));
  EXPECT_EQ(talk->asked(), "CG_REQUEST_CONSUME");
  Talk::say("GC_SLAVE_INFO", {{"slave", captive(1, 1, "{\"extra\":true}")}});
  DeviceWindow::step();
  EXPECT_FALSE(read(text("Slave.squeezed")) || read(text("Slave.work")));
}

TEST_F(SlaveTest, ACampOpensOnceItIsBuiltUnlessThePlayerIsElsewhere) {
  const auto tips = Tips::shown();
  const auto opens = [](Time longest = 500ms) {
    return until([] { return WindowManager::isOpen(WindowType::GROUP_SLAVE); }, 5ms, longest);
  };
  const auto tell = [](int level) {
    Talk::say("GC_SLAVE_CAMP_INFO", {{"campLevel", level}, {"campFormula", 5201}});
  };
  const auto build = [&] {
    tell(0);
    SlaveModelLocator::instance().checkOpenSlaveWindow();
    ASSERT_TRUE(tips->question);
    std::exchange(tips->question, {})->accept.callBack();
    EXPECT_EQ(talk->asked(), "CG_BUILD_SLAVE_CAMP");
  };
  Talk::say("GC_BAG_UPDATE", {{"bagId", 1},
                              {"capacity", 10},
                              {"items", {{{"bagId", 1}, {"templateId", 5201}, {"count", 2}}}}});
  build();
  SlaveModelLocator::instance().checkOpenSlaveWindow();
  EXPECT_FALSE(tips->question) << "it is being built";
  tell(0);
  EXPECT_FALSE(opens());
  tell(1);
  EXPECT_TRUE(opens(PATIENCE));
  WindowManager::hideAllWindow();
  tell(1);
  EXPECT_FALSE(opens()) << "told once more";

  build();
  ASSERT_TRUE(open(WindowType::WINDOW_SETTING));
  tell(1);
  EXPECT_FALSE(opens()) << "he looks at something else";
  WindowManager::hideAllWindow();

  build();
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  tell(1);
  EXPECT_FALSE(opens()) << "it was refused";
  build();
  Loop::step(20s);
  tell(1);
  EXPECT_FALSE(opens()) << "he has given up";
}
