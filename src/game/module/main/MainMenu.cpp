#include "game/module/main/MainMenu.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/component/common/MenuEntries.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"
#include "platform/core/Loop.h"
#include "platform/display/Mask.h"
#include "platform/motion/Tween.h"

namespace {

using namespace UINameType;
using namespace WindowType;
using Functions = GameFuncModelLocator;
constexpr auto SHINES_ON = Menu::AfterTap::ShinesOn;
constexpr Rect BOX{0, 0, 730, 420};
constexpr Point SWITCH{641, 328};
constexpr float ROW_Y = 338, GAP = 10;
constexpr Time FOLDS_AFTER = 20s;

void openSlaves() { SlaveModelLocator::instance().checkOpenSlaveWindow(); }

constexpr MenuEntry ROW[] = {
    {0, BUTTON_MATERIAL, &Functions::material, Leads::window(GROUP_MATERIAL), SHINES_ON, "menu1"},
    {1, BUTTON_GENERAL, &Functions::general, Leads::window(GROUP_GENERAL), SHINES_ON, "menu2"},
    {2, BUTTON_COUNTRY, &Functions::country, Leads::window(GROUP_COUNTRY), SHINES_ON, "menu3"},
    {3, BUTTON_EQUIP, &Functions::equip, Leads::window(GROUP_EQUIPMENT), SHINES_ON, "menu4"},
    {4, BUTTON_TECH, &Functions::tech, Leads::window(GROUP_TECH), SHINES_ON, "menu5"},
    {5, BUTTON_RANK, &Functions::rank, Leads::window(GROUP_OFFICIAL), SHINES_ON, "menu6"},
    {6, BUTTON_WEAPONS, &Functions::weapons, Leads::window(GROUP_WEAPONS), SHINES_ON, "menu7"},
    {7, BUTTON_SLAVE, &Functions::slave, Leads::call(&openSlaves), SHINES_ON, "menu8"},
};
constexpr MenuEntry COLUMN[] = {
    {0, BUTTON_STRATEGY, &Functions::strategy, Leads::window(WINDOW_STRATEGY), SHINES_ON,
     "upmenu1"},
    {1, BUTTON_QUEST, &Functions::quest, Leads::window(GROUP_QUEST), SHINES_ON, "upmenu2"},
    {2, BUTTON_SETTING, &Functions::setting, Leads::window(WINDOW_SETTING), SHINES_ON, "upmenu3"},
};

// Whose icons fly to their entries when the tutorial opens them.
constexpr int SHOWN[] = {GameFuncType::MATERIAL, GameFuncType::GENERAL,  GameFuncType::COUNTRY,
                         GameFuncType::EQUIP,    GameFuncType::TECH,     GameFuncType::RANK,
                         GameFuncType::WEAPONS,  GameFuncType::STRATEGY, GameFuncType::QUEST,
                         GameFuncType::SETTING};

}  // namespace

void MainMenu::initialize() {
  drawer_ = add(make<Container>());
  switch_ = add(StyleManager::createButton("zm_gnz"), SWITCH);
  switch_->setName(BUTTON_SWITCH);
  switch_->setToggle(true);
  switch_->setSelected(true);  // folded
  switch_->on(TRIGGERED, this, [this] { switchTo(!open_); });
  row_ = make<MenuGroup>(75.f);
  row_->setName("menuGroup1");
  makeGroup(row_, ROW);
  column_ = make<MenuGroup>(75.f, MenuGroup::Direction::Vertical);
  column_->setName("menuGroup2");
  makeGroup(column_, COLUMN);
  constexpr float RIM = 16;  // how far the entries are seen to go beneath the round switch
  drawer_->setMask(joined({{0, SWITCH.y, SWITCH.x + RIM, switch_->height()},
                           {SWITCH.x, 0, BOX.width - SWITCH.x - 5, SWITCH.y + RIM}},
                          {}));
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
    onStands_ = nullptr;
    row_->resetState();
    column_->resetState();
  });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::inCrossWorld, this,
                                      &MainMenu::crossWorldChanged);
}

void MainMenu::makeGroup(const Ptr<MenuGroup>& group, std::span<const MenuEntry> entries) {
  for (const MenuEntry& entry : entries) {
    const auto menu = makeMenu(entry);
    menu->displayButton()->on(TRIGGERED, this, [this] {
      stays_ = false;
      foldLater();
    });
    group->addMenu(entry.slot, menu);
    for (const int function : SHOWN) {
      if (Functions::flagOf(function) != entry.flag) continue;
      OpenFuncStep::registOpenEffect(
          function, [this, menu = menu.get(), picture = std::string(entry.picture) + "_up"](
                        std::function<void()> onComplete, const std::string& tip) {
            showFunction(*menu, picture, std::move(onComplete), tip);
          });
    }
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
  drawer_->add(row_);
  drawer_->add(column_);
  open_ = open;
  if (onComplete) onStands_ = std::move(onComplete);
  folding_.end();
  const TweenOptions still{.ease = Ease::backInOut};
  tween(*column_, {.y = open ? SWITCH.y - column_->height() - GAP : SWITCH.y}, 400ms, still);
  tween(*row_, {.x = open ? SWITCH.x - row_->width() - GAP : SWITCH.x}, 400ms,
        {.ease = Ease::backInOut, .done = [this] {
           if (open_) {
             stand();
             foldLater();
           } else {
             row_->removeFromParent();
             column_->removeFromParent();
           }
           if (const auto tell = std::exchange(onStands_, nullptr)) tell();
         }});
  NResponder::dispatch(ApplicationCMD::UI_MAINMENU_STATE, open);
  switch_->setSelected(!open);
}

void MainMenu::foldLater() {
  folding_.end();
  if (!open_ || stays_) return;
  Loop::clock().after(folding_, FOLDS_AFTER, [this] { switchTo(false); });
}

void MainMenu::showFunction(Menu& entry, const std::string& picture,
                            std::function<void()> onComplete, const std::string& tip) {
  entry.setOpen(true);
  TutorialModal::instance().lockStage();
  switchTo(
      true,
      [=, &entry] {
        FloatIcon::create(StyleManager::texture(picture))
            ->floatTarget(entry, onComplete, FloatIcon::Space::Top, tip);
      },
      Fold::Never);
}

// The world between servers has neither country nor quests.
void MainMenu::crossWorldChanged(bool inside) {
  row_->setActives({2, 3, 4, 5, 6, 7}, !inside);
  column_->setActives({1}, !inside);
}
