// The battle's screen plays whatever the server tells.
#include <random>

#include "framework/util/StringUtil.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/WindowType.h"
#include "platform/device/Device.h"
#include "platform/display/Gpu.h"
#include "server/rules/Battle.h"
#include "server/rules/Field.h"
#include "support/CityTest.h"
#include "support/Rounds.h"
#include "support/ServerPlayer.h"

namespace {

struct BattlePlaybackTest : CityTest {
  void TearDown() override {
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }
  static void pass(Time time) {
    for (; time > 0ms; time -= 25ms) DeviceWindow::step(25ms, DeviceWindow::Frame::Hidden);
  }
  // Some of it is said twice, and some late.
  void tell() {
    for (const auto& [message, fields] : std::exchange(server.heard, {})) {
      const int id = Talk::book().message(message)->id;
      if (id < MessageType::GC_JOIN_WAITQUEUE || id > MessageType::GC_BATTLE_HERO_AMEND) continue;
      const bool isRepeated = message == "GC_BATTLE_FINISH_REWARD" && pick(4) == 0;
      for (int said = 0; said <= isRepeated; ++said) Talk::say(message, fields);
      isOver = isOver || message == "GC_BATTLE_FINISH_REWARD";
      if (pick(6) == 0) pass(25ms * pick(60));
    }
  }
  void start(int type, int seed) {
    Json heroes = Json::array();
    for (Json& hero : server.visitor.role()["heroes"]) {
      hero.update({{"hp", hero["hpMax"]}, {"heroState", BattleType::SOLDIER_STATE_IDLE}});
      if (hero.value("isWaiting", 0) == 0) heroes.push_back(hero["heroUUID"]);
    }
    server.visitor.setNumbers({{ROLEBASE_FOOD, 9000}, {ROLEBASE_SILVER, 20000}});
    isOver = false;
    ASSERT_EQ(fight(server.visitor, {{"type", type}, {"seed", seed}, {"level", 1 + seed % 9}}), "");
    tell();
    if (server.visitor.role()["battles"]["offer"].is_null()) return;
    server.ask(
        "CG_START_BATTLE",
        {{"id", battle.battleID}, {"battleType", battle.battleType}, {"joinBattleHeros", heroes}});
    tell();
  }
  static bool isSeen() {
    return until([] { return ScreenManager::isOpen(ScreenType::BATTLE_SCREEN); }, 5ms);
  }
  static void leave() {
    WindowManager::hideAllWindow();
    ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
    ASSERT_TRUE(until([] { return ScreenManager::isOpen(ScreenType::GAMEWORLD_SCREEN); }, 5ms));
  }
  int pick(int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); }

  std::mt19937 random{11};
  ServerPlayer server;
  BattleModelLocator& battle = BattleModelLocator::getInstance();
  bool isOver = false;
};

TEST_F(BattlePlaybackTest, WhoIsDraggedPastTwoOthersFightsAfterThem) {
  Talk::say("GC_HERO_LIST", {{"heros", server.visitor.role()["heroes"]}});
  ASSERT_EQ(fight(server.visitor, {{"type", BattleType::BATTLE_TYPE_MORE}, {"seed", 1}}), "");
  tell();
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_BATTLE_BEGIN_RAID); }));
  pass(2s);
  talk->asked();
  const auto fightNow = [this] {
    pressAt({840, 250});
    EXPECT_EQ(talk->asked(), "CG_START_BATTLE");
    return talk->fields("CG_START_BATTLE")["joinBattleHeros"];
  };
  auto expected = fightNow();
  ASSERT_GE(expected.size(), 3u);
  std::rotate(expected.begin(), expected.begin() + 1, expected.begin() + 3);
  pass(16s);  // nobody has answered

  auto& touches = Stage::touches();
  touches.press({700, 200});
  for (const float x : {560.f, 410.f}) {
    touches.move({x, 200});
    settle();
  }
  touches.release({410, 200});
  settle();
  EXPECT_EQ(fightNow(), expected);
}

TEST_F(BattlePlaybackTest, WhoeverServesElsewhereIsCalledBackFromTheLineUp) {
  using namespace BattleType;
  const auto tips = Tips::shown();
  Json& heroes = server.visitor.role()["heroes"];
  const auto setAll = [&](int state) {
    server.heard.clear();
    for (Json& hero : heroes) server.visitor.setHero(hero, {{"heroState", state}});
    for (const auto& [message, fields] : std::exchange(server.heard, {}))
      Talk::say(message, fields);
  };
  Talk::say("GC_HERO_LIST", {{"heros", heroes}});
  Talk::say("GC_HANGUP_STATE", {{"state", 1}, {"cross", 0}});
  setAll(SOLDIER_STATE_IDLE | SOLDIER_STATE_AUTO_ATK);
  ASSERT_EQ(fight(server.visitor, {{"type", BATTLE_TYPE_MORE}, {"seed", 1}}), "");
  tell();
  ASSERT_TRUE(until([] { return WindowManager::isOpen(WindowType::WINDOW_BATTLE_BEGIN_RAID); }));
  pass(2s);
  talk->asked();
  pressAt({840, 250});
  ASSERT_TRUE(tips->question);
  const auto count = PlayerModelLocator::instance().heros.size();
  EXPECT_NE(tips->question->text.find(
                StringUtil::substitute(text("Battle.boundDuty"), static_cast<int>(count))),
            std::string::npos);
  tips->question->accept.callBack();
  EXPECT_EQ(talk->asked(), "CG_STOP_AUTO_HANGUP");
  setAll(SOLDIER_STATE_IDLE);
  pressAt({840, 250});
  EXPECT_EQ(talk->asked(), "CG_START_BATTLE");
}

