/*
 * Shows a weapon's level, its present and next value and the steps made so far, and asks the
 * server for one more step. WeaponWindow stores the multiple of a step here before it calls
 * setData, and show ends by celebrating it.
 */
#include "game/module/weapon/WeaponLevelupPanel.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/module/weapon/WeaponParts.h"

void WeaponLevelupPanel::initialize() {
  WeaponPanel::initialize();
  now_ = addLine("WeaponWindow.weaponCurrAttr", 0);
  next_ = addLine("WeaponWindow.weaponNextAttr", 1);
  steps_ = add(make<WeaponStep>(), {(WIDTH - 327) / 2, rowAt(2) + 14});
  price_ = addPrice("WeaponWindow.weaponLevelupPrice", 4);
  levelUp_ = addAction("WeaponWindow.weaponLevelup");
  levelUp_->on(TRIGGERED, this, &WeaponLevelupPanel::levelUp);
  const auto grades = addSwitch("1600/ws_gradeLvBtn", "WeaponWindow.clickGradeUp", 1);
  // The way to the grades is visible only while the bound openWeaponGradeUp allows it.
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::openWeaponGradeUp, grades.get(),
                                        &Container::setVisible);
}

void WeaponLevelupPanel::show(const WeaponInfoData& weapon) {
  const std::string property = propertyOf(weapon) + " +";
  setTitle(weapon.name + " Lv. " + textOf(weapon.level));
  now_->setText(property + textOf(weapon.effectPropertyValue));
  next_->setText(property + textOf(weapon.nextLevelPropertyValue));
  steps_->setData(weapon.moldStep);
  price_->setCapital(CapitalType::TYPE_STEEL, weapon.moldCost);
  celebrate();
}

void WeaponLevelupPanel::celebrate() {
  // Other values, such as the 0 that stands for nothing to show, get no bubble.
  constexpr int PICTURES[] = {1, 2, 4, 10};
  if (std::ranges::count(PICTURES, multiple) == 0) return;
  // The exchange names the picture and clears the multiple at once: a 4 shows bq_crit_4 and leaves
  // 0, so that a later redraw, for instance after a change in the bag, doesn't celebrate the same
  // step again.
  TipManager::bubble(
      "", steps_,
      {.icon = StyleManager::texture("1600/bq_crit_" + textOf(std::exchange(multiple, 0)))});
}

void WeaponLevelupPanel::levelUp() {
  // Without enough steel the player is offered the way to the sacrifice window, and no step is
  // asked for.
  if (!CapitalType::haveEnough(CapitalType::TYPE_STEEL, weapon()->moldCost)) {
    TipManager::ask(localText("dialog.dialogSteelGoto"),
                    {localText("MaterialWindow.btnLabelSacrifice"),
                     [] { WindowManager::setCurrentWindow(WindowType::WINDOW_SACRIFICE); }});
    return;
  }
  SoundModelLocator::playSound(SoundType::SOUND_WEAPON);
  awaitAnswer(*levelUp_, WeaponCGMessage::CG_START_MOLD(weapon()->weaponID),
              ApplicationCMD::GC_WEAPON_INFO_UPDATE);
}
