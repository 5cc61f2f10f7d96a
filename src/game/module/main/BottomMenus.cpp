#include "game/module/main/BottomMenus.h"

#include <span>

#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "game/module/main/MenuEntries.h"
#include "game/net/protocol/Expedition.h"
#include "game/net/protocol/Herostar.h"
#include "platform/core/Loop.h"
#include "platform/display/Mask.h"
#include "platform/display/SlicedPicture.h"
#include "platform/motion/Tween.h"

namespace {

using Functions = GameFuncModelLocator;
constexpr auto SHINES_ON = Menu::AfterTap::ShinesOn;
constexpr Rect BOX{0, 0, 730, 420};
constexpr Point SWITCH{641, 328};
constexpr float ROW_Y = 338, GAP = 10;
constexpr Time FOLDS_AFTER = 20s;

void openSlaves() { SlaveModelLocator::instance().checkOpenSlaveWindow(); }
void requestTower() { HerostarCGMessage::CG_TOUGHEN(); }
void requestExpedition() { ExpeditionCGMessage::CG_EXPEDITION_PERMIT(); }

constexpr MenuEntry ROW[] = {
    {0, "btn_material", &Functions::material, Leads::Window, 1000, nullptr, SHINES_ON, "menu1"},
    {1, "btn_general", &Functions::general, Leads::Window, 1100, nullptr, SHINES_ON, "menu2"},
    {2, "btn_country", &Functions::country, Leads::Window, 1200, nullptr, SHINES_ON, "menu3"},
    {3, "btn_equip", &Functions::equip, Leads::Window, 1300, nullptr, SHINES_ON, "menu4"},
    {4, "btn_tech", &Functions::tech, Leads::Window, 1400, nullptr, SHINES_ON, "menu5"},
    {5, "btn_rank", &Functions::rank, Leads::Window, 2410, nullptr, SHINES_ON, "menu6"},
    {6, "btn_weapons", &Functions::weapons, Leads::Window, 1600, nullptr, SHINES_ON, "menu7"},
    {7, "btn_slave", &Functions::slave, Leads::Call, 0, &openSlaves, SHINES_ON, "menu8"},
};
constexpr MenuEntry COLUMN[] = {
    {0, "btn_strategy", &Functions::strategy, Leads::Window, 3601, nullptr, SHINES_ON, "upmenu1"},
    {1, "btn_quest", &Functions::quest, Leads::Window, 2300, nullptr, SHINES_ON, "upmenu2"},
    {2, "btn_setting", &Functions::setting, Leads::Window, 2701, nullptr, SHINES_ON, "upmenu3"},
};

// How a new function shows itself: its icon flies to the entry, or to the place, of this name.
struct Opening {
  int function;
  const char *name, *picture;
};
constexpr Opening IN_MENU[] = {
    {GameFuncType::MATERIAL, "btn_material", "menu1"},
    {GameFuncType::GENERAL, "btn_general", "menu2"},
    {GameFuncType::COUNTRY, "btn_country", "menu3"},
    {GameFuncType::EQUIP, "btn_equip", "menu4"},
    {GameFuncType::TECH, "btn_tech", "menu5"},
    {GameFuncType::RANK, "btn_rank", "menu6"},
    {GameFuncType::WEAPONS, "btn_weapons", "menu7"},
    {GameFuncType::STRATEGY, "btn_strategy", "upmenu1"},
    {GameFuncType::QUEST, "btn_quest", "upmenu2"},
    {GameFuncType::SETTING, "btn_setting", "upmenu3"},
};

struct Tab {
  const char *picture, *name;
  Functions::Flag flag;
  int screen, function;
};
constexpr Tab PLACES[] = {
    {"city", "btn_mainCity", &Functions::city, ScreenType::GAMEWORLD_SCREEN,
     GameFuncType::MAINCITY},
    {"mission", "btn_mission", &Functions::mission, ScreenType::MISSION_SCREEN,
     GameFuncType::MISSION},
    {"world", "btn_world", &Functions::world, ScreenType::WORLD_SCREEN, GameFuncType::WORLD},
};

constexpr MenuEntry AT_LEFT[] = {
    {1, "btn_email", &Functions::openEmail, Leads::Window, 2501},
    {1, "btn_eventTip", &Functions::eventTip, Leads::Window, 3101},
    {2, "btn_firstRecharge", &Functions::firstRecharge, Leads::Window, 3801, nullptr,
     Menu::AfterTap::Stops},
};
constexpr MenuEntry ABOVE_SWITCH[] = {
    {1, "btn_cardhero", &Functions::cardhero, Leads::Window, 5103},
    {2, "btn_arena", &Functions::arena, Leads::Screen, ScreenType::ARENA_SCREEN},
    {3, "btn_tower", &Functions::tower, Leads::Call, 0, &requestTower},
};
constexpr MenuEntry EXPEDITION{1, "btn_expedition",  &Functions::expedition, Leads::Call,
                               0, &requestExpedition};

}  // namespace

