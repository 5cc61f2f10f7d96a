/*
 * Checks the elements that lie over the screens: which of them a screen or view shows, how the
 * menus follow the open functions, and how the list of heroes shows states and turns taps into
 * requests. Empty screens take the place of the real ones, so that what is seen and requested
 * comes from the elements themselves. Many changes are animated or timed, and the tests step the
 * loop by hand to get past them. The models are singletons, so battle type, open functions and
 * heroes are put back at the end.
 */
#include <gtest/gtest.h>

#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/component/common/Menu.h"
#include "game/component/window/Dialog.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "support/City.h"
#include "support/EmptyScreens.h"

namespace {

struct Plain : TabWindow {};

struct HudTest : testing::Test {
  void SetUp() override {
    if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
    screens.emplace(std::vector{5, 6, 7, 8, 9, 10, 11});
    // Starts with the main menu folded, whatever the test before has left.
    NResponder::dispatch(ApplicationCMD::UI_MAINMENU_RESET, false);
  }
  void TearDown() override {
    BattleModelLocator::getInstance().battleType = 0;
    GameFuncModelLocator::instance().setOpenlist({});
    leaveCity();
  }
  // Tells only whether the element itself is set visible. It must exist, as the pointer is used
  // unchecked.
  static bool isSeen(int element) { return UIFaceManager::getUIElement(element)->visible(); }
  static void enter(int screen) {
    ScreenManager::setCurrentScreen(screen);
    ASSERT_TRUE(until([=] { return ScreenManager::isOpen(screen); }, 5ms));
  }
  // Stricter than isSeen(): the node must exist, hang on the stage and be visible. Buttons of
  // closed functions may be missing altogether, hence the null check.
  static bool isThere(const std::string& name) {
    const auto node = UIModelLocator::getUI(name);
    return node && node->isOnStage() && node->visible();
  }

  std::optional<EmptyScreens> screens;
};

}  // namespace

// The names of the visible elements are strung together in the order of ELEMENTS and compared as
// one string, so one too many fails as surely as one missing. Screen 5 has the heroes, except in
// the two kinds of battle that hide them as well.
TEST_F(HudTest, EachScreenHasItsOwnElements) {
  using namespace UIFaceType;
  const std::pair<int, const char*> ELEMENTS[] = {
      {HEADER, "header"},      {MAINMENU, "menu"},         {TOP_MENU, "top"},
      {TRDock, "dock"},        {LEFT_BOTTOM_MENU, "left"}, {BUILD_TRAIN_LIST, "buildings"},
      {SOLDIER_LIST, "heroes"}};
  const struct {
    int screen, battle;
    const char* seen;
  } cases[] = {{5, 0, "heroes "},
               {4, 0, "header menu top dock left heroes "},
               {5, BattleType::BATTLE_TYPE_CROSSARENA, ""},
               {5, BattleType::BATTLE_TYPE_SUPREME, ""},
               {6, 0, "header menu heroes "},
               {7, 0, "header menu top heroes "},
               {8, 0, ""},
               {9, 0, "menu heroes "},
               {10, 0, ""},
               {11, 0, "header menu heroes "}};
  for (const auto& c : cases) {
    // Set before the screen is entered, since that is when the elements are chosen.
    BattleModelLocator::getInstance().battleType = c.battle;
    enter(c.screen == 5 ? 8 : 5);  // so that it is entered anew
    enter(c.screen);
    std::string seen;
    for (const auto& [id, name] : ELEMENTS) seen += isSeen(id) ? std::string(name) + " " : "";
    EXPECT_EQ(seen, c.seen) << "on screen " << c.screen;
  }
}

