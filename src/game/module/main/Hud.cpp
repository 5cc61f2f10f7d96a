/*
 * Creates the lasting parts of the main interface and decides which of them show. build() goes
 * through the ELEMENTS table in order, hands each part to UIFaceManager, and then ties
 * checkVisibility() to changes of screen, area and connection. checkVisibility() keeps no state of
 * its own: it works out the answer afresh from the current screen, view and battle type, so it can
 * be called at any time once the parts exist. build() is meant to run once, as its listeners are
 * never removed.
 */
#include "game/module/main/Hud.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "game/module/main/BottomMenus.h"
#include "game/module/main/CityTrainList.h"
#include "game/module/main/Header.h"
#include "game/module/main/HudTips.h"
#include "game/module/main/MainMenu.h"
#include "game/module/main/SoldierList.h"
#include "game/module/main/TopMenus.h"

namespace {

using namespace UIFaceType;
using Follows = UIFaceManager::Follows;

// A recipe for one part. make is a function and not an object, so nothing is created before
// build() runs.
struct Element {
  int id;
  Ptr<Node> (*make)();
  Anchor anchor;
  Point offset;
  Follows follows;
};

// Gives the different part types one common signature, so that their makers fit into the same
// table.
template <typename Part>
Ptr<Node> part() {
  return make<Part>();
}

// From the lowest to the highest.
const Element ELEMENTS[] = {
    {HEADER, part<Header>, Anchor::TopLeft, {}, Follows::Nobody},
    {BUILD_TRAIN_LIST, part<CityTrainList>, Anchor::CenterLeft, {0, 50}, Follows::Nobody},
    {SOLDIER_LIST, part<SoldierList>, Anchor::CenterLeft, {0, 20}, Follows::Nobody},
    {TOP_CONTAINER, part<Container>, Anchor::TopLeft, {}, Follows::Others},
    {TRDock, part<RightTopMenu>, Anchor::TopRight, {-12, 45}, Follows::Nobody},
    {BOTTOM, part<Bottom>, Anchor::BottomLeft, {0, 1}, Follows::Others},
    {MAINMENU, part<MainMenu>, Anchor::BottomRight, {}, Follows::Others},
    {CHATTIP, part<ChatTip>, Anchor::TopLeft, {}, Follows::Others},
    {TOP_MENU, part<TopMenu>, Anchor::TopLeft, {310, 40}, Follows::Others},
    {RIGHT_BOTTOM_MENU, part<RightBottomMenu>, Anchor::BottomRight, {-10, 0}, Follows::Others},
    {LEFT_BOTTOM_MENU, part<LeftBottomMenu>, Anchor::BottomLeft, {10, -100}, Follows::Nobody},
    {ANNOUNCE, part<Announce>, Anchor::TopCenter, {0, 120}, Follows::Others},
    {QUESTTIP, part<QuestTip>, Anchor::TopLeft, {0, 90}, Follows::Nobody},
    {ACTIVITY_TIP, part<ActivityTip>, Anchor::TopLeft, {0, 176}, Follows::Nobody},
};

// Beside the other menu, if that shows anything.
void addKakaoMenu() {
  constexpr float WIDTH = 90;
  // The left menu is looked up by its id, so it must have been added before; build() therefore
  // calls this after its loop.
  const auto left =
      std::dynamic_pointer_cast<LeftBottomMenu>(UIFaceManager::getUIElement(LEFT_BOTTOM_MENU));
  const auto menu = make<KakaoBottomMenu>();
  // With the left menu at x 10, this one goes to 100 if that shows an entry and to 10 if not. The
  // menu is held by a plain pointer, since the callback is stored along with the menu and would
  // otherwise keep it alive.
  const auto place = [left, menu = menu.get()] {
    menu->setX(left->x() + (left->getVisibleMenuCount() > 0 ? WIDTH : 0));
  };
  UIFaceManager::addUIElement(KAKAO_BOTTOM_MENU, menu,
                              {.anchor = Anchor::BottomLeft, .offset = {10, -100}, .placed = place},
                              Follows::Nobody);
  // Entries of the left menu can come and go without a resize, so its layout event has to place
  // this menu again.
  NResponder::add(ApplicationCMD::LEFT_BOTTOM_MENU_LAYOUT, menu.get(),
                  [menu = menu.get()] { ResizeManager::refresh(*menu); });
}

bool isAny(int screen, std::initializer_list<int> screens) {
  return std::ranges::count(screens, screen) > 0;
}

// Each world has its summons; the officers' feast belongs to the home world.
void crossWorldChanged(bool inside) {
  auto& battles = BattleModelLocator::getInstance();
  battles.fixOfficalTokenChange();
  battles.fixPersonalTokenChange();
  // The feast is touched only once its function is open, so leaving the cross world doesn't bring
  // it up too early.
  if (GameFuncModelLocator::instance().getWindowTabOpen(WindowType::WINDOW_DINNER)) {
    WindowManager::setWindowOpen(WindowType::WINDOW_DINNER, !inside);
  }
}

template <typename Tip>
void checkTip(int id) {
  // The cast is not checked: the id must be one that ELEMENTS makes with this very type.
  std::static_pointer_cast<Tip>(UIFaceManager::getUIElement(id))->checkAvailAble();
}

}  // namespace

