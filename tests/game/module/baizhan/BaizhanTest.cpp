/*
 * Feeds the window 8201 with messages that differ in their waiting time and checks what it asks of
 * the server, both when the wait runs out and when a strike is tapped. The tests count requests by
 * reading talk->asked() twice, as the first reading empties it.
 */
#include "game/common/managers/TimerManager.h"
#include "game/constant/ClockType.h"
#include "support/CityTest.h"

namespace {

using Json = Talk::Json;

struct BaizhanTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    WindowManager::setWindowOpenList({8201});
  }
  static void tell(int wait) {
    const Json target{{"chopType", 2}, {"npcId", 1}, {"iconId", "20045"}, {"totalChopCount", 3}};
    Talk::say("GC_ANGER_CHOP_INTENTION", {{"intentionId", 22},
                                          {"leftTime", 600},
                                          {"totalAnger", 100},
                                          {"challengeLeftTime", wait},
                                          {"chopBriefs", {target}}});
  }
};

}  // namespace

TEST_F(BaizhanTest, TheEndOfTheWaitAsksOnceAndNoWaitAsksNever) {
  tell(0);
  ASSERT_TRUE(until([] { return WindowManager::isOpen(8201); }, 5ms));
  EXPECT_EQ(talk->asked(), "");
  tell(2);
  // The clock's disappearance marks the end of the two seconds; the request must have been sent by
  // then, and just once.
  EXPECT_TRUE(until([] { return !TimerManager::getClock(ClockType::CLOCK_BAIZHAN_CD); }, 100ms));
  EXPECT_EQ(talk->asked(), "CG_INTENTIONB_IN");
  EXPECT_EQ(talk->asked(), "");
  tell(0);
  EXPECT_EQ(talk->asked(), "");
}

TEST_F(BaizhanTest, ARefusedStrikeCanBeTriedAgain) {
  tell(0);
  ASSERT_TRUE(until([] { return read(text("BaiZhan.killBtn")) != nullptr; }, 5ms));
  tapOn(*read(text("BaiZhan.killBtn")));
  EXPECT_EQ(talk->asked(), "CG_CHOP_NPC");
  tapOn(*read(text("BaiZhan.killBtn")));
  EXPECT_EQ(talk->asked(), "") << "until the server has answered";
  // The failure message is what frees the button again; without it the second tap stays without
  // effect.
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  tapOn(*read(text("BaiZhan.killBtn")));
  EXPECT_EQ(talk->asked(), "CG_CHOP_NPC");
}