TEST_F(HudTest, EachViewOfTheCityHasItsOwnElements) {
  using namespace UIFaceType;
  // Takes the place of the real palace view and sends on opening the one message the elements
  // need.
  struct Inside : Window {
    void onOpen() override { NResponder::dispatch(ApplicationCMD::MAINCITY_AREA_SWITCH, true); }
  };
  auto& views = ScreenManager::getScene(4)->views();
  views.unRegisterView(ScreenViewType::VIEW_PALACES_CITY);
  views.registView<Inside>(ScreenViewType::VIEW_PALACES_CITY);
  GameFuncModelLocator::instance().setOpenlist({GameFuncType::MAINCITY});
  const auto city = std::static_pointer_cast<Button>(UIModelLocator::getUI("btn_mainCity"));
  // One digit for each id in the order of the list: "00110" is the left menu with the buildings,
  // "00101" the left menu with the heroes. " here" is added while the city button is selected.
  const auto seen = [&] {
    std::string all;
    for (const int id : {TOP_MENU, TRDock, LEFT_BOTTOM_MENU, BUILD_TRAIN_LIST, SOLDIER_LIST})
      all += isSeen(id) ? "1" : "0";
    return all + (city->isSelected() ? " here" : "");
  };
  EXPECT_EQ(seen(), "11101 here");
  views.setCurrentView(ScreenViewType::VIEW_AREA_CITY);
  EXPECT_TRUE(until([&] { return seen() == "00110"; }, 5ms)) << seen();
  views.setCurrentView(ScreenViewType::VIEW_PALACES_CITY);
  EXPECT_EQ(seen(), "00101");
  // The city button leads from a view inside the city back to the city itself.
  tapOn(*city);
  EXPECT_TRUE(until([&] { return seen() == "11101 here"; }, 5ms)) << seen();
}

TEST_F(HudTest, MenusShowWhatIsOpenAndTheMainMenuFoldsByItself) {
  auto& functions = GameFuncModelLocator::instance();
  using namespace GameFuncType;
  functions.setOpenlist({GENERAL, QUEST, OPEN_CROSS_SUPREME, QUICK_CROSS_BATTLE, QUICK_MARKET});
  EXPECT_TRUE(isThere("btn_supreme"));
  EXPECT_FALSE(isThere("btn_cross"));   // it has the same place
  EXPECT_TRUE(isThere("btn_things"));   // a folder with something in it
  EXPECT_FALSE(isThere("btn_orders"));  // and an empty one
  // Closing one of the two functions gives the shared place to the other at once.
  functions.close(OPEN_CROSS_SUPREME);
  EXPECT_TRUE(isThere("btn_cross"));

  const auto toggle = UIModelLocator::getUI("btn_switch");
  EXPECT_FALSE(isThere("btn_general"));
  tapOn(*toggle);
  for (int i = 0; i < 20; ++i) Loop::step();
  EXPECT_TRUE(isThere("btn_general"));
  EXPECT_FALSE(isSeen(UIFaceType::RIGHT_BOTTOM_MENU));
  // 190 steps of 100 ms are 19 seconds, after which the menu must still be open. The 20 steps that
  // follow bring it to 21, by when it must have folded, so the limit lies around 20 seconds.
  for (int i = 0; i < 190; ++i) Loop::step(100ms);
  EXPECT_TRUE(isThere("btn_general"));
  for (int i = 0; i < 20; ++i) Loop::step(100ms);
  EXPECT_FALSE(isThere("btn_general"));
  EXPECT_TRUE(isSeen(UIFaceType::RIGHT_BOTTOM_MENU));

  // The tutorial keeps it open.
  bool stands = false;
  // The callback is called when the menu stands open.
  NResponder::dispatch(
      ApplicationCMD::UI_MAINMENU_SWITCH, 1, [&] { stands = true; }, true);
  // 40 seconds, about twice the time after which it would fold if the player had opened it.
  for (int i = 0; i < 400; ++i) Loop::step(100ms);
  EXPECT_TRUE(stands && isThere("btn_quest"));
  // Set through setProperty() so that the menu hears of the change. In the cross world the quests
  // disappear from it while the generals stay.
  PlayerModelLocator::instance().setProperty(&PlayerModelLocator::inCrossWorld, true);
  EXPECT_FALSE(isThere("btn_quest"));
  EXPECT_TRUE(isThere("btn_general"));
  PlayerModelLocator::instance().setProperty(&PlayerModelLocator::inCrossWorld, false);
  NResponder::dispatch(ApplicationCMD::UI_MAINMENU_RESET, false);
  for (int i = 0; i < 20; ++i) Loop::step();
  EXPECT_FALSE(isThere("btn_general"));

  // Which hears of it even when another screen folds it at once.
  stands = false;
  NResponder::dispatch(
      ApplicationCMD::UI_MAINMENU_SWITCH, 1, [&] { stands = true; }, true);
  // A single step leaves the menu in the middle of unfolding when the reset comes.
  Loop::step();
  NResponder::dispatch(ApplicationCMD::UI_MAINMENU_RESET, false);
  for (int i = 0; i < 20; ++i) Loop::step();
  EXPECT_TRUE(stands);
}

