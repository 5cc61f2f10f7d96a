/*
 * Drives the window, screen and jump managers with small test views and checks the order of what
 * happens. The views and the fixture's listeners append short marks to one shared string: i for
 * initialize, d with a number for data, o and c with an id for open and close, + and - with an id
 * for the window manager's events. Taking the string empties it, so a comparison covers just the
 * calls since the last take. The managers' state is static and outlives a test, so the fixture
 * registers, closes and resets around each one.
 */
#include <gtest/gtest.h>

#include "framework/logger/Log.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/JumpManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/WebPage.h"
#include "game/component/ChatTextArea.h"
#include "game/component/window/EmbedWebPage.h"
#include "game/component/window/WindowLoader.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Player.h"
#include "platform/control/TabBar.h"
#include "platform/core/Loop.h"
#include "platform/display/Stage.h"
#include "support/City.h"
#include "support/TemporaryFolders.h"

namespace {

std::string told;
std::string take() { return std::exchange(told, {}); }

// Each id makes its own type, and so its own static waits and ready: holding back Equip leaves Pub
// free to open.
template <int Id>
struct View : TextureWindow {
  static inline bool waits = false;
  static inline Call ready;

  void initialize() override { told += "i"; }
  void prepareOpen(const std::any& opening, Call onPrepared) override {
    if (!waits) return TextureWindow::prepareOpen(opening, onPrepared);
    checkInitialize();
    // Nothing in the view calls this back. The opening hangs until a test calls ready() or the
    // manager gives up, which is how late and absent answers are played out.
    ready = onPrepared;
    // Bound while the window is still being prepared, so tests can tell whether the listener goes
    // with an abandoned opening and stays with a successful one.
    whileOpen(ApplicationCMD::ON_SLOW_NETWORK, [] { told += "heard "; });
  }
  void onData() override {
    const auto* number = data<int>();
    if (number) told += "d" + std::to_string(*number);
  }
  void onOpen() override { told += "o" + std::to_string(Id) + " "; }
  void onClose() override { told += "c" + std::to_string(Id) + " "; }
};

using SmallTab = View<1301>;
using Pub = View<1302>;
using Dinner = View<1303>;
using Equip = View<1700>;
using Event3101 = View<3101>;
using Guard = View<7100>;
using Plain = View<7371>;

struct WindowTest : testing::Test {
  Owner owner;

