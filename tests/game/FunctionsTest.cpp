/*
 * Sends server messages through Talk::say and checks which function flags and window tabs are open
 * afterwards. The fixture registers the tabs of the window groups anew for each test, and tabs()
 * writes the open ones as one line of text to compare. The function model is a single instance
 * that outlives a test, so flags left by one test are still there in the next.
 */
#include <gtest/gtest.h>

#include "game/common/managers/StageManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WindowTable.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "support/Talk.h"

namespace {

using Json = Talk::Json;

struct FunctionsTest : testing::Test {
  // Forgetting comes first, so that registrations made by earlier tests do not mix with these. The
  // factories return null, which is enough here because the tests ask for open tabs and open no
  // window.
  void SetUp() override {
    StageManager::prepare(960, 640);
    WindowManager::forgetWindows();
    for (const WindowGroupData& group : windowGroups()) {
      for (const int tab : group.tabs) WindowManager::registWindow(tab, [] { return nullptr; });
    }
    WindowManager::initialize();
  }
  void TearDown() override { WindowManager::forgetWindows(); }

  // The order is that of the groups and of the open tabs in each, not of the numbers: 1427 comes
  // before 1423 below.
  static std::string tabs() {
    std::string open;
    for (const WindowGroupData& group : windowGroups()) {
      for (const int tab : *WindowManager::openTabs(group.id)) open += textOf(tab) + " ";
    }
    return open;
  }
  GameFuncModelLocator& functions = GameFuncModelLocator::instance();
};

TEST_F(FunctionsTest, AWholeListClosesWhatItDoesNotNameAndALaterOneAdds) {
  // Both flags start out true, so the whole list has something to close: fire goes and
  // officalToken remains.
  functions.officalToken = functions.fire = true;
  Talk::say("GC_OPEN_FUNC_LIST", {{"functions", {1, 2, 1003, 5003, 72, 84}}});
  EXPECT_TRUE(functions.material && functions.general && functions.openWeaponGradeUp);
  EXPECT_TRUE(functions.officalToken);
  EXPECT_FALSE(functions.fire);
  EXPECT_EQ(tabs(), "1003 1423 1603 5003 5004 ");
  // This list only adds: 1427 joins the tabs, and function 2 of the first list stays open.
  Talk::say("GC_OPEN_NEW_FUNC_LIST", {{"functions", {27, 1427}}});
  EXPECT_EQ(tabs(), "1003 1427 1423 1603 5003 5004 ");
  EXPECT_TRUE(functions.isOpen(2) && functions.isOpen(27));
  EXPECT_TRUE(functions.getWindowTabOpen(1003) && functions.getWindowTabOpen(1427));
  // After these two calls 5003, 5004 and 1423 are gone, 1603 stays and 7904 has joined at the end.
  functions.closeclientSystemList(5003);
  functions.openclientSystemList(7904, GameFuncModelLocator::Tab::ShownNow);
  EXPECT_FALSE(functions.getWindowTabOpen(1423));
  EXPECT_EQ(tabs(), "1003 1427 1603 7904 ");
}

TEST_F(FunctionsTest, TheEditionClosesFunctionsAndAddsWaysToPay) {
  auto& service = ServiceModelLocator::getInstance();
  // closeFunctions wins over the list sent below: 2 and 1003 are named there, yet general stays
  // false and no expected text has 1003. The player's level of 30 reaches the 30 of openMyCard but
  // not the 31 of openPelloqRecharge.
  service.globalData = Data(Json{{"closeFunctions", "2,1003"},
                                 {"openMyCard", "30"},
                                 {"openPelloqRecharge", "31"},
                                 {"openCpiTw", 1},
                                 {"openMol", "0"}});
  PlayerModelLocator::instance().level = 30;
  const std::tuple<SystemManager::Platform, int, const char*> cases[] = {
      {SystemManager::Desktop, 1, "2601 2604 "},
      {SystemManager::Desktop, 0, "2604 "},
      {SystemManager::Android, 1, "2601 2606 2604 "},
      {SystemManager::IOS, 1, "2601 "}};
  // The platform and the recharge type are set before the list is sent, since its handling depends
  // on them. On the desktop, type 0 takes 2601 away and leaves 2604.
  for (const auto& [device, recharge, expected] : cases) {
    SystemManager::platform = device;
    service.rechargeType = recharge;
    Talk::say("GC_OPEN_FUNC_LIST", {{"functions", {1, 2, 1003, 2601}}});
    EXPECT_EQ(tabs(), expected);
    EXPECT_EQ(functions.recharge, recharge != 0);
    EXPECT_TRUE(functions.material && !functions.general);
  }
  // These objects are shared by the whole run, so later tests would otherwise inherit the last
  // case.
  SystemManager::platform = SystemManager::Desktop;
  service.rechargeType = 1;
  service.globalData = {};
  PlayerModelLocator::instance().level = 0;
}

TEST_F(FunctionsTest, AButtonsExtrasWaitForIt) {
  // The same function comes twice. The second extraInfo is no JSON object and leaves the count of
  // 3 and the shine of the first in place.
  Talk::say("GC_CONDITION_CHAR_FUNC_STATES",
            {{"funcs",
              {{{"funcId", 60}, {"state", 1}, {"extraInfo", R"({"count":3,"shine":1})"}},
               {{"funcId", 60}, {"state", 1}, {"extraInfo", "no object"}}}}});
  EXPECT_TRUE(functions.gameActivity && functions.hasNewActivity && functions.kakaoInvate);
  // The reference is used again after clear(), which therefore has to reset this state in place.
  const MenuState& menu = functions.menu(&GameFuncModelLocator::gameActivity);
  EXPECT_EQ(menu.count, 3);
  EXPECT_TRUE(menu.shine);
  EXPECT_FALSE(menu.showtip);

  functions.openEmail = true;
  functions.clear();  // another role logs in
  EXPECT_FALSE(functions.gameActivity || functions.hasNewActivity || functions.openEmail);
  EXPECT_FALSE(menu.count || menu.shine);
}

}  // namespace
