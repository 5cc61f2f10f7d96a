#include "game/constant/WindowType.h"
#include "support/CityTest.h"

struct DrillTest : CityTest {};

TEST_F(DrillTest, TheWordsThatAskForADrillMasterLeadToTheChoice) {
  WindowManager::setWindowOpenList({WindowType::WINDOW_YANWU});
  ASSERT_TRUE(open(WindowType::WINDOW_YANWU));
  Talk::say("GC_YAN_WU_PANEL", {{"openTeacher", 1}});
  settle();
  press("YanWuWindow.lblSelectHero");
  EXPECT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_YANWU_SELECT_HERO); }));
}
