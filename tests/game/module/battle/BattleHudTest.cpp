/*
 * Enters battles through server messages and checks what the controls over the battlefield show,
 * send and tell the player. A test enters a field, starts the heroes' countdowns with count, lets
 * time go by with pass, and then looks at the widgets found in the stage tree or at the requests
 * in talk. The battle and player models are shared singletons, so SetUp gives the player one hero
 * and TearDown takes him away and ends the role.
 */
#include "game/common/battle/BattleTactic.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "game/module/battle/hud/BattleCommands.h"
#include "game/module/battle/hud/BattleControl.h"
#include "game/module/battle/hud/BattleSoliderLayer.h"
#include "platform/display/Stage.h"
#include "platform/text/Markup.h"
#include "support/CityTest.h"

namespace {

using namespace BattleType;
using Json = Talk::Json;

struct BattleHudTest : CityTest {
  void SetUp() override {
    CityTest::SetUp();
    if (IsSkipped()) return;
    tips = Tips::shown();
    const auto own = std::make_shared<UserHeroData>();
    own->heroID = 1;
    // The same id as the first hero of heros(1, n), which makes that attacker the player's own.
    own->heroUUID = Long(0, 1);
    player.setHeros({own});
    player.level = 40;
  }
  void TearDown() override {
    player.setHeros({});
    NResponder::dispatch(ApplicationCMD::ROLE_END);
    CityTest::TearDown();
  }

  static Json heros(int first, int count) {
    Json all = Json::array();
    // The ids run from first to first + count - 1, and the names carry them: heros(1, 17) ends
    // with player17.
    for (int id = first; id < first + count; ++id) {
      all.push_back({{"heroUUID", id},
                     {"hp", 100},
                     {"hpMax", 100},
                     {"name", "player" + std::to_string(id)},
                     {"heroName", "hero" + std::to_string(id)}});
    }
    return all;
  }
  template <typename Kind>
  static Ptr<Kind> find(Container& inside = Stage::root()) {
    // Depth first: a child is tried before its own children, and the first match wins. Null means
    // that nothing below has the type, so callers that go on to use the result rely on the battle
    // screen being open.
    for (const auto& child : inside.children()) {
      if (const auto found = std::dynamic_pointer_cast<Kind>(child)) return found;
      const auto container = std::dynamic_pointer_cast<Container>(child);
      if (const auto found = container ? find<Kind>(*container) : nullptr) return found;
    }
    return nullptr;
  }
  static void enter(int attackers = 1, int type = BATTLE_TYPE_COUNTRY) {
    Talk::say("GC_ENTER_BATTLEFIELD", {{"battleType", type},
                                       {"awaitAttackHeros", heros(1, attackers)},
                                       {"awaitDefenseHeros", heros(100, 1)}});
    ASSERT_TRUE(until([] { return ScreenManager::isOpen(ScreenType::BATTLE_SCREEN); }, 5ms));
  }
  static void count(int hero, int milliseconds) {
    Talk::say("GC_START_TIMER", {{"heroUUID", hero}, {"startTimer", milliseconds}});
  }
  static void pass(Time time) {
    // Time moves in steps of 100 ms and is rounded up, so 250 ms would take three steps.
    for (; time > 0ms; time -= 100ms) Loop::step(100ms);
  }

