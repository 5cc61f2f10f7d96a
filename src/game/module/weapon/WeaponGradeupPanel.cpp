/*
 * Shows what the next grade of a weapon adds and costs, as parsed from its extraInfo, and asks the
 * server for that grade. gradeUp keeps the weapon as it was when the request goes out, and the
 * next show compares star counts to tell whether the grade was gained.
 */
#include "game/module/weapon/WeaponGradeupPanel.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/module/weapon/WeaponParts.h"

namespace {

int starsOf(const WeaponInfoData& weapon) {
  return Data::parse(weapon.extraInfo).integer("starNum");
}

}  // namespace

void WeaponGradeupPanel::initialize() {
  WeaponPanel::initialize();
  now_ = addLine("WeaponWindow.currGradeAttr", 0);
  next_ = addLine("WeaponWindow.nextGradeAttr", 1);
  pureSteel_ = addPrice("WeaponWindow.ironCurrency", 3);
  steel_ = addPrice("WeaponWindow.gradeIronCurrency", 4);
  // Shares row 3 with the price in refined steel, which works because show makes just one of them
  // visible.
  top_ = add(label("black-24", localText("WeaponWindow.highestGradeLv"),
                   {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}),
             {0, rowAt(3)});
  gradeUp_ = addAction("WeaponWindow.weaponGradeUp");
  gradeUp_->on(TRIGGERED, this, &WeaponGradeupPanel::gradeUp);
  addSwitch("1600/wa_metalBtn", "WeaponWindow.clickLevelup", 0);
}

void WeaponGradeupPanel::show(const WeaponInfoData& weapon) {
  const Data extra = Data::parse(weapon.extraInfo);
  const int stars = starsOf(weapon), value = extra.integer("effectPropertyValues"),
            next = extra.integer("nextEffectPropertyValues");
  // Taken out of the field, so that a success is announced once. It needs the same weapon with
  // more stars, say 2 when asked and 3 now, and so relies on the update being a new object beside
  // the old one.
  const auto asked = std::exchange(lastDataItem_, nullptr);
  if (asked && asked->weaponID == weapon.weaponID && starsOf(*asked) < stars) {
    TipManager::bubble(localText("dialog.weaponGrageSuccess"), gradeUp_,
                       {.size = 25, .color = ColorUtil::GREEN});
  }
  setTitle((stars != 0 ? localText("WeaponWindow.Grade" + textOf(stars)) : "") + weapon.name);
  const std::string property = propertyOf(weapon) + " +";
  now_->setText(property + textOf(value));
  next_->setText(property + textOf(next));
  pureSteel_->setCapital(CapitalType::TYPE_PURIFY_STEEL, extra.integer("updatePurifySteelCost"));
  steel_->setCapital(CapitalType::TYPE_STEEL, extra.integer("updateSteelCost"));
  // Equal values mean that no grade is left: the note then replaces the next value, both prices
  // and the button.
  const bool isTop = value == next;
  top_->setVisible(isTop);
  for (const Ptr<Node>& part :
       {Ptr<Node>(next_), Ptr<Node>(pureSteel_), Ptr<Node>(steel_), Ptr<Node>(gradeUp_)})
    part->setVisible(!isTop);
}

void WeaponGradeupPanel::gradeUp() {
  const Data extra = Data::parse(weapon()->extraInfo);
  // Gathers the names of all currencies that fall short, joined by commas, so that one bubble
  // tells them together and no request is sent.
  std::string lacking;
  for (const auto& [type, cost] :
       {std::pair(CapitalType::TYPE_STEEL, extra.integer("updateSteelCost")),
        {CapitalType::TYPE_PURIFY_STEEL, extra.integer("updatePurifySteelCost")}}) {
    if (!CapitalType::haveEnough(type, cost))
      lacking += (lacking.empty() ? "" : ",") + CapitalType::getName(type);
  }
  if (!lacking.empty()) {
    return TipManager::bubble(lacking + localText("dialog.weaponGrageFail"), gradeUp_,
                              {.size = 25, .color = ColorUtil::RED});
  }
  // Has to be kept before the answer comes, or show would have no earlier star count to compare
  // with.
  lastDataItem_ = weapon();
  SoundModelLocator::playSound(SoundType::SOUND_WEAPON);
  awaitAnswer(*gradeUp_, WeaponCGMessage::CG_WEAPON_INTENSIFY_UPDATE(weapon()->weaponID),
              ApplicationCMD::GC_WEAPON_INFO_UPDATE);
}