  void SetUp() override {
    StageManager::prepare(960, 640);
    StageManager::startup();
    // Tests expect the i of a first initialization, so no view may survive from an earlier test;
    // forgetting therefore comes before registering.
    WindowManager::forgetWindows();
    Tips::shown();
    WindowManager::registWindow<SmallTab>(1301);
    WindowManager::registWindow<Pub>(1302);
    WindowManager::registWindow<Dinner>(1303);
    WindowManager::registWindow<Equip>(1700);
    WindowManager::registWindow<Event3101>(3101);
    WindowManager::registWindow<Guard>(7100);
    WindowManager::registWindow<Plain>(7371);
    WindowManager::initialize();
    NResponder::add(ApplicationCMD::ON_WINDOW_OPEN, owner.scope(),
                    [](int id) { told += "+" + std::to_string(id) + " "; });
    NResponder::add(ApplicationCMD::ON_WINDOW_CLOSE, owner.scope(),
                    [](int id) { told += "-" + std::to_string(id) + " "; });
  }
  void TearDown() override {
    WindowManager::hideAllWindow();
    // 7100 stays open when the current window is set to NONE or replaced, so it gets a call of its
    // own here.
    WindowManager::hideWindow(7100);
    WindowManager::setWindowOpenList({});
    for (const int id : {1301, 1302, 1303}) WindowManager::setWindowOpen(id, false);
    // Static, so it would hold back 1700 in the next test too; a test may end with it still true.
    Equip::waits = false;
    Stage::game().removeAll();
    TipManager::setView(nullptr);
    take();
  }
  // Gives 1 when the window is the last child of its layer and has at least one sibling below it,
  // else 0; the sibling itself is not examined. A lone window sits at index 0, which equals size()
  // - 1, so the size check is what turns that into 0.
  static std::size_t veilUnder(int id) {  // where the veil lies, counted from that window
    const auto view = WindowManager::getWindow(id);
    const auto& all = LayerManager::getLayer(Layer::Window).children();
    return static_cast<std::size_t>(LayerManager::getLayer(Layer::Window).indexOf(view.get())) ==
                       all.size() - 1 &&
                   all.size() > 1
               ? 1
               : 0;
  }
};

TEST_F(WindowTest, WindowsFollowEachOtherInAFixedOrder) {
  WindowManager::showWindow(1700, 5);
  EXPECT_EQ(take(), "id5+1700 o1700 ");
  EXPECT_EQ(veilUnder(1700), 1u);
  WindowManager::showWindow(1700, 6);  // it only gets the data
  EXPECT_EQ(take(), "d6");
  WindowManager::setCurrentWindow(3101);
  // The new window is initialized while the old one is still up; then the old one closes
  // completely before the new one opens.
  EXPECT_EQ(take(), "i-1700 c1700 +3101 o3101 ");
  EXPECT_FALSE(WindowManager::getWindow(1700)->data<int>() == nullptr);

  WindowManager::showWindow(7371, {},
                            WindowManager::Below::Kept);  // after a window that goes alone
  // 3101 goes although Below::Kept was asked for, whereas 7371 stays under 7100 with the same
  // request.
  EXPECT_EQ(take(), "-3101 c3101 i+7371 o7371 ");
  WindowManager::showWindow(7100, {}, WindowManager::Below::Kept);
  EXPECT_TRUE(WindowManager::isOpen(7371));
  WindowManager::setCurrentWindow(ViewNavigator::NONE);  // that one stays
  EXPECT_TRUE(WindowManager::isOpen(7100));
  WindowManager::setCurrentWindow(4711);
  EXPECT_EQ(WindowManager::currentWindow(), 7100);
  WindowManager::showWindow(3101, {}, WindowManager::Below::Kept);
  WindowManager::setCurrentWindow(1700);  // takes the place of one that stands alone
  EXPECT_FALSE(WindowManager::isOpen(3101));
  EXPECT_TRUE(WindowManager::isOpen(7100));
  EXPECT_EQ(LayerManager::getLayer(Layer::Tip).children().size(), 2u);  // with its veil
}

// Takes a hanging opening through four endings and then opens the same window again. After an
// ending, the late answer must have no effect and the listener bound during preparation must be
// gone.
TEST_F(WindowTest, AnOpeningEndsWhenNothingComesAndStartsAfresh) {
  WindowManager::getWindow(1700)->prepareOpen({}, nullptr);
  take();
  struct {
    const char* what;
    std::function<void()> ends;
  } const cases[] = {
      {"hidden", [] { WindowManager::hideWindow(1700); }},
      {"the server refuses it", [] { NResponder::dispatch(ApplicationCMD::GC_FAILED_MSG, "no"); }},
      {"the link is lost", [] { NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, ""); }},
      {"no answer",
       [] {
         for (int i = 0; i < 16; ++i) Loop::step(1s);
       }},
  };
  for (const auto& c : cases) {
    Equip::waits = true;
    WindowManager::setCurrentWindow(1700);
    EXPECT_TRUE(WindowManager::isActiving(1700)) << c.what;
    // Copied now, since this is the callback of the opening about to be dropped; calling it
    // afterwards plays the answer that comes too late.
    const auto late = Equip::ready;
    c.ends();
    EXPECT_FALSE(WindowManager::isActiving(1700)) << c.what;
    late();
    take();
    NResponder::dispatch(ApplicationCMD::ON_SLOW_NETWORK);
    EXPECT_EQ(take(), "") << c.what;
    EXPECT_FALSE(WindowManager::isOpen(1700)) << c.what;
    EXPECT_TRUE(LayerManager::getLayer(Layer::Top).children().empty()) << c.what;
    Equip::waits = false;
    WindowManager::setCurrentWindow(1700);
    EXPECT_TRUE(WindowManager::isOpen(1700)) << c.what;
    WindowManager::hideWindow(1700);
  }
}