TEST_F(HudTest, AButtonThatWasTouchedShinesAgainWithTheNextNews) {
  // The same news both times: it is its arrival that brings the shine back, not a changed state.
  const auto news = [] {
    Talk::say("GC_CONDITION_CHAR_FUNC_STATES", {{"funcs",
                                                 {{{"funcId", GameFuncType::FIRST_RECHARGE},
                                                   {"state", 1},
                                                   {"extraInfo", R"({"shine":1})"}}}}});
  };
  news();
  const auto button = UIModelLocator::getUI("btn_firstRecharge");
  // The shine belongs to the menu entry around the button, so it is asked of the parent.
  const auto& menu = static_cast<const Menu&>(*button->parent());
  EXPECT_TRUE(menu.showShine());
  tapOn(*button);
  EXPECT_FALSE(menu.showShine());
  news();
  EXPECT_TRUE(menu.showShine());
}

TEST_F(HudTest, ContestsOfSeveralServersLeadToWhatRunsNow) {
  Talk talk;
  auto& world = CrossWorldModelLocator::getInstance();
  auto& quest = CrossCountryModelLocator::getInstance();
  auto& functions = GameFuncModelLocator::instance();
  using namespace GameFuncType;
  // A window of -1 means that none opens. While the cross battle is open but no round is fought,
  // the rank window comes up over the city; otherwise the button leads to screen 9. For the
  // country quest a fight leads to screen 11, and without one the panel is requested.
  const struct {
    int function;
    const char* button;
    bool isOpen, isFought;
    int window, screen;
    const char* asked;
  } cases[] = {
      {QUICK_CROSS_BATTLE, "btn_cross", true, false, WindowType::WINDOW_CROSS_RANK, 4,
       "CG_CROSS_ENTER"},
      {QUICK_CROSS_BATTLE, "btn_cross", true, true, -1, 9, ""},
      {QUICK_CROSS_BATTLE, "btn_cross", false, false, -1, 9, ""},
      {CROSS_COUNTRY_TASK, "btn_crosscountry", false, false, -1, 4, "CG_OPEN_CROSS_QUEST_PANEL"},
      {CROSS_COUNTRY_TASK, "btn_crosscountry", false, true, -1, 11, ""}};
  for (const auto& c : cases) {
    // Brings every round back to the city, since the one before may have ended on another screen.
    enter(4);
    functions.setOpenlist({c.function, WindowType::WINDOW_CROSS_RANK});
    world.activityOpen = c.isOpen;
    world.roundOpen = quest.isInBattle = c.isFought;
    // Drops what entering and opening the functions have requested, so that only the tap counts.
    talk.asked();
    tapOn(*UIModelLocator::getUI(c.button));
    ASSERT_TRUE(until([&] { return ScreenManager::isOpen(c.screen); }, 5ms));
    EXPECT_EQ(WindowManager::isOpen(WindowType::WINDOW_CROSS_RANK), c.window > 0);
    EXPECT_EQ(talk.asked(), c.asked);
    WindowManager::hideAllWindow();
  }
  world.activityOpen = world.roundOpen = quest.isInBattle = false;
}