TEST_F(BattlePlaybackTest, TheEnemysPlanIsSeenBeforeThePlayerChooses) {
  start(BattleType::BATTLE_TYPE_MORE, 7);
  ASSERT_TRUE(until([&] {
    pass(100ms);
    return battle.defenders.front() != nullptr;
  }));
  const auto& plan = *battle.defenders.front();
  ASSERT_NE(plan.actionType, 0) << "this seed's enemy has one";
  EXPECT_EQ(battle.defenders.skillSoldier, battle.defenders.front());
}

TEST_F(BattlePlaybackTest, ALineUpIsShownAlthoughSomethingLedAwayFromTheLastBattle) {
  start(BattleType::BATTLE_TYPE_MORE, 7);
  ASSERT_TRUE(isSeen());
  leave();
  ASSERT_EQ(fight(server.visitor, {{"type", BattleType::BATTLE_TYPE_MORE}, {"seed", 1}}), "");
  tell();
  const auto isOffered = [] { return WindowManager::isOpen(WindowType::WINDOW_BATTLE_BEGIN_RAID); };
  EXPECT_TRUE(until(isOffered, 5ms));
}

// Seen to its end or left half way, the battle gives way to what was offered meanwhile.
TEST_F(BattlePlaybackTest, ALineUpWaitsForTheEndOfTheBattleThatIsSeen) {
  const auto isOffered = [] {
    return WindowManager::isActiving(WindowType::WINDOW_CROSSARENA_BEGIN);
  };
  for (const int seconds : {3600, 1}) {
    SCOPED_TRACE(seconds);
    start(BattleType::BATTLE_TYPE_MORE, 7);
    ASSERT_TRUE(isSeen());
    Talk::say("GC_CROSS_ARENA_FORMATION", {{"formation", Json::array()}});
    Talk::say("GC_BATTLE_INFO",
              {{"id", 99},
               {"battleType", BattleType::BATTLE_TYPE_CROSSARENA},
               {"extraInfo", Json{{"priorOpp", 1}, {"leftTime", seconds}}.dump()}});
    pass(5s);
    EXPECT_FALSE(isOffered());
    EXPECT_TRUE(battle.queue.isOpen());
    EXPECT_EQ(battle.battleType, BattleType::BATTLE_TYPE_MORE) << "its commands go on";
    if (seconds > 1) {
      for (int turn = 0; turn < 500 && !isOver; ++turn) {
        pass(1s);
        server.pass(10s);
        tell();
      }
      ASSERT_TRUE(until([] {
        pass(100ms);
        return WindowManager::isOpen(WindowType::WINDOW_BATTLE_END);
      }));
      EXPECT_FALSE(isOffered());
      press("common.confirm");
    } else {
      NResponder::dispatch(ApplicationCMD::BATTLE_RETURN);
    }
    EXPECT_TRUE(
        until([] { return WindowManager::isOpen(WindowType::WINDOW_CROSSARENA_BEGIN); }, 5ms));
    EXPECT_EQ(ScreenManager::currentScreen(), ScreenType::BATTLE_SCREEN);
    EXPECT_LT(battle.leftTime, std::max(seconds, 2));
    talk->asked();
    pass(6s);
    EXPECT_EQ(isOffered(), seconds > 1)
        << "the contest has begun, and the server tells how it stands";
    EXPECT_EQ(talk->asked().find("CG_CROSS_ARENA") != std::string::npos, seconds == 1);
    leave();
  }
}

