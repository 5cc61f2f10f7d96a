/*
 * Builds the bar of places along the bottom and the small menus around it, mostly from constant
 * tables that tie a picture or name to a function flag and an action. In Bottom the flags show or
 * hide the buttons, while the selected mark is set by screen events. The other menus turn their
 * entries into Menu objects with makeMenu() and sort them by slot into groups. LeftBottomMenu
 * announces each new layout, so that a neighbour can move along with it.
 */
#include "game/module/main/BottomMenus.h"

#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Mail.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/component/common/MenuEntries.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Expedition.h"
#include "game/net/protocol/Herostar.h"
#include "platform/display/SlicedPicture.h"

namespace {

using namespace UINameType;
using namespace WindowType;
using Functions = GameFuncModelLocator;

// These are plain functions because the constexpr tables below store their addresses.
void requestTower() { HerostarCGMessage::CG_TOUGHEN(); }
void requestExpedition() { ExpeditionCGMessage::CG_EXPEDITION_PERMIT(); }
// The opening carries no value: MailTabWindow::onOpen() only tests whether it is there.
void openLetters() { WindowManager::showWindow(WINDOW_GM, UnreadOpening{}); }

// The picture name serves twice: "city" makes the button, and "city_up" is the icon that floats to
// it when the function opens.
struct Tab {
  const char *picture, *name;
  Functions::Flag flag;
  int screen, function;
};
// The order matters: a button's index in places_ is also used as its index here, both for the mark
// and for the tap.
constexpr Tab PLACES[] = {
    {"city", BUTTON_MAINCITY, &Functions::city, ScreenType::GAMEWORLD_SCREEN,
     GameFuncType::MAINCITY},
    {"mission", BUTTON_MISSION, &Functions::mission, ScreenType::MISSION_SCREEN,
     GameFuncType::MISSION},
    {"world", BUTTON_WORLD, &Functions::world, ScreenType::WORLD_SCREEN, GameFuncType::WORLD},
};

// The number is the slot in the group, and two entries may share one, as mail and events do.
constexpr MenuEntry AT_LEFT[] = {
    {1, BUTTON_EMAILTIP, &Functions::openEmail, Leads::call(&openLetters)},
    {1, BUTTON_EVENT_ACTIVITY, &Functions::eventTip, Leads::window(WINDOW_EVENTTIP)},
    {2, BUTTON_FIRSTRECHARGE, &Functions::firstRecharge, Leads::window(WINDOW_FIRST_RECHARGE),
     Menu::AfterTap::Stops},
};
// RightBottomMenu switches these slots off by number in the cross world, so a new slot here must
// be added to its setActives() list too.
constexpr MenuEntry ABOVE_SWITCH[] = {
    {1, BUTTON_CARDHREO, &Functions::cardhero, Leads::window(WINDOW_CARD_GET)},
    {2, BUTTON_ARENA, &Functions::arena, Leads::screen(ScreenType::ARENA_SCREEN)},
    {3, BUTTON_TOWER, &Functions::tower, Leads::call(&requestTower)},
};
constexpr MenuEntry EXPEDITION{1, BUTTON_EXPEDITION, &Functions::expedition,
                               Leads::call(&requestExpedition)};

}  // namespace

void Bottom::initialize() {
  middle_ = add(make<TiledPicture>(StyleManager::texture("zm_di_3")));
  left_ = add(image("zm_di_2"), {0, 27});
  right_ = add(image("zm_di_1"));
  float x = 8;
  for (const Tab& place : PLACES) {
    const auto button = add(StyleManager::createButton(place.picture), {x, 31});
    button->setName(place.name);
    button->setToggle(true);
    // The index is the size before push_back(), so the first button gets 0 and matches the first
    // row of PLACES.
    button->on(TRIGGERED, this,
               [this, index = static_cast<int>(places_.size())] { chosen(index); });
    Functions::instance().bind(place.flag, button.get(), &GButton::setVisible);
    // Each button keeps its room even while its flag hides it. With buttons 100 wide they stand at
    // 8, 111 and 214.
    x += button->width() + 3;
    places_.push_back(button);
    // The effect runs later, so it holds its own copy of the picture name, but only a plain
    // pointer to the button, which must live as long as the effect can be called.
    OpenFuncStep::registOpenEffect(
        place.function, [button = button.get(), picture = std::string(place.picture) + "_up"](
                            std::function<void()> onComplete, const std::string& tip) {
          FloatIcon::create(StyleManager::texture(picture))
              ->floatTarget(*button, std::move(onComplete), FloatIcon::Space::Parent, tip);
        });
  }
  // A screen that is not in PLACES clears the marks; -1 is used for just that while the player is
  // inside an area of the city.
  const auto mark = [this](int screen) {
    for (std::size_t i = 0; i < places_.size(); ++i)
      places_[i]->setSelected(PLACES[i].screen == screen);
  };
  NResponder::add(ApplicationCMD::SCREEN_ENTER, this, mark);
  NResponder::add(ApplicationCMD::MAINCITY_AREA_SWITCH, this,
                  [mark](bool isInside) { mark(isInside ? -1 : ScreenType::GAMEWORLD_SCREEN); });
  NResponder::add(ResizeManager::RESIZED, this, &Bottom::layout);
  layout();
}

