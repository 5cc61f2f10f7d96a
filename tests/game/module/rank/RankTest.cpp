/*
 * Checks when the two ranking windows ask the server for news and which answers they heed. Each
 * test opens its window with askFor(), which waits for the request to go out, and then plays the
 * answer that lets the window open.
 */
#include "game/common/managers/TimerManager.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct RankTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    for (const int window : {WindowType::WINDOW_KILL, WindowType::WINDOW_PLAYER_KILLING}) {
      WindowManager::setWindowOpen(window, true);
    }
  }
  void askFor(int window, const std::string& request) {
    WindowManager::setCurrentWindow(window);
    std::string asked;
    // Requests are collected over all rounds, because each read of asked() empties it and the one
    // looked for may come after others.
    ASSERT_TRUE(until([&] { return (asked += talk->asked()).find(request) != asked.npos; }, 5ms));
  }
  static bool opens(int window) {
    return until([=] { return WindowManager::isOpen(window); }, 5ms);
  }
};

}  // namespace

TEST_F(RankTest, TheKillBoardAsksAnewOnlyWhenItsRoundHasEnded) {
  askFor(WindowType::WINDOW_KILL, "CG_REQUEST_KILL_RANK");
  Talk::say("GC_KILL_RANK", {{"leftReceiveBonusTime", 30}});
  ASSERT_TRUE(opens(WindowType::WINDOW_KILL));
  EXPECT_TRUE(read(text("kill.currentRank") + "200+"));
  talk->asked();
  // The answer left 30 seconds: after 20 the board must be quiet, and after 31 it has to ask once
  // more.
  Loop::turn(20s);
  EXPECT_EQ(talk->asked(), "");
  Loop::turn(11s);
  EXPECT_EQ(talk->asked(), "CG_REQUEST_KILL_RANK");
  Talk::say("GC_KILL_RANK", {{"leftReceiveBonusTime", 0}});
  Loop::turn(5s);
  EXPECT_EQ(talk->asked(), "") << "they would ask and answer without end";
}

TEST_F(RankTest, EachBoardOfWinsHearsOnlyItsOwnNews) {
  PlayerModelLocator::instance().level = 30;
  // Meets the conditions exactly, 50 wins of 50 and level 30 of 30, so the bonus can be claimed.
  const Json own{{"rankType", 1},        {"successCount", 50},     {"bonusNeedCount", 50},
                 {"bonusNeedLevel", 30}, {"rankBonusReceived", 1}, {"bonusValue", 70}};
  askFor(WindowType::WINDOW_PLAYER_KILLING, "CG_REQUEST_COMMON_RANK");
  // News for rankType 0 must not open the board that waits for rankType 1.
  Talk::say("GC_COMMON_RANK", {{"rankType", 0}});
  EXPECT_FALSE(WindowManager::isOpen(WindowType::WINDOW_PLAYER_KILLING));
  Talk::say("GC_COMMON_RANK", own);
  ASSERT_TRUE(opens(WindowType::WINDOW_PLAYER_KILLING));
  EXPECT_TRUE(read(text("playerKilling.noIncreaseNum")));
  Talk::say("GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS",
            {{"rankType", 0}, {"extraInfo", "{\"hasReceivedBonus\":true}"}});
  EXPECT_TRUE(read(text("playerKilling.receive")));
  Talk::say("GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS", {{"rankType", 1}, {"receivedAllBonus", 1}});
  EXPECT_FALSE(read(text("playerKilling.receive")));
  EXPECT_TRUE(read(text("playerKilling.hasGotAllReward")));
  // The player model is shared, so the level is put back for later tests.
  PlayerModelLocator::instance().level = 1;
}