void MainMenu::initialize() {
  switch_ = add(StyleManager::createButton("zm_gnz"), SWITCH);
  switch_->setName("btn_switch");
  switch_->setToggle(true);
  switch_->setSelected(true);  // folded
  switch_->on(TRIGGERED, this, [this] { switchTo(!open_); });
  row_ = make<MenuGroup>(75.f);
  row_->setName("menuGroup1");
  makeGroup(row_, ROW);
  column_ = make<MenuGroup>(75.f, MenuGroup::Direction::Vertical);
  column_->setName("menuGroup2");
  makeGroup(column_, COLUMN);
  const float width = switch_->width(), height = switch_->height();
  setMask(joined({{0, SWITCH.y, BOX.width - width / 2, height},
                  {SWITCH.x, 0, BOX.width - SWITCH.x - 5, BOX.height - height / 2}},
                 {{{SWITCH.x + width / 2, SWITCH.y + height / 2}, width / 2}}));
  setViewPort(BOX);

  using namespace ApplicationCMD;
  NResponder::add(UI_MAINMENU_RESET, this, [this](bool later) {
    if (later) return foldLater();
    if (open_) switchTo(false);
  });
  NResponder::add(UI_MAINMENU_SWITCH, this,
                  [this](int state, const std::function<void()>& onComplete, bool tutorial) {
                    switchTo(state < 0 ? !open_ : state != 0, onComplete,
                             tutorial ? Fold::Never : Fold::Later);
                  });
  NResponder::add(ON_DISCONNECT, this, [this] {
    row_->resetState();
    column_->resetState();
  });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::inCrossWorld, this,
                                      &MainMenu::crossWorldChanged);
  for (const Opening& opening : IN_MENU) {
    OpenFuncStep::registOpenEffect(
        opening.function,
        [this, opening](std::function<void()> onComplete, const std::string& tip) {
          showFunction(opening.name, opening.picture, std::move(onComplete), tip);
        });
  }
}

void MainMenu::makeGroup(const Ptr<MenuGroup>& group, std::span<const MenuEntry> entries) {
  for (const MenuEntry& entry : entries) {
    const auto menu = makeMenu(entry);
    menu->displayButton()->on(TRIGGERED, this, [this] {
      stays_ = false;
      foldLater();
    });
    group->addMenu(entry.slot, menu);
  }
  group->onLayout = [this] {
    if (open_ && !isTweening(*row_)) stand();
  };
}

void MainMenu::stand() {
  row_->setPosition({open_ ? SWITCH.x - row_->width() - GAP : SWITCH.x, ROW_Y});
  column_->setPosition({SWITCH.x, open_ ? SWITCH.y - column_->height() - GAP : SWITCH.y});
}

void MainMenu::switchTo(bool open, std::function<void()> onComplete, Fold fold) {
  stays_ = fold == Fold::Never;
  UIFaceManager::chatOpening = !open;
  if (!row_->parent()) stand();
  insertUnder(row_, *switch_);
  insertUnder(column_, *switch_);
  open_ = open;
  folding_.end();
  const TweenOptions still{.ease = Ease::backInOut};
  tween(*column_, {.y = open ? SWITCH.y - column_->height() - GAP : SWITCH.y}, 400ms, still);
  tween(*row_, {.x = open ? SWITCH.x - row_->width() - GAP : SWITCH.x}, 400ms,
        {.ease = Ease::backInOut, .done = [this, onComplete = std::move(onComplete)] {
           if (open_) {
             foldLater();
           } else {
             row_->removeFromParent();
             column_->removeFromParent();
           }
           if (onComplete) onComplete();
         }});
  NResponder::dispatch(ApplicationCMD::UI_MAINMENU_STATE, open);
  switch_->setSelected(!open);
}

void MainMenu::foldLater() {
  folding_.end();
  if (!open_ || stays_) return;
  Loop::clock().after(folding_, FOLDS_AFTER, [this] { switchTo(false); });
}