TEST_F(WindowTest, GroupsShowTheTabsThatTheServerOpened) {
  // The tabs come out in the group's own order, not the server's, and ids without a registered
  // view, here 1304 and 9999, are left out.
  WindowManager::setWindowOpenList({1303, 1301, 1304, 9999});
  EXPECT_EQ(WindowManager::openTabs(1300)->entries(), (std::vector{1301, 1303}));
  WindowManager::setWindowOpen(1302, true);
  EXPECT_EQ(WindowManager::openTabs(1300)->entries(), (std::vector{1301, 1302, 1303}));
  WindowManager::setWindowOpen(1301, false);
  WindowManager::setWindowOpenList({1301}, WindowManager::Listing::Added);
  EXPECT_EQ(WindowManager::openTabs(1300)->entries(), (std::vector{1301, 1302, 1303}));

  WindowManager::showWindow(1302, 7);
  EXPECT_TRUE(WindowManager::isOpen(1302));
  EXPECT_FALSE(WindowManager::isOpen(1301));
  EXPECT_NE(take().find("d7"), std::string::npos);
  WindowManager::showWindow(1303, 8);  // the group stays, the page changes
  // 1303 is initialized, 1302 closes, then the data and the opening follow. No + or - appears,
  // because 1300 remains the open window throughout.
  EXPECT_EQ(take(), "ic1302 d8o1303 ");
  WindowManager::setCurrentWindow(1300);
  EXPECT_TRUE(WindowManager::isOpen(1301));
  take();
  // Closing the page on show takes the whole group down and closes its tab as well, while 1700,
  // which isn't open, and the unknown 5 are passed over without a mark.
  WindowManager::closeOpenWindows({1700, 1301, 5});
  EXPECT_EQ(take(), "-1300 c1301 ");
  EXPECT_EQ(WindowManager::openTabs(1300)->entries(), (std::vector{1302, 1303}));
}

TEST_F(WindowTest, AGroupAlwaysShowsAPageWithWhatThatGotLast) {
  WindowManager::showWindow(1302, 7);
  EXPECT_EQ(take(), "") << "no tab is open yet";
  WindowManager::setWindowOpenList({1301, 1302});
  WindowManager::showWindow(1303, 7);  // its tab is closed
  EXPECT_EQ(take(), "+1300 io1301 ");
  const auto tap = [](const char* tab) {
    Loop::step();
    UIModelLocator::getUI(tab)->raise(TRIGGERED);
  };
  // Two values reach 1302 while it is open. After a visit to 1301 the page comes back with the
  // later one, so the expected text has d9 and no d8.
  WindowManager::showWindow(1302, 8);
  WindowManager::showWindow(1302, 9);
  tap("1301");
  take();
  tap("1302");
  EXPECT_EQ(take(), "c1301 d9o1302 ");
  // Closing the tab on show moves the group to one that is left; closing the last tab closes the
  // group. Both have taken effect after the next step of the loop.
  WindowManager::setWindowOpen(1302, false);
  Loop::step();
  EXPECT_TRUE(WindowManager::isOpen(1301));
  WindowManager::setWindowOpen(1301, false);
  Loop::step();
  EXPECT_FALSE(WindowManager::isOpen(1300));
  WindowManager::setWindowOpenList({1302});
  take();
  WindowManager::setCurrentWindow(1302);
  EXPECT_EQ(take(), "+1300 o1302 ") << "what another opening was about is over";
}

TEST_F(WindowTest, AnOpenGroupKeepsItsTabWhileOthersComeAndGo) {
  const auto isMarked = [](const char* tab) {
    const auto button = std::dynamic_pointer_cast<Tab>(UIModelLocator::getUI(tab));
    return button && button->isSelected();
  };
  WindowManager::setWindowOpenList({1301, 1303});
  WindowManager::setCurrentWindow(1303);
  Loop::step();
  EXPECT_TRUE(isMarked("1303"));
  take();
  // 1303 is second, then third behind the new 1302, then second again once 1301 is gone. A mark
  // kept by position would land on 1302 in the first round.
  for (const auto& tabs : {std::vector{1301, 1302, 1303}, {1302, 1303}}) {
    WindowManager::setWindowOpenList(tabs);
    Loop::step();
    EXPECT_TRUE(isMarked("1303"));
    EXPECT_FALSE(isMarked("1302"));
  }
  EXPECT_EQ(take(), "") << "the page was touched";
}