  BattleModelLocator& battle = BattleModelLocator::getInstance();
  PlayerModelLocator& player = PlayerModelLocator::instance();
  Ptr<Tips> tips;
};

TEST_F(BattleHudTest, ATacticIsChosenWhileThereIsTime) {
  enter();
  const auto control = find<BattleControl>();
  // Too little time is left for a choice, so the chooser stays hidden; the 5000 ms below are
  // enough.
  count(1, 900);
  EXPECT_FALSE(control->visible());
  count(1, 5000);
  EXPECT_TRUE(control->visible());
  pass(1s);
  EXPECT_TRUE(read(text("Battle.chooseBattleType") + "4 " + text("AreaCity.areaCitySce")));
  talk->asked();
  // With the second before, 5.5 of the 5 seconds have gone by: the chooser closes and sends
  // nothing of its own.
  pass(4500ms);
  EXPECT_FALSE(control->visible());
  EXPECT_EQ(talk->asked(), "") << "the server chooses";

  const auto troop = std::make_shared<HeroSoldierData>();
  troop->heroUUID = Long(0, 1);
  troop->actionType = 2;
  troop->attackId = 3;
  battle.attackers.skillSoldier = troop;
  tips->take();
  // The same event comes twice, yet the tips hold the text a single time.
  for (int i = 0; i < 2; ++i) NResponder::dispatch(ApplicationCMD::BATTLE_RESET_CONTROL_SHOW);
  EXPECT_EQ(tips->take(), text("Battle.autoDefance") + " ") << "told once";
}

TEST_F(BattleHudTest, ABonusIsCalledWhatTheServerSaysToTheLetter) {
  enter();
  // Both sides get a troop, since the news of a field waits until attackers and defenders have
  // joined.
  for (const auto& [location, hero] : {std::pair{0, 1}, {1, 100}}) {
    const Json troop{{"heroUUID", hero}, {"soldierHp", 100}, {"soldierMaxHp", 100}};
    Talk::say("GC_ON_BATTLE", {{"location", location}, {"joinSoldiers", Json::array({troop})}});
  }
  tips->take();
  // The name looks like markup on purpose. After readMarkup has taken the real tags away, this one
  // must still be there as plain text.
  const Json bonus{
      {"bonusType", 3}, {"bonusValue", 5}, {"extraInfo", R"({"name":"<font size='999'>"})"}};
  Talk::say("GC_BATTLE_ROUND_REWARD", {{"bonuses", Json::array({bonus})}});
  pass(1s);
  EXPECT_EQ(readMarkup(tips->take()).text, "<font size='999'>+5 ");
}

TEST_F(BattleHudTest, TheGameChoosesForWhoeverWantsThat) {
  // Two switches are set: the function itself and the player's wish to use it.
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::autoBattle, true);
  battle.setProperty(&BattleState::isAutoBattle, true);
  enter();
  const auto control = find<BattleControl>();
  battle.attackers.hero(Long(0, 1))->skill = 1;
  battle.isInAttrackSide = 1;
  battle.defenders.skillSoldier = std::make_shared<HeroSoldierData>();
  battle.defenders.skillSoldier->attackId = 2;
  // The enemy's count outlasts the player's, so the chooser has a reason to stay after the choice
  // is made.
  count(100, 8000);
  count(1, 5000);
  talk->asked();
  pass(600ms);
  EXPECT_EQ(talk->asked(), "CG_CHOOSE_BATTLE");
  // A ready skill goes first and is sent as 4. Further down skill is 0, and the enemy's attack 2
  // is answered with 1.
  EXPECT_EQ(talk->fields("CG_CHOOSE_BATTLE")["attackId"], 4);
  EXPECT_TRUE(control->visible()) << "the enemy's time still runs";
  pass(3s);
  EXPECT_EQ(talk->asked(), "") << "once";
  battle.attackers.hero(Long(0, 1))->skill = 0;
  count(1, 5000);
  pass(600ms);
  EXPECT_EQ(talk->asked(), "CG_CHOOSE_BATTLE");
  EXPECT_EQ(talk->fields("CG_CHOOSE_BATTLE")["attackId"], 1);
  EXPECT_FALSE(control->visible());
}