void MainMenu::showFunction(const std::string& name, const std::string& picture,
                            std::function<void()> onComplete, const std::string& tip) {
  const auto entry = std::dynamic_pointer_cast<Menu>(UIModelLocator::getUI(name));
  if (!entry) return onComplete();
  entry->setOpen(true);
  TutorialModal::instance().lockStage();
  switchTo(
      true,
      [=] {
        FloatIcon::create(StyleManager::texture(picture + "_up"))
            ->floatTarget(*entry, onComplete, FloatIcon::Space::Top, tip);
      },
      Fold::Never);
}

// The world between servers has neither country nor quests.
void MainMenu::crossWorldChanged(bool inside) {
  row_->setActives({2, 3, 4, 5, 6, 7}, !inside);
  column_->setActives({1}, !inside);
}

void Bottom::initialize() {
  middle_ = add(make<TiledPicture>(StyleManager::texture("zm_di_3")));
  left_ = add(image("zm_di_2"), {0, 27});
  right_ = add(image("zm_di_1"));
  float x = 8;
  for (const Tab& place : PLACES) {
    const auto button = add(StyleManager::createButton(place.picture), {x, 31});
    button->setName(place.name);
    button->setToggle(true);
    button->on(TRIGGERED, this,
               [this, index = static_cast<int>(places_.size())] { chosen(index); });
    Functions::instance().bind(place.flag, button.get(), &GButton::setVisible);
    x += button->width() + 3;
    places_.push_back(button);
    OpenFuncStep::registOpenEffect(
        place.function, [button = button.get(), picture = std::string(place.picture) + "_up"](
                            std::function<void()> onComplete, const std::string& tip) {
          FloatIcon::create(StyleManager::texture(picture))
              ->floatTarget(*button, std::move(onComplete), FloatIcon::Space::Parent, tip);
        });
  }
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
  right_->setPosition({width - right_->width(), left_->y() + left_->height() - right_->height()});
  middle_->setPosition({left_->width(), 63});
  middle_->setSize(std::max(0.f, right_->x() - left_->width()), left_->y() + left_->height() - 63);
}

// The mark follows the screen, which may not open.
void Bottom::chosen(int place) {
  const auto& button = places_[static_cast<std::size_t>(place)];
  button->setSelected(button->isSelected());
  const int screen = PLACES[place].screen;
  if (screen != ScreenType::GAMEWORLD_SCREEN) return ScreenManager::setCurrentScreen(screen);
  if (ScreenManager::currentScreen() != screen) ScreenManager::setCurrentScreen(screen);
  if (const auto city = ScreenManager::getScene(screen)) {
    city->views().setCurrentView(ScreenViewType::VIEW_MAIN_CITY);
  }
}

void LeftBottomMenu::initialize() {
  group_ = add(make<MenuGroup>(90.f, MenuGroup::Direction::Vertical));
  for (const MenuEntry& entry : AT_LEFT) {
    const auto menu = makeMenu(entry);
    if (entry.afterTap == Menu::AfterTap::Stops) menu->setShowShine(true);
    group_->addMenu(entry.slot, menu);
  }
  group_->onLayout = [this] {
    ResizeManager::refresh(*this);
    NResponder::dispatch(ApplicationCMD::LEFT_BOTTOM_MENU_LAYOUT);
  };
  Functions::instance().updateProperty(&Functions::openAims);
}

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
    const auto menu = makeMenu(entry);
    column->addMenu(entry.slot, menu);
    if (entry.flag == &Functions::arena) {
      Functions::instance().bind(&Functions::arenaTip, menu.get(), &Menu::setShowtip);
    }
  }
  row->addMenu(EXPEDITION.slot, makeMenu(EXPEDITION));
  setViewPort(Rect{0, 0, 80, 80});
  NResponder::add(ApplicationCMD::UI_MAINMENU_STATE, this,
                  [this](bool isOpen) { setVisible(!isOpen); });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::inCrossWorld, this,
                                      [column = column.get(), row = row.get()](bool inside) {
                                        column->setActives({1, 2, 3}, !inside);
                                        row->setActives({1}, !inside);
                                      });
}

void RightBottomMenu::setVisible(bool visible) {
  Container::setVisible(visible && UIFaceManager::chatOpening && UIFaceManager::isOpen());
}

void KakaoBottomMenu::initialize() {
  constexpr float SMALL = 0.9f;
  const auto folder = makeMenu({1, "btn_kakao"}, 1, Menu::Opens::Beside);
  folder->addMenu(makeMenu(
      {0, "btn_kakao_invite", nullptr, Leads::Call, 0, [] { SDKManager::invite(); }}, SMALL));
  folder->addMenu(makeMenu(
      {0, "btn_kakao_reward", nullptr, Leads::Call, 0, [] { SDKManager::ranking(); }}, SMALL));
  add(folder);
}
