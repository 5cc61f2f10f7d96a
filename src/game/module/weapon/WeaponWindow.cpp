/*
 * Joins the list of weapons with three panels that lie in the same place, of which showDetail
 * shows one at most. A weapon not yet forged gets the making panel, a forged one the panel that
 * currType_ names. Server messages refill the list or replace one weapon, and changes in the bag
 * redraw the panel, since its blueprints are counted there.
 */
#include "game/module/weapon/WeaponWindow.h"

#include "game/common/model/ItemModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/module/weapon/WeaponGradeupPanel.h"
#include "game/module/weapon/WeaponLevelupPanel.h"
#include "game/module/weapon/WeaponMakePanel.h"

void WeaponWindow::initialize() {
  constexpr Point DETAIL{533, 10};
  TabWindow::initialize();
  weapons_ = add(list<WeaponRender>({WeaponRender::SIZE.x, 480}, vertical(5)), {24, 10});
  weapons_->setName(UINameType::RENDER_WEAPON_ITEM);
  make_ = add(make<WeaponMakePanel>(), DETAIL);
  levelUp_ = add(make<WeaponLevelupPanel>(), DETAIL);
  gradeUp_ = add(make<WeaponGradeupPanel>(), DETAIL);
  weapons_->on(CHANGED, this, &WeaponWindow::showDetail);
  always(ApplicationCMD::GC_WEAPON_LIST, &WeaponWindow::fill);
  always(ApplicationCMD::GC_ITEM_UPDATE, &WeaponWindow::showDetail);
  ItemModelLocator::instance().bind(&ItemModelLocator::bags, this, [this] { showDetail(); });
}

void WeaponWindow::onOpen() {
  currType_ = LVUPPANEL;
  whileOpen(ApplicationCMD::GC_WEAPON_INFO_UPDATE, &WeaponWindow::update);
  whileOpen(ApplicationCMD::GC_WEAPON_CHANGE_TYPE, [this](int type) {
    currType_ = type;
    showDetail();
  });
  WeaponCGMessage::CG_REQUEST_WEAPON_LIST();
}

void WeaponWindow::fill(List<WeaponInfoData> weapons) {
  std::ranges::sort(weapons, {}, &WeaponInfoData::weaponID);
  // Read before the list is filled anew. The new list may hold other objects, so the weapon is
  // found again by its id, and only if it is unlocked.
  const auto chosen = weapons_->selected();
  weapons_->fill(std::move(weapons), Select::None);
  const auto isOpen = [](const auto& weapon) { return weapon->unlocked == 1; };
  const auto& all = weapons_->all();
  const auto same = std::ranges::find_if(all, [&](const auto& weapon) {
    return isOpen(weapon) && chosen && weapon->weaponID == chosen->weaponID;
  });
  same == all.end() ? weapons_->scrollTo(isOpen)
                    : weapons_->setSelectedIndex(static_cast<int>(same - all.begin()));
}

void WeaponWindow::update(const Ptr<WeaponInfoData>& weapon, int multiple) {
  // Must be set before the panel is drawn below, because celebrate reads it there.
  levelUp_->multiple = multiple;
  weapons_->replace(weapon, &WeaponInfoData::weaponID);
  const auto place = std::ranges::find(weapons_->all(), weapon);
  // A weapon that isn't in the list has no row to select.
  if (place == weapons_->all().end()) return;
  const int index = static_cast<int>(place - weapons_->all().begin());
  // Selecting the row that is already selected would change nothing, so the panel is redrawn
  // directly; for another row the CHANGED handler does it.
  index == weapons_->selectedIndex() ? showDetail() : weapons_->setSelectedIndex(index);
}

// Locked ones can't be chosen, so that without any other there is no panel.
void WeaponWindow::showDetail() {
  const auto weapon = weapons_->selected();
  // Level 0 means unlocked but not yet forged.
  const bool isForged = weapon && weapon->level > 0;
  const auto show = [&](WeaponPanel& panel, bool isShown) {
    panel.setVisible(isShown);
    // Each condition below requires a weapon, so setData never gets null, and hidden panels keep
    // their old data.
    if (isShown) panel.setData(weapon);
  };
  show(*make_, weapon && !isForged);
  show(*levelUp_, isForged && currType_ == LVUPPANEL);
  show(*gradeUp_, isForged && currType_ == GRADEUPPANEL);
}