TEST_F(BattleHudTest, OnAutoOnlyAnAdvisorIsWaitedFor) {
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::autoBattle, true);
  battle.setProperty(&BattleState::isAutoBattle, true);
  enter();
  const auto tell = [](Json steps) {
    Talk::say("GC_DIALOGUE_CONTENT", {{"steps", std::move(steps)}});
  };
  // A dialogue with something to say holds the automatic choice back: two seconds pass without a
  // request.
  tell({{{"contents", {"To arms!"}}}});
  count(1, 9000);
  talk->asked();
  pass(2s);
  EXPECT_EQ(talk->asked(), "");
  // Empty steps end the dialogue. The retreat window opened next must not hold the choice back in
  // its turn.
  tell(Json::array());
  WindowManager::showWindow(WindowType::WINDOW_RETREAT_BATTLE);
  pass(600ms);
  // Other requests may stand in the same record, so this one is merely searched for.
  EXPECT_NE(talk->asked().find("CG_CHOOSE_BATTLE"), std::string::npos);
}

TEST_F(BattleHudTest, AHintWaitsUntilTheWarHostHasRiddenBy) {
  player.level = 5;
  enter(1, BATTLE_TYPE_CROSS);
  battle.attackers.hero(Long(0, 1))->skill = 1;
  // Nine seconds cover the whole test, so the chooser is still there to be pointed at when the
  // rider has gone.
  count(1, 9000);
  pass(600ms);
  const auto isHinted = [control = find<BattleControl>()] {
    return TutorialModal::instance().isPointingInto(*control);
  };
  EXPECT_TRUE(isHinted());
  Talk::say("GC_CROSS_EXPEDITION_SUCCESS", {{"isSucc", 1}});
  const auto isRiding = [] { return WindowManager::isOpen(WindowType::WINDOW_FAR_ARMY_START); };
  ASSERT_TRUE(until(isRiding, 5ms));
  pass(600ms);
  EXPECT_FALSE(isHinted());
  // Nobody closes the window here; it goes by itself within this time, and the hint comes back
  // without a new message.
  pass(2s);
  EXPECT_FALSE(isRiding());
  EXPECT_TRUE(isHinted());
}

TEST_F(BattleHudTest, WhatCameBeforeTheChooserHasLessTimeLeft) {
  enter();
  const auto control = find<BattleControl>();
  // The count arrives while the chooser isn't ready, and three seconds go by before it is. Of the
  // 5 seconds 2 are left, so the chooser is gone after 2.5 more; a count begun afresh would still
  // have half of its time.
  battle.battleControlInited = false;
  count(1, 5000);
  battle.battleControlInited = true;
  pass(3s);
  control->initSkillFlags();
  EXPECT_TRUE(control->visible());
  pass(2500ms);
  EXPECT_FALSE(control->visible());
}

TEST_F(BattleHudTest, TheToggleShowsAndSaysWhatThePlayerWants) {
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::autoBattle, true);
  enter();
  const auto commands = find<BattleCommands>();
  const auto toggle = std::dynamic_pointer_cast<Button>(commands->find("btn_autoBattle"));
  ASSERT_TRUE(toggle);
  // The change is made in the model, not by a tap, and the button has to follow it.
  battle.setProperty(&BattleState::isAutoBattle, true);
  EXPECT_TRUE(toggle->isSelected());
  tapOn(*toggle);
  EXPECT_FALSE(battle.isAutoBattle);
  talk->asked();
  // The request carries the state after the tap, 0 for off.
  EXPECT_EQ(talk->fields("CG_BATTLE_AUTO")["isAuto"], 0);
}

TEST_F(BattleHudTest, HelpIsOffUntilItsWaitIsOver) {
  enter(1, BATTLE_TYPE_MORE);
  const auto commands = find<BattleCommands>();
  const auto help = read(text("Battle.btnHelp"), *commands);
  ASSERT_TRUE(help);
  // The label is found by its text and its parent is the button; the cast throws if that ever
  // changes.
  const auto& button = dynamic_cast<const Button&>(*help->parent());
  // No waiting time has been told yet, and help is already off: the button starts out disabled.
  EXPECT_FALSE(button.isEnabled());
  Talk::say("GC_REIN_FORCE_CD", {{"cd", 3}});
  EXPECT_TRUE(read("00:03", *commands));
  EXPECT_FALSE(button.isEnabled());
  // A tenth of a second after the three have passed, the button must already be on.
  pass(3100ms);
  EXPECT_TRUE(button.isEnabled()) << "not a second later";
}