void Hud::build() {
  UIFaceManager::show();
  for (const Element& element : ELEMENTS) {
    const auto node = element.make();
    // The chat tip sets its own position when made. That is passed on as its offset, and the empty
    // one in the table is not used.
    const bool placesItself = element.id == CHATTIP;
    UIFaceManager::addUIElement(
        element.id, node,
        {.anchor = element.anchor, .offset = placesItself ? node->position() : element.offset},
        element.follows);
  }
  // This owner is never destroyed, so the listeners below last as long as the program.
  static Ptr<Owner>& life = *new Ptr<Owner>(make<Owner>());
  NResponder::add(ApplicationCMD::MAINCITY_AREA_SWITCH, life->scope(), &Hud::checkVisibility);
  NResponder::add(ApplicationCMD::SCREEN_ENTER, life->scope(), &Hud::checkVisibility);
  NResponder::add(ApplicationCMD::ON_DISCONNECT, life->scope(), &Hud::checkVisibility);
  PlayerModelLocator::instance().bind(&PlayerModelLocator::inCrossWorld, life.get(),
                                      &crossWorldChanged);
  // Tests only the beginning of the name, so variants such as "kakao_x" get the menu too.
  if (GameConfig::loginSdk.starts_with("kakao")) addKakaoMenu();
  // Sets the first state by hand, after the parts exist, without waiting for an event.
  checkVisibility();
}

void Hud::checkVisibility() {
  const int screen = ScreenManager::currentScreen();
  const auto city = ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN);
  const bool isCity = screen == ScreenType::GAMEWORLD_SCREEN;
  // Outside the city, or before its scene exists, the view is -1, and then neither the main view
  // nor an area is assumed.
  const int view = isCity && city ? city->views().currentView() : -1;
  const bool isMain = view == ScreenViewType::VIEW_MAIN_CITY,
             isArea = view == ScreenViewType::VIEW_AREA_CITY;
  const int battle = BattleModelLocator::getInstance().battleType;
  // The battle type counts only on screen 5, so one left over from an earlier contest changes
  // nothing elsewhere.
  const bool isContest = screen == 5 && (battle == BattleType::BATTLE_TYPE_CROSSARENA ||
                                         battle == BattleType::BATTLE_TYPE_SUPREME);

  // The header and the chat are judged separately: screen 9 has the chat but no header, screen 5
  // has neither.
  UIFaceManager::setVisible(HEADER, !isAny(screen, {2, 3, 5, 8, 9, 10}));
  const bool hasChat = isAny(screen, {4, 6, 7, 9, 11});
  UIFaceManager::setChatAvailable(hasChat);
  hasChat ? UIFaceManager::show() : UIFaceManager::hide();
  UIFaceManager::setVisible(BUILD_TRAIN_LIST, isArea);
  // In an area the building list takes the place of this one. On screen 5 it shows in an ordinary
  // battle but not in a contest.
  UIFaceManager::setVisible(SOLDIER_LIST, !isAny(screen, {2, 3, 8, 10}) && !isArea && !isContest);
  UIFaceManager::setVisible(LEFT_BOTTOM_MENU, isCity);
  // This runs whether or not addKakaoMenu() did, so setVisible() has to cope with an id that was
  // never added.
  UIFaceManager::setVisible(KAKAO_BOTTOM_MENU, isCity);
  // The top menu also shows on the world screen, but not while the city shows an area.
  UIFaceManager::setVisible(TOP_MENU, isMain || screen == ScreenType::WORLD_SCREEN);
  // The two tips are not told whether to show; they are asked to check that themselves after each
  // change.
  checkTip<QuestTip>(QUESTTIP);
  checkTip<ActivityTip>(ACTIVITY_TIP);
  UIFaceManager::setVisible(TRDock, isMain);
}