TEST_F(BattlePlaybackTest, WhatTroopsLostInTheBackgroundIsSeenAsTheNextRoundBegins) {
  start(BattleType::BATTLE_TYPE_MORE, 7);
  pass(3s);
  const auto own = battle.attackers.front();
  const auto enemies = battle.defenders.soldiers;
  ASSERT_TRUE(own && enemies.size() > 1);
  const auto record = [](const Long& hero, int lost, int left) {
    return Json{{"heroId", hero.toString()}, {"actionType", 2}, {"hp", lost}, {"curHp", left}};
  };
  const int first = enemies[0]->soldierHp, second = enemies[1]->soldierHp;
  const auto strike = [&](int round) {
    const Json blow{{"attackHero", Json::array({record(own->heroUUID, 0, 0)})},
                    {"defenseHeros",
                     {record(enemies[0]->heroUUID, 300, first - 300 * round),
                      record(enemies[1]->heroUUID, 150, second - 150 * round)}}};
    Talk::say("GC_BATTLE_RESULT", {{"battleResults", Json::array({blow})}});
  };
  strike(1);
  pass(9s);
  Device::setActive(false);
  for (int round = 2; round <= 5; ++round) strike(round);
  Scope life;
  bool begins = false;
  NResponder::add(ApplicationCMD::BATTLE_RESET_CONTROL_SHOW, life, [&] { begins = true; });
  Device::setActive(true);
  ASSERT_TRUE(until([&] {
    pass(25ms);
    return begins;
  }));
  for (const auto& enemy : {enemies[0], enemies[1]})
    EXPECT_TRUE(read(std::to_string(enemy->soldierHp / 3)));
}

TEST_F(BattlePlaybackTest, ASkillCostsAsMuchAsItHits) {
  constexpr int SKILL_EFFECTS = 100;
  const Json& parade = server.realm.script.table("parade");
  Time struck{}, hurt{};
  int lost = 0, expected = 0;
  Scope life;
  SoundManager::getInstance().played().add(life, [&](const std::string& name) {
    if (struck == 0ms && name == SoundType::SOUND_SKILLSTART) struck = Loop::stageClock().now();
  });
  NResponder::add(ApplicationCMD::BATTLE_RESET_FLOOD, life, [&](const Long&, int hp) {
    if (struck > 0ms && hurt == 0ms) hurt = Loop::stageClock().now();
    lost += hp;
  });
  for (const bool areEffectsOn : {true, false}) {
    AlertModelLocator::instance().changeState(SKILL_EFFECTS, areEffectsOn);
    struck = hurt = {};
    expected = std::exchange(lost, 0);
    ASSERT_EQ(fight(server.visitor, parade["battle"]), "");
    Field(server.visitor, *shownBattle(server.visitor)).parade(parade["rounds"]);
    tell();
    ASSERT_TRUE(until([&] {
      pass(1s);
      server.pass(10s);
      tell();
      return WindowManager::isOpen(WindowType::WINDOW_BATTLE_END);
    }));
    EXPECT_EQ(hurt - struck, areEffectsOn ? 700ms : 0ms);
    leave();
  }
  EXPECT_GT(lost, 0);
  EXPECT_EQ(lost, expected);
  AlertModelLocator::instance().changeState(SKILL_EFFECTS, true);
}

// Pictures come late, since the game's time runs far ahead of the disk's.
TEST_F(BattlePlaybackTest, NoBattleStandsStillHoweverSlowlyItsPicturesCome) {
  constexpr int TYPES[] = {BattleType::BATTLE_TYPE_SIMPLE, BattleType::BATTLE_TYPE_MORE,
                           BattleType::BATTLE_TYPE_COUNTRY, BattleType::BATTLE_TYPE_TOWER};
  for (int played = 0; played < 8; ++played) {
    SCOPED_TRACE(testing::Message() << "battle " << played);
    start(TYPES[played % 4], played);
    const bool isLinkLost = pick(8) == 0;
    for (int turn = 0; turn < 500 && !isOver && !(isLinkLost && turn > 3); ++turn) {
      pass(25ms * pick(200));
      if (const auto front = battle.attackers.front()) {
        server.ask("CG_CHOOSE_BATTLE", {{"heroUUID", front->heroUUID.toString()},
                                        {"actionType", 1 + turn % 2},
                                        {"attackId", 1 + turn % 3}});
      }
      server.pass(10s);
      tell();
    }
    if (isLinkLost) NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
    const auto isPlayed = [&] {
      pass(1s);
      return !battle.battlePlaying();
    };
    ASSERT_TRUE(until(isPlayed)) << "rounds are left that nobody sees";
    if (isOver) {
      const auto isResultShown = [] {
        pass(100ms);
        return WindowManager::isOpen(WindowType::WINDOW_BATTLE_END);
      };
      ASSERT_TRUE(until(isResultShown)) << "nothing leads out of the battle";
    }
    leave();
    if (isLinkLost) continue;  // that field is cleared with the role
    EXPECT_TRUE(battle.attackers.soldiers.empty() && battle.defenders.soldiers.empty());
  }
}

TEST_F(BattlePlaybackTest, TenBattlesLeaveNoMorePicturesBehindThanOne) {
  std::size_t afterFirst = 0;
  for (int played = 1; played <= std::max(3, rounds(10)); ++played) {
    start(BattleType::BATTLE_TYPE_SIMPLE, 3);
    for (int turn = 0; turn < 500 && !isOver; ++turn) {
      pass(1s);
      server.pass(10s);
      tell();
    }
    ASSERT_TRUE(isOver);
    leave();
    pass(60s);  // what nobody shows any more is given back
    if (played == 1) afterFirst = Gpu::memory();
  }
  EXPECT_LE(Gpu::memory(), afterFirst);
}

}  // namespace