TEST_F(HudTest, AHeroesRowSaysWhatHeDoesAndWhatCanBeDone) {
  using namespace BattleType;
  Talk talk;
  const auto tips = Tips::shown();
  auto& player = PlayerModelLocator::instance();
  const auto hero = std::make_shared<UserHeroData>();
  hero->heroID = 3;
  hero->heroUUID = Long(77);
  hero->hpMax = 1000;
  player.soldierRecruitSpeed = 100;
  hero->in(WorldType::Home).hp = 400;
  hero->in(WorldType::Home).heroState = SOLDIER_STATE_IDLE;
  player.setHeros({hero});
  GameFuncModelLocator::instance().setOpenlist({GameFuncType::LIST_GENERAL});
  tapOn(*UIModelLocator::getUI("tip_general"));
  for (int i = 0; i < 20; ++i) Loop::step();

  const auto list =
      std::static_pointer_cast<Container>(UIFaceManager::getUIElement(UIFaceType::SOLDIER_LIST));
  const auto isSaid = [&](const std::string& words) { return read(words, *list) != nullptr; };
  const auto text = [](const char* key) {
    return LocaleManager::getString(std::string(key) + ".@text");
  };
  const auto speedUp = UIModelLocator::getUI("btn_generalListCD_0");  // all stand at its place
  ASSERT_TRUE(speedUp);
  // The state says only that he fights. The kind of battle is looked up by his UUID and gives the
  // words for it.
  BattleModelLocator::getInstance().heros(WorldType::Home)[hero->heroUUID.toString()] =
      BATTLE_TYPE_COUNTRY;
  // Without a token, speeding up asks for the price directly. The way with a token is tried at the
  // end.
  player.specialToken = 0;
  const int marches = SOLDIER_STATE_AUTO_ATK, guards = SOLDIER_STATE_AUTO_DEF;
  // States are bits, and when several are set one decides: moving goes before fighting, and being
  // a slave before moving. The auto bits change the words for a battle but not the request. With
  // no bit set the words are those for recruiting, yet there is nothing to request.
  const struct {
    int state;
    const char *words, *request;
  } cases[] = {{SOLDIER_STATE_MOVE | SOLDIER_STATE_BATTLE, "World.soldierMove", "CG_STOP_MOVE"},
               {SOLDIER_STATE_BATTLE, "Battle.battleType3", "CG_ENTER_BATTLEFIELD"},
               {SOLDIER_STATE_BATTLE | marches, "Hangup.attracking", "CG_ENTER_BATTLEFIELD"},
               {SOLDIER_STATE_BATTLE | guards, "Hangup.defancing", "CG_ENTER_BATTLEFIELD"},
               {SOLDIER_STATE_BLOC, "bloc.bloc", "CG_QUIT_BLOC"},
               {SOLDIER_STATE_SLAVE | SOLDIER_STATE_MOVE, "Slave.slaving", "CG_SLAVE_ESCAPE"},
               {SOLDIER_STATE_IDLE, "World.soldierIdle", ""},
               {SOLDIER_STATE_IDLE | guards, "Hangup.autoing", ""},
               {SOLDIER_STATE_RECRUIT, "World.soldierRecruit", "CG_REQUEST_CONSUME"},
               {0, "World.soldierRecruit", ""}};
  auto& hangup = HangupMediator::of(WorldType::Home);
  for (const auto& c : cases) {
    // Through setProperty(), so that the row is told and draws itself anew before it is read.
    hero->in(WorldType::Home).setProperty(&HeroPlace::heroState, c.state);
    EXPECT_TRUE(isSaid(text(c.words))) << c.words;
    tapOn(*speedUp);
    EXPECT_EQ(talk.asked(), c.request) << c.words;
    Talk::say("GC_FAILED_MSG", {{"msg", "no"}});  // or the button would wait for its price

    // One who marches by himself obeys nobody, but can be watched.
    hangup.state = HangupMediator::Running;
    hero->in(WorldType::Home).setProperty(&HeroPlace::heroState, c.state | marches);
    tips->take();
    tapOn(*speedUp);
    // Made a std::string first, as comparing two char pointers would compare addresses and not the
    // text.
    const bool isWatched = c.request == std::string("CG_ENTER_BATTLEFIELD");
    EXPECT_EQ(talk.asked(), isWatched ? c.request : "") << c.words;
    // There is a tip just where a request was held back. CG_STOP_MOVE gives one; entering the
    // battlefield goes through and a row without a request has nothing to refuse, so both stay
    // silent.
    EXPECT_EQ(tips->take().empty(), isWatched || !*c.request) << c.words;
    hangup.state = HangupMediator::None;
  }
  hero->in(WorldType::Home).setProperty(&HeroPlace::heroState, SOLDIER_STATE_RECRUIT);
  // He lacks 1000 - 400 = 600, which at a speed of 100 makes 6 minutes. A unit that is begun
  // counts in full, so 2 are shown.
  EXPECT_TRUE(isSaid("2"));  // units of five minutes until he is whole

  tapOn(*speedUp);
  EXPECT_EQ(talk.asked(), "CG_REQUEST_CONSUME");
  EXPECT_EQ(talk.fields("CG_REQUEST_CONSUME")["consumeParameters"], (Talk::Json{3, 1}));
  Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
  // With a token the tap first asks the server to speed up, and its answer leads to the question
  // of the price.
  player.specialToken = 1;
  tapOn(*speedUp);
  EXPECT_EQ(talk.asked(), "CG_SPEED_RECRUIT");
  Talk::say("GC_SPEED_RECRUIT", {{"heroUUDID", hero->heroUUID.toString()}});  // it costs gold
  EXPECT_EQ(talk.asked(), "CG_REQUEST_CONSUME");
  EXPECT_EQ(talk.fields("CG_REQUEST_CONSUME")["consumeParameters"], Talk::Json::array({3}));
  player.setHeros({});
  tapOn(*UIModelLocator::getUI("tip_general"));  // or the list would cover what comes next
  for (int i = 0; i < 20; ++i) Loop::step();
}