TEST_F(WindowTest, APageThatDoesNotComeCanBeAskedForAgain) {
  const auto tap = [](const char* tab) {
    UIModelLocator::getUI(tab)->raise(TRIGGERED);
    Loop::step();
  };
  // Looks for a container in the group whose first child is a WindowLoader, the sign that a page
  // is awaited. The emptiness check has to come before front(), which is undefined on an empty
  // list.
  const auto turns = [] {
    const auto group = WindowManager::getWindow(WindowType::GROUP_EQUIPMENT);
    return std::ranges::any_of(group->children(), [](const auto& part) {
      const auto* place = dynamic_cast<const Container*>(part.get());
      return place && !place->children().empty() &&
             dynamic_cast<const WindowLoader*>(place->children().front().get());
    });
  };
  WindowManager::setWindowOpenList({1301, 1302});
  WindowManager::setCurrentWindow(1301);
  Loop::step();
  EXPECT_FALSE(turns());
  Pub::waits = true;
  tap("1302");
  EXPECT_TRUE(turns()) << "the player sees that it takes a while";
  for (int i = 0; i < 16; ++i) Loop::step(1s);
  EXPECT_FALSE(turns());
  EXPECT_TRUE(WindowManager::isOpen(1301));
  // Reset here because TearDown clears only Equip's flag, and the second tap needs an answer.
  Pub::waits = false;
  tap("1302");
  EXPECT_TRUE(WindowManager::isOpen(1302));
}

// Hides a window from within onData, which runs before onOpen, so the closing falls in the middle
// of the opening. With closes at 0 it opens normally.
struct Hasty : Window {
  static inline int closes = 0;
  void onData() override {
    if (closes != 0) WindowManager::hideWindow(closes);
  }
  void onOpen() override { told += "open "; }
};

TEST_F(WindowTest, AViewMayCloseItselfOrItsGroupWhileItOpens) {
  WindowManager::registWindow<Hasty>(1304);
  WindowManager::registWindow<Hasty>(3201);
  WindowManager::setWindowOpenList({1304});
  const std::pair<int, int> cases[] = {{3201, 3201}, {1304, 1304}, {1304, 1300}};
  for (const auto& [opened, closed] : cases) {
    Hasty::closes = closed;
    WindowManager::setCurrentWindow(opened);
    Loop::step();
    EXPECT_EQ(take().find("open "), std::string::npos) << closed;
    EXPECT_EQ(WindowManager::currentWindow(), ViewNavigator::NONE) << closed;
    Hasty::closes = 0;
    WindowManager::setCurrentWindow(opened);
    EXPECT_TRUE(WindowManager::isOpen(opened)) << closed;
    WindowManager::hideAllWindow();
    take();
  }
  // TearDown closes the tabs 1301 to 1303 by name but not this one.
  WindowManager::setWindowOpen(1304, false);
}

TEST_F(WindowTest, WhatAWindowListensToWhileItOpensItHearsUntilItCloses) {
  Equip::waits = true;
  WindowManager::setCurrentWindow(1700);
  Equip::ready();
  take();
  NResponder::dispatch(ApplicationCMD::ON_SLOW_NETWORK);
  EXPECT_EQ(take(), "heard ");
  WindowManager::hideWindow(1700);
  take();
  NResponder::dispatch(ApplicationCMD::ON_SLOW_NETWORK);
  EXPECT_EQ(take(), "");
}

TEST_F(WindowTest, WhatIsNoLongerRegisteredStillCloses) {
  const auto open = WindowManager::getWindow(1700);
  WindowManager::setCurrentWindow(1700);
  WindowManager::unRegisterWindow(1700);
  // 1700 stays up through this switch: its closing marks appear only at hide() below, after the
  // take.
  WindowManager::setCurrentWindow(7371);
  take();
  open->hide();
  EXPECT_EQ(take(), "-1700 c1700 ");
  EXPECT_FALSE(WindowManager::isActiving(1700));
}

TEST_F(WindowTest, AnOpenScreenFillsTheWindowWhateverItsSize) {
  struct Backdrop : Screen {
    // Reads the manager's width, so it also proves that the layout was updated before the screen
    // was told.
    void onResize() override { told += std::to_string(StageManager::stageLayoutWidth) + " "; }
  };
  ScreenManager::registScreen<Backdrop>(103);
  ScreenManager::setCurrentScreen(103);
  take();
  Stage::open(1200, 640);
  EXPECT_EQ(take(), "1200 ");
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);
  Stage::open(960, 640);
  EXPECT_EQ(take(), "");
}

