#include <gtest/gtest.h>

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "platform/core/Loop.h"
#include "support/SmallWorld.h"

namespace {

using namespace BattleType;

constexpr int ATTACKS = SOLDIER_STATE_AUTO_ATK, DEFENDS = SOLDIER_STATE_AUTO_DEF;

struct HangupTest : testing::Test {
  HangupTest() {
    world.player.specialToken = world.player.goldOfGift = 0;
    world.enter();
  }
  ~HangupTest() override { world.player.goldOfCharge = 0; }

  static void state(int value, int cross = 0) {
    Talk::say("GC_HANGUP_STATE", {{"state", value}, {"cross", cross}});
  }
  static void panel(int seconds, int goal, int kind = 1, int useGold = 1) {
    Talk::say(
        "GC_AUTO_HANGUP_PANEL_INFO",
        {{"leftSec", seconds}, {"hangUptype", kind}, {"useGold", useGold}, {"goalCityId", goal}});
  }

  Talk talk;
  Ptr<Tips> tips = Tips::shown();
  SmallWorld world;
  HangupMediator& hangup = HangupMediator::of(WorldType::Home);
};

TEST_F(HangupTest, EachHeroDoesWhatHisStateNeeds) {
  world.player.goldOfCharge = 10;
  const struct {
    int state;
    const char* request;
  } cases[] = {{ATTACKS, "CG_REQUEST_MOVE CG_START_MOVE"},
               {ATTACKS | SOLDIER_STATE_IDLE, "CG_REQUEST_MOVE CG_START_MOVE"},
               {ATTACKS | SOLDIER_STATE_BATTLE, "CG_SINGLE_BATTLE"},
               {ATTACKS | SOLDIER_STATE_RECRUIT, "CG_CONFIRM_CONSUME"},
               {ATTACKS | SOLDIER_STATE_SLAVE, "CG_SLAVE_ESCAPE"},
               {ATTACKS | SOLDIER_STATE_MOVE, ""},
               {DEFENDS | SOLDIER_STATE_IDLE, ""},
               {SOLDIER_STATE_IDLE, ""}};
  int id = 10;
  for (const auto& c : cases) {
    world.player.setHeros({});
    world.hire(++id, 1, c.state);
    state(1);
    EXPECT_EQ(talk.asked(), "") << "he waits for the panel";
    panel(600, 5);
    EXPECT_EQ(talk.asked(), c.request) << c.state;
    Loop::step(2s);
    EXPECT_EQ(talk.asked(), "") << c.state << ": not with each second";
    state(2);
  }
  EXPECT_EQ(talk.fields("CG_REQUEST_MOVE")["passByCities"], (Talk::Json{1, 4, 5}));
  EXPECT_EQ(talk.fields("CG_CONFIRM_CONSUME")["consumeParameters"], (Talk::Json{14, 1}));

  world.player.setHeros({});
  world.hire(30, 1, ATTACKS | SOLDIER_STATE_RECRUIT);
  state(1);
  panel(600, 5, 1, 0);
  EXPECT_EQ(talk.asked(), "") << "the player has forbidden to spend gold";

  world.player.specialToken = 1;
  world.player.food = 99;
  const auto hungry = world.player.heros.front();
  hungry->hpMax = hungry->in(WorldType::Home).hp + 1000;
  hungry->recruitCostGrain = 100;
  for (int second = 0; second < 20; ++second) Loop::step(1s);
  EXPECT_EQ(talk.asked(), "") << "he would be refused again and again";
  const std::string hunger = localText("Hangup.noFood") + " ";
  EXPECT_EQ(tips->take(), hunger) << "once";
  hangup.startHangup({30});
  panel(600, 5, 1, 0);
  for (int second = 0; second < 20; ++second) Loop::step(1s);
  EXPECT_EQ(tips->take(), hunger) << "and once more when he is sent again";
  talk.asked();
  world.player.food = 100;
  std::string asked;
  for (int second = 0; second < 8 && asked.empty(); ++second) Loop::step(1s), asked = talk.asked();
  EXPECT_EQ(asked, "CG_SPEED_RECRUIT");
}

TEST_F(HangupTest, ItRunsUntilItsTimeIsUpAndOnlyInItsWorld) {
  world.hire(7, 1, ATTACKS);
  state(1, 1);
  EXPECT_FALSE(hangup.isInHangup());
  state(0, 1);
  EXPECT_FALSE(HangupMediator::checkSoldierInHangup(7));
  state(1);
  EXPECT_TRUE(HangupMediator::checkSoldierInHangup(7));
  EXPECT_FALSE(HangupMediator::checkSoldierInHangup(99));
  panel(3, 99);
  EXPECT_EQ(hangup.cityData(), nullptr);
  EXPECT_EQ(talk.asked(), "");
  for (int second = 0; second < 4; ++second) Loop::step(1001ms);
  EXPECT_EQ(talk.asked(), "CG_STOP_AUTO_HANGUP");
  EXPECT_EQ(hangup.state, HangupMediator::Stopped);
  EXPECT_FALSE(TimerManager::getClock(hangup.clockName));
  state(0);
  EXPECT_EQ(hangup.state, HangupMediator::None);
}

TEST_F(HangupTest, AfterANewLoginHeroesGoOnAndNoWindowOpens) {
  world.hire(7, 1, ATTACKS);
  NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
  EXPECT_EQ(talk.asked(), "CG_ENTER_WORLD");
  TimerManager::getClock("hangup_home", TimerManager::Missing::IsMade);  // by the map's icon
  state(1);
  Loop::step(1001ms);
  EXPECT_EQ(talk.asked(), "CG_OPEN_AUTO_HANGUP_PANEL_INFO");
  panel(600, 5);
  EXPECT_EQ(talk.asked(), "CG_REQUEST_MOVE CG_START_MOVE");
  EXPECT_FALSE(WindowManager::isActiving(WindowType::WINDOW_HANGUP));
}

}  // namespace