TEST_F(HudTest, TheHeroOfTheMapIsChosenInTheListUntilHeLeaves) {
  auto& player = PlayerModelLocator::instance();
  // A reference, so it shows the current choice each time it is read below.
  const int& chosen = WorldModelLocator::instance().currentSelectedHeroID;
  List<UserHeroData> heros;
  for (const int id : {3, 4, 5}) {
    heros.push_back(std::make_shared<UserHeroData>());
    heros.back()->heroID = id;
    // The levels are 7, 6 and 5 for the heroes 3, 4 and 5, so hero 3 has the highest.
    heros.back()->level = 10 - id;
  }
  player.setHeros({heros[1], heros[2]});
  EXPECT_EQ(chosen, -1) << "no map is open";
  NResponder::dispatch(ApplicationCMD::ENTER_WORLD_MAP);
  player.setHeros(heros);
  EXPECT_EQ(chosen, 3);
  player.setHeros({heros[1], heros[2]});
  // When the chosen hero is gone the choice is cleared and does not pass to one of those left.
  EXPECT_EQ(chosen, -1);
  NResponder::dispatch(ApplicationCMD::EXIT_WORLD_MAP);
  player.setHeros({});
}

TEST_F(HudTest, TheHeroListTurnsWithTheWheelAndADragChoosesNobody) {
  List<UserHeroData> heros;
  for (int id = 1; id <= 9; ++id) {
    heros.push_back(std::make_shared<UserHeroData>());
    heros.back()->heroID = id;
    // The levels fall from 29 to 21, so "Lv. 27" belongs to the third hero and marks his row.
    heros.back()->level = 30 - id;
  }
  PlayerModelLocator::instance().setHeros(heros);
  NResponder::dispatch(ApplicationCMD::ENTER_WORLD_MAP);
  const auto toggle = UIModelLocator::getUI(UINameType::TIP_GENERAL);
  // Raises the event of the button directly, without going through the touches that are tested
  // below.
  toggle->raise(TRIGGERED);
  const auto wait = [] {
    for (int i = 0; i < 30; ++i) Loop::step();
  };
  wait();
  // Looks for the row anew at each call, so it gives the place after the list has turned.
  const auto third = [] { return middleOf(*read("Lv. 27")); };
  const Point before = third();
  Stage::touches().turnWheel(before, {0, 1});
  wait();
  EXPECT_LT(third().y, before.y - 40);

  // The press lands on a row, but a move of 30 before the release makes it a drag, and the choice
  // must stay as it was.
  const int chosen = WorldModelLocator::instance().currentSelectedHeroID;
  const Point row = third();
  Stage::touches().press(row);
  Stage::touches().move({row.x, row.y + 30});
  Stage::touches().release({row.x, row.y + 30});
  EXPECT_EQ(WorldModelLocator::instance().currentSelectedHeroID, chosen);
  toggle->raise(TRIGGERED);
  NResponder::dispatch(ApplicationCMD::EXIT_WORLD_MAP);
  PlayerModelLocator::instance().setHeros({});
}
