#include <gtest/gtest.h>

#include "framework/bus/NResponder.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/battle/Formation.h"
#include "game/module/battle/GroundEffectField.h"
#include "game/module/battle/SkillPicture.h"
#include "support/City.h"
#include "support/EmptyScreens.h"
#include "support/Talk.h"

namespace {

using namespace BattleType;
using namespace ScreenType;

struct BattleRoutesTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    screens.emplace(std::vector{BATTLE_SCREEN, MISSION_SCREEN, WORLD_SCREEN, CROSS_WORLD_SCREEN,
                                CROSS_COUNTRY_SCREEN});
  }
  void TearDown() override {
    TutorialModal::instance().hide();
    CrossCountryModelLocator::getInstance().isInBattle = false;
    GameFuncModelLocator::instance().crossBattle = false;
    BattleManager::needRefresh = true;
    battle.battleType = battle.resultWin = 0;
    battle.isCrossBattle = false;
    leaveCity();
  }
  static void enter(int screen) {
    ScreenManager::setCurrentScreen(screen);
    ASSERT_TRUE(until([=] { return ScreenManager::isOpen(screen); }, 5ms));
  }

  std::optional<EmptyScreens> screens;
  BattleModelLocator& battle = BattleModelLocator::getInstance();
};

TEST_F(BattleRoutesTest, EachBattleLeadsBackToWhereItBelongs) {
  using Way = std::function<void()>;
  const Way cancel = BattleTypeManager::battleBegionCancleClick,
            leave = BattleTypeManager::battleReturn,
            end = [] { BattleTypeManager::battleEndConfirm([] {}); };
  const struct {
    int type, before;
    Way way;
    int screen;
    const char* asked;
  } cases[] = {
      {BATTLE_TYPE_SIMPLE, MISSION_SCREEN, cancel, MISSION_SCREEN, ""},
      {BATTLE_TYPE_SIMPLE, MISSION_SCREEN, leave, GAMEWORLD_SCREEN, ""},
      {BATTLE_TYPE_SIMPLE, MISSION_SCREEN, end, MISSION_SCREEN, ""},
      {BATTLE_TYPE_COUNTRY, GAMEWORLD_SCREEN, leave, WORLD_SCREEN, ""},
      {BATTLE_TYPE_COUNTRY, WORLD_SCREEN, end, WORLD_SCREEN, ""},
      {BATTLE_TYPE_CROSS, GAMEWORLD_SCREEN, end, CROSS_WORLD_SCREEN, ""},
      {BATTLE_TYPE_TOWER, MISSION_SCREEN, end, GAMEWORLD_SCREEN, "CG_TOUGHEN"},
      {BATTLE_TYPE_EXPEDITION, GAMEWORLD_SCREEN, cancel, GAMEWORLD_SCREEN, "CG_EXPEDITION_PERMIT"},
      {BATTLE_TYPE_SUPREME, GAMEWORLD_SCREEN, leave, GAMEWORLD_SCREEN, "CG_CROSS_SUPREME_SCHEDULE"},
      {BATTLE_TYPE_CROSSARENA, GAMEWORLD_SCREEN, end, GAMEWORLD_SCREEN, "CG_CROSS_ARENA"}};
  Talk talk;
  GameFuncModelLocator::instance().crossBattle = true;
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.type << " to " << c.screen);
    enter(c.before);
    enter(BATTLE_SCREEN);
    battle.battleType = c.type;
    talk.asked();
    c.way();
    EXPECT_TRUE(until([&] { return ScreenManager::isOpen(c.screen); }, 5ms));
    EXPECT_EQ(ScreenManager::currentScreen(), c.screen);
    EXPECT_NE(talk.asked().find(c.asked), std::string::npos);
  }
  EXPECT_FALSE(BattleManager::needRefresh) << "the campaign is still as it was";
  enter(BATTLE_SCREEN);
  CrossCountryModelLocator::getInstance().isInBattle = true;
  battle.battleType = BATTLE_TYPE_SINGLE;
  battle.isCrossBattle = true;
  leave();
  EXPECT_EQ(ScreenManager::currentScreen(), CROSS_COUNTRY_SCREEN);
}

TEST_F(BattleRoutesTest, TheCampaignIsAskedForAnewAfterABattleWhateverWasOfferedNext) {
  const auto offer = [] {
    Talk::say("GC_BATTLE_INFO", {{"id", 9}, {"battleType", BATTLE_TYPE_MORE}});
  };
  Talk talk;
  for (const bool isFought : {true, false}) {
    enter(MISSION_SCREEN);
    enter(BATTLE_SCREEN);
    battle.isSeen = isFought;
    offer();
    if (isFought) BattleTypeManager::battleEndConfirm([] {});
    EXPECT_EQ(ScreenManager::currentScreen(), BATTLE_SCREEN);
    EXPECT_EQ(battle.battleType, BATTLE_TYPE_MORE);
    BattleTypeManager::battleBegionCancleClick();
    EXPECT_TRUE(until([] { return ScreenManager::isOpen(MISSION_SCREEN); }, 5ms));
    EXPECT_EQ(BattleManager::needRefresh, isFought);
  }
}