struct First : Screen {
  void onOpen() override { told += "first "; }
};
struct Second : Screen {
  static inline Call ready;
  void prepareOpen(const std::any&, Call onPrepared) override {
    checkInitialize();
    ready = onPrepared;
  }
  void onOpen() override { told += "second "; }
};

TEST_F(WindowTest, OfTwoScreensOnTheirWayTheLatestIsShown) {
  ScreenManager::registScreen<First>(101);
  ScreenManager::registScreen<Second>(102);
  NResponder::add(ApplicationCMD::SCREEN_ENTER, owner.scope(),
                  [](int id) { told += "enter" + std::to_string(id) + " "; });
  ScreenManager::setCurrentScreen(101);
  EXPECT_EQ(take(), "enter101 first ");
  ScreenManager::setCurrentScreen(102);
  EXPECT_TRUE(ScreenManager::isOpen(101));
  // Going back to 101 drops 102 while it is on its way, so the ready() that follows must do
  // nothing. 101 isn't opened a second time either: the next take has no new first in it.
  ScreenManager::setCurrentScreen(101);
  Second::ready();
  EXPECT_TRUE(ScreenManager::isOpen(101));
  EXPECT_FALSE(ScreenManager::isOpen(102));
  ScreenManager::setCurrentScreen(102);
  Second::ready();
  EXPECT_EQ(take(), "enter102 second ");
  EXPECT_EQ(ScreenManager::previousScreen(), 101);
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);
  EXPECT_FALSE(ScreenManager::isOpen(102));
}

TEST_F(WindowTest, AScreenShowsTheViewsOfOtherFeaturesWhoeverIsNamedFirst) {
  ScreenManager::registView<View<1>>(105, 1);
  ScreenManager::registScreen<First>(105);
  const auto screen = ScreenManager::getScene(105);
  ScreenManager::registView<View<2>>(105, 2);
  ScreenManager::setCurrentScreen(105);
  take();
  screen->views().showView(1, 5);
  screen->views().showView(2);
  EXPECT_EQ(take(), "id5o1 ic1 o2 ");
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);
}

TEST_F(WindowTest, LinksLeadToTheirPlacesAndBrokenOnesNowhere) {
  constexpr int OPENED_BY_THEIR_FEATURES[] = {ScreenType::BATTLE_SCREEN,
                                              ScreenType::SUPREME_SCREEN};
  for (const int screen : OPENED_BY_THEIR_FEATURES) ScreenManager::registScreen<First>(screen);
  ScreenManager::registScreen<First>(101);
  ScreenManager::setCurrentScreen(101);
  take();
  NResponder::add(ApplicationCMD::GUIDE_TO_CITY, owner.scope(),
                  [](WorldType world, int city, const std::string& words) {
                    told +=
                        (world == WorldType::Home ? "city" : "far") + std::to_string(city) + words;
                  });
  PlayerModelLocator::instance().country = 2;
  // The first part chooses what the link does: 2 opens a window, 6 and 7 lead to a city, in the
  // home world or another. For 6 the middle of three ids is the city, so 101;202;303 gives 202,
  // while a lone 101 is taken as it is; a third part is passed on as words. The other links must
  // leave no mark.
  const std::pair<std::vector<std::string>, const char*> links[] = {
      {{"2", "1700"}, "i+1700 o1700 "},
      {{"2", "999"}, ""},
      {{"6", "101;202;303", "!"}, "city202!"},
      {{"6", "101"}, "city101"},
      {{"7", "9"}, "far9"},
      {{"1", "-1"}, ""},
      {{"1", "999", "5"}, ""},
      {{"1", "5"}, ""},
      {{"1", "10"}, ""},
      {{"9"}, ""},
      {{}, ""}};
  for (const auto& [link, happens] : links) {
    JumpManager::jump(link);
    EXPECT_EQ(take(), happens) << (link.empty() ? "" : link[0]);
  }
  EXPECT_TRUE(ScreenManager::isOpen(101));
  for (const int screen : OPENED_BY_THEIR_FEATURES) ScreenManager::unRegisterScene(screen);
  auto& functions = GameFuncModelLocator::instance();
  // The raid is set only while mission is on: the first round expects 0, the second 12. The
  // exchange puts gotoRaidID back to 0 between rounds.
  for (const int stage : {0, 12}) {
    functions.mission = stage > 0;
    JumpManager::jump({"3", "12"});
    EXPECT_EQ(std::exchange(BattleManager::gotoRaidID, 0), stage);
  }
  functions.mission = false;
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);
  PlayerModelLocator::instance().clear();
}