TEST_F(BattleHudTest, WhoeverStandsOnTheFieldIsNotSentToTauntAndThePlayerReadsWhy) {
  constexpr int ON_FIELD = 3, CITY = 5;
  List<UserHeroData> own;
  for (int id = 1; id <= ON_FIELD + 1; ++id) {
    own.push_back(std::make_shared<UserHeroData>());
    own.back()->heroID = id;
    own.back()->heroUUID = Long(0, static_cast<std::uint32_t>(id));
    own.back()->in(WorldType::Home).hp = 100;
    own.back()->in(WorldType::Home).cityID = CITY;
    battle.heros(WorldType::Home)[std::to_string(id)] = BATTLE_TYPE_COUNTRY;
  }
  Json line = heros(1, ON_FIELD + 1), troops = Json::array();
  // The server calls all four heroes waiting, though the first three get troops on the field
  // below. The command must go by the troops, not by this state alone.
  for (Json& hero : line) hero["heroState"] = BATTLE_STATE_WAIT;
  for (int id = 1; id <= ON_FIELD; ++id) troops.push_back({{"heroUUID", id}, {"soldierHp", 100}});
  // The player owns just the three on the field at first, so there is nobody to send; with the
  // fourth the same button sends hero 4.
  player.setHeros({own.begin(), own.begin() + ON_FIELD});
  // The short entry opens the screen; the message after it replaces the field with the full line.
  enter();
  Talk::say("GC_ENTER_BATTLEFIELD", {{"battleType", BATTLE_TYPE_COUNTRY},
                                     {"awaitAttackHeros", line},
                                     {"awaitDefenseHeros", heros(100, 1)}});
  Talk::say("GC_ON_BATTLE", {{"location", 0}, {"joinSoldiers", troops}});
  settle();
  talk->asked();
  tips->take();
  press("Battle.btnLure");
  EXPECT_EQ(tips->take(), text("Battle.tipNoWaitHero") + " ");
  EXPECT_EQ(talk->asked(), "");
  player.setHeros(own);
  press("Battle.btnLure");
  EXPECT_EQ(talk->asked(), "CG_SINGLE_BATTLE");
  EXPECT_EQ(talk->fields("CG_SINGLE_BATTLE")["heroUUID"], std::to_string(ON_FIELD + 1));
}

TEST_F(BattleHudTest, AQueueIsReadPageByPage) {
  enter();
  const auto list = find<BattleQueueList>();
  const struct {
    int heros, asked, shown;
  } cases[] = {{17, 2, 2}, {17, 9, 2}, {16, 2, 1}, {8, 1, 0}, {0, 3, 0}, {17, -1, 0}};
  // A page holds eight heroes. 17 fill the pages 0 to 2, 16 end at page 1, and 8 or none leave
  // page 0. A number beyond either end is drawn to the nearest page, so 9 becomes 2 and -1 becomes
  // 0.
  for (const auto& c : cases) {
    enter(c.heros);
    list->setPageIndex(c.asked);
    EXPECT_EQ(list->pageIndex(), c.shown) << c.heros;
  }
  // The last case left 17 heroes, so page 2 shows player17 alone.
  list->setPageIndex(2);
  list->toggle().setSelected(true);
  list->open();
  pass(300ms);
  EXPECT_TRUE(read("player17", *list));
  EXPECT_FALSE(read("player16", *list));
  // Without the 17th hero page 2 no longer exists. Setting the current index again moves the list
  // back to page 1, where player16 is.
  battle.attackers.awaitHeros.pop_back();
  list->setPageIndex(list->pageIndex());
  EXPECT_TRUE(read("player16", *list)) << "never an empty page";
}

}  // namespace