void Bottom::layout() {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth);
  // The right end is set so that its lower edge meets that of the left one.
  right_->setPosition({width - right_->width(), left_->y() + left_->height() - right_->height()});
  middle_->setPosition({left_->width(), 63});
  // The middle fills the gap: on a stage 1000 wide with ends of 200 and 150 it gets 650. On a
  // stage narrower than both ends the width stays at 0 instead of going negative.
  middle_->setSize(std::max(0.f, right_->x() - left_->width()), left_->y() + left_->height() - 63);
}

// The mark follows the screen, which may not open.
void Bottom::chosen(int place) {
  const auto& button = places_[static_cast<std::size_t>(place)];
  button->setSelected(button->isSelected());
  const int screen = PLACES[place].screen;
  // The other places need only their screen. The city goes on, because its screen may already be
  // current but show an area, and then only the view has to change.
  if (screen != ScreenType::GAMEWORLD_SCREEN) return ScreenManager::setCurrentScreen(screen);
  if (ScreenManager::currentScreen() != screen) ScreenManager::setCurrentScreen(screen);
  // There may be no scene yet, and then there is no view to set.
  if (const auto city = ScreenManager::getScene(screen)) {
    city->views().setCurrentView(ScreenViewType::VIEW_MAIN_CITY);
  }
}

void LeftBottomMenu::initialize() {
  group_ = add(make<MenuGroup>(90.f, MenuGroup::Direction::Vertical));
  for (const MenuEntry& entry : AT_LEFT) {
    const auto menu = makeMenu(entry, {.named = Named::Button});
    if (entry.afterTap == Menu::AfterTap::Stops) menu->setShowShine(true);
    group_->addMenu(entry.slot, menu);
  }
  // The order counts: this menu is placed first, then the event lets the Kakao menu work out its
  // own place from this one's x and visible entries.
  group_->onLayout = [this] {
    ResizeManager::refresh(*this);
    NResponder::dispatch(ApplicationCMD::LEFT_BOTTOM_MENU_LAYOUT);
  };
  Functions::instance().updateProperty(&Functions::openAims);
}

// Counts across the slots what is visible now. The Kakao menu moves aside when this is above 0.
int LeftBottomMenu::getVisibleMenuCount() const {
  int count = 0;
  for (const auto& [slot, menus] : group_->indexMenus()) {
    count += static_cast<int>(std::ranges::count_if(menus, &Menu::visible));
  }
  return count;
}

void RightBottomMenu::initialize() {
  const auto column = add(make<MenuGroup>(-75.f, MenuGroup::Direction::Vertical), {0, -100});
  const auto row = add(make<MenuGroup>(-75.f), {-100, 0});
  for (const MenuEntry& entry : ABOVE_SWITCH) {
    const auto menu = makeMenu(entry, {.named = Named::Button});
    column->addMenu(entry.slot, menu);
    // Only the arena has a second flag, which shows or hides the tip on its button.
    if (entry.flag == &Functions::arena) {
      Functions::instance().bind(&Functions::arenaTip, menu.get(), &Menu::setShowtip);
    }
  }
  row->addMenu(EXPEDITION.slot, makeMenu(EXPEDITION, {.named = Named::Button}));
  setViewPort(Rect{0, 0, 80, 80});
  NResponder::add(ApplicationCMD::UI_MAINMENU_STATE, this,
                  [this](bool isOpen) { setVisible(!isOpen); });
  // Entering the cross world switches off the three slots of the column and the one of the row;
  // leaving brings them back. The plain pointers belong to children of this menu, which also owns
  // the binding.
  PlayerModelLocator::instance().bind(&PlayerModelLocator::inCrossWorld, this,
                                      [column = column.get(), row = row.get()](bool inside) {
                                        column->setActives({1, 2, 3}, !inside);
                                        row->setActives({1}, !inside);
                                      });
}

void RightBottomMenu::setVisible(bool visible) {
  // A call with true can still leave the menu hidden while the chat or the whole interface is
  // closed, so it has to be repeated once those open.
  Container::setVisible(visible && UIFaceManager::chatOpening && UIFaceManager::isOpen());
}

void KakaoBottomMenu::initialize() {
  constexpr float SMALL = 0.9f;
  // The folder has no action of its own; its two entries open beside it. They go straight into the
  // folder, not into a group, and name no flag.
  const auto folder = makeMenu({1, BUTTON_KAKAO}, {.opens = Menu::Opens::Beside});
  folder->addMenu(makeMenu({0, BUTTON_KAKAO_INVITE, nullptr,
                            Leads::call([] { KakaoSdkManager::getInstance().invite(); })},
                           {.scale = SMALL}));
  folder->addMenu(makeMenu({0, BUTTON_KAKAO_REWARD, nullptr,
                            Leads::call([] { KakaoSdkManager::getInstance().ranking(); })},
                           {.scale = SMALL}));
  add(folder);
}