TEST_F(WindowTest, AMessageCanOpenItsWindowWithAllThatItSays) {
  Talk::say("GC_TEMPORARY_SHOP", {{"leftTime", 5}});  // that window isn't there yet
  WindowManager::showWindow(7371);
  Talk::say("GC_LOCAL_STRVERIFY", {{"time", 60}});
  EXPECT_TRUE(WindowManager::isOpen(7371));
  const auto* asked = WindowManager::getWindow(7100)->data<CommonGCMessage::GC_LOCAL_STRVERIFY>();
  ASSERT_TRUE(asked);
  EXPECT_EQ(asked->time, 60);
}

TEST_F(WindowTest, AThousandOpeningsLeaveNothingBehind) {
  WindowManager::setWindowOpenList({1301, 1302});
  const auto count = [] {
    std::size_t nodes = 0;
    for (const Layer layer : {Layer::Screen, Layer::Window, Layer::Top, Layer::Tip}) {
      nodes += LayerManager::getLayer(layer).children().size();
    }
    return nodes;
  };
  // Cycles through 1700, 1302 and 1301 and closes everything whenever i divides by seven. The last
  // step is 999, which leaves 1700 open (999 % 3 is 0, 999 % 7 is 5), so the two nodes counted are
  // that window and its veil.
  for (int i = 0; i < 1000; ++i) {
    WindowManager::setCurrentWindow(i % 3 == 0 ? 1700 : i % 3 == 1 ? 1302 : 1301);
    if (i % 7 == 0) WindowManager::hideAllWindow();
  }
  EXPECT_EQ(count(), 2u);
  WindowManager::hideAllWindow();
  EXPECT_EQ(count(), 0u);
  EXPECT_EQ(WindowManager::currentWindow(), ViewNavigator::NONE);
}

TEST(WebWindowTest, TheWayOutStaysInSightWhenTheScreenShrinks) {
  const TemporaryFolders folders;
  if (!enterCity()) GTEST_SKIP() << "tools/edition has not run";
  Stage::open(1280, 800);
  const auto window = make<EmbedWebPage>();
  WindowManager::registWindow(WindowType::WINDOW_WEB_PAGE, [window] { return window; });
  WindowManager::showWindow(WindowType::WINDOW_WEB_PAGE, WebPageOpening{"http://a.test/"});
  Stage::open(960, 640);
  EXPECT_EQ(window->bounds(nullptr), (Rect{0, 0, 960, 640}));
  Loop::step(1s);  // no page can be shown here
  EXPECT_TRUE(read("http://a.test/"));
  // The point lies 30 from the right edge and 26 from the top of the smaller stage, which is where
  // the way out has to have moved.
  tapOn(*Stage::hit({930, 26}));
  EXPECT_FALSE(WindowManager::isOpen(WindowType::WINDOW_WEB_PAGE));
  leaveCity();
}

TEST_F(WindowTest, ALinkInTheChatClosesTheLineUpUnlessTheAndroidTextShowsIt) {
  WindowManager::registWindow<View<1800>>(1800);
  // The loop expects 1800 to stay open for the first of these and to close for the second, so
  // their order matters.
  const Ptr<ChatTextArea> chats[] = {make<ChatTextAreaTLF>(Point{300, 100}),
                                     make<ChatTextArea>(Point{300, 100})};
  for (const auto& chat : chats) {
    WindowManager::showWindow(1800);
    ASSERT_TRUE(WindowManager::isOpen(1800));
    chat->raise(LINK, "jump");
    EXPECT_EQ(WindowManager::isOpen(1800), chat == chats[0]);
  }
}

}  // namespace