TEST_F(BattleRoutesTest, ALoginLeadsBackIntoABattleThatGoesOn) {
  Talk talk;
  const auto login = [] { Talk::say("GC_ENTER_GAME"); };
  const auto fight = [] {
    Talk::say("GC_ENTER_BATTLEFIELD", {{"battleType", BATTLE_TYPE_COUNTRY}});
  };
  for (const bool isToldFirst : {true, false}) {
    enter(GAMEWORLD_SCREEN);
    EXPECT_FALSE(battle.queue.isOpen());
    if (isToldFirst) fight();
    login();
    if (!isToldFirst) fight();
    EXPECT_TRUE(until([] { return ScreenManager::isOpen(BATTLE_SCREEN); }, 5ms));
    EXPECT_EQ(ScreenManager::currentScreen(), BATTLE_SCREEN);
    EXPECT_TRUE(battle.queue.isOpen());
  }
  enter(GAMEWORLD_SCREEN);
  fight();
  enter(MISSION_SCREEN);
  EXPECT_FALSE(battle.queue.isOpen()) << "nobody replays it later";
}

TEST_F(BattleRoutesTest, OnlyALostStageEndsInADialogue) {
  Talk talk;
  const struct {
    int type, win;
    bool asks;
  } cases[] = {
      {BATTLE_TYPE_SIMPLE, 1, true}, {BATTLE_TYPE_SIMPLE, 0, false}, {BATTLE_TYPE_ARENA, 1, false}};
  for (const auto& c : cases) {
    battle.battleType = c.type;
    battle.resultWin = c.win;
    bool isLost = false;
    BattleTypeManager::battleEndConfirm([&] { isLost = true; });
    EXPECT_EQ(isLost, c.asks);
    EXPECT_EQ(talk.asked().find("CG_REQUEST_BATTLEFAIL_DIALOGUE") != std::string::npos, c.asks);
  }
}

TEST_F(BattleRoutesTest, AHeroCutsInAsLongAsTheServerWaitsForHim) {
  const struct {
    bool isBlocked, isBounced;
    Time lasts;
  } cases[] = {{false, false, 1700ms}, {true, false, 3100ms}, {false, true, 1700ms}};
  const auto picture = make<SkillPicture>();
  for (const auto& c : cases) {
    Scope scope;
    start(scope, picture->playEffect(
                     {.isBlocked = c.isBlocked, .isBounced = c.isBounced, .left = 1, .right = 2}));
    Time shown{};
    for (; picture->visible() && shown < 5s; shown += 25ms) Loop::step(25ms);
    EXPECT_NEAR(std::chrono::duration<double>(shown - c.lasts).count(), 0, 0.15);
  }
}

TEST_F(BattleRoutesTest, EachGroupOfATroopStandsUntilTheTroopFallsAndAGeneralAlone) {
  constexpr int ENGINES = 400000, GENERAL = 100001;
  const auto standing = [](const Formation& troop) {
    std::string groups;
    for (int group = 0; group < Formation::GROUPS; ++group)
      groups += troop.isStanding(group) ? "x" : "-";
    return groups;
  };
  for (const int general : {0, GENERAL}) {
    const auto troop = make<Formation>(true, ENGINES, general);
    troop->load();
    ASSERT_TRUE(until([&] { return troop->isReady(); }, 5ms));
    for (const double part : {1., 0.3, 0.}) {
      troop->setStrength(part);
      EXPECT_EQ(standing(*troop), part == 0 ? "---" : general ? "x-x" : "xxx") << part;
    }
  }
}

TEST_F(BattleRoutesTest, EachKindOfGroundLiesOnceOnASide) {
  const auto field = make<GroundEffectField>();
  for (const int type : {ACTION_PITFALL, ACTION_PITFALL, ACTION_CRITIC})
    field->playEffect(type, true);
  ASSERT_EQ(field->children().size(), 1u);
  const auto pits = std::dynamic_pointer_cast<Container>(field->children()[0]);
  EXPECT_TRUE(until([&] { return pits->children().size() == 3; }, 5ms)) << "its three pictures";
  field->show({ACTION_BAZHENGTU}, true);
  ASSERT_EQ(field->children().size(), 1u);
  EXPECT_NE(field->children()[0], pits);
  field->clearEffect();
  EXPECT_EQ(field->children().size(), 0u);
}

}  // namespace
