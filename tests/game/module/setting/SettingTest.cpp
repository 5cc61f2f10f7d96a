/*
 * Checks three windows: the settings with their warning about gold, the picture check and the
 * choice of notifications. The tests change a model or play a server message, then answer by a
 * callback or a tap and look at the state or request that results. The alert settings are shared
 * by the process, so the test that changes them ends with the warning switched on.
 */
#include "framework/bus/NResponder.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct SettingTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    // Without talk the base class has not set up a city, and there are no tips to watch.
    if (talk) tips = Tips::shown();
  }
  static bool check(const char* picture, int seconds) {
    Talk::say("GC_LOCAL_STRVERIFY", {{"url", picture}, {"time", seconds}});
    const bool isOpen = until([] { return WindowManager::isOpen(WindowType::WINDOW_SECURITY); });
    settle();
    return isOpen;
  }
  // Hiding a window may take several steps, so this waits until it is no longer active.
  static void close(int window) {
    WindowManager::hideWindow(window);
    until([=] { return !WindowManager::isActiving(window); });
  }

  Ptr<Tips> tips;
};

}  // namespace

TEST_F(SettingTest, WhoeverWantsNoMoreQuestionsAboutGoldIsWarned) {
  auto& alerts = AlertModelLocator::instance();
  // The setting is switched on first, so that switching it off below is a real change. Refusing
  // the question puts it back to true, and only accepting leaves it false.
  alerts.changeState(AlertType::ALERT_CONSUME, true);
  ASSERT_TRUE(open(WindowType::WINDOW_SETTING));  // the main screen has done so once
  alerts.changeState(AlertType::ALERT_CONSUME, false);
  ASSERT_TRUE(tips->question);
  tips->question->refuse.callBack();
  EXPECT_TRUE(alerts.getState(AlertType::ALERT_CONSUME));
  alerts.changeState(AlertType::ALERT_CONSUME, false);
  tips->question->accept.callBack();
  EXPECT_FALSE(alerts.getState(AlertType::ALERT_CONSUME));
  alerts.changeState(AlertType::ALERT_CONSUME, true);
}

TEST_F(SettingTest, OnlyAnAnswerEndsACheck) {
  ASSERT_TRUE(check("no picture", 5));
  EXPECT_TRUE(read("00:05"));
  // Hiding the window is no answer, and the next check must open it again. Zero seconds do not
  // close it either; it goes only after C has been tapped and sent as result 2.
  WindowManager::hideAllWindow();
  ASSERT_TRUE(check("", 0));
  EXPECT_TRUE(read("00:00"));
  talk->asked();
  tapOn(*read("C"));
  settle();
  EXPECT_EQ(talk->asked(), "CG_LOCAL_STRVERIFY_RESULT");
  EXPECT_EQ(talk->fields("CG_LOCAL_STRVERIFY_RESULT")["result"], 2);
  EXPECT_TRUE(until([] { return !WindowManager::isOpen(WindowType::WINDOW_SECURITY); }));
}

TEST_F(SettingTest, NotificationsGoBackAsTheRoleChoseThem) {
  constexpr int NOTICES = WindowType::WINDOW_XG_PUSH_SETTING;
  const auto notice = [](int id, int isOn) {
    return Json{{"pushTypeId", id}, {"isNotice", isOn}, {"noticeName", "kind " + textOf(id)}};
  };
  ASSERT_TRUE(open(NOTICES));
  Talk::say("GC_PLAYER_PUSH_CONFIG", {{"configs", {notice(3, 0), notice(7, 2)}}});
  settle();
  tapOn(*read("kind 3"));
  close(NOTICES);
  // The tap by itself sends nothing; the update goes out when the window closes. Kind 3 has
  // changed from 0 to 1, while the untouched kind 7 goes back with its 2 as it came.
  EXPECT_EQ(talk->asked(), "CG_REQUEST_PUSH_CONFIG CG_PLAYER_PUSH_CONFIG_UPDATE");
  EXPECT_EQ(talk->fields("CG_PLAYER_PUSH_CONFIG_UPDATE")["configs"],
            Json({notice(3, 1), notice(7, 2)}));

  // After the role has ended, the window is opened without an answer. Nothing chosen by the former
  // role may be sent for the next one.
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  ASSERT_TRUE(open(NOTICES));
  close(NOTICES);
  talk->asked();
  EXPECT_TRUE(talk->fields("CG_PLAYER_PUSH_CONFIG_UPDATE")["configs"].empty());
}
