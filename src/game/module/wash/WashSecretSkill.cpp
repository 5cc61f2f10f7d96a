#include "game/module/wash/WashSecretSkill.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/Answer.h"
#include "game/module/wash/WashWindow.h"

std::string WashSecretSkill::describe(const AttrDescSpecData& skill, int topLevel) {
  return skill.name + " Lv. " + textOf(skill.level) +
         (skill.level >= topLevel ? localText("EquipmentWindow.washFull") : "");
}

void WashSecretSkill::initialize() {
  add(image("4/wash_diwen", size_));
  const float y = size_.y / 2 - 15;
  name_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 300}), {20, y});
  value_ = add(label("black-22", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 120}),
               {size_.x - 140, y});
  tip_ = add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = size_.x - 40}),
             {20, y + 1});
  restore_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.btnLabelRevert")),
          {size_.x - 164, size_.y / 2 - 25});
  restore_->on(TRIGGERED, this, &WashSecretSkill::restore);
  setItem(nullptr);
}

void WashSecretSkill::setItem(const Ptr<CommonItem>& item) {
  item_ = item;
  const int rarity = item ? item->rarity : 0;
  const bool canHide = rarity == 5 || rarity == 6;
  const bool isThere = canHide && WashWindow::hasSecret(*item);
  name_->setVisible(isThere);
  value_->setVisible(isThere);
  tip_->setVisible(rarity > 0 && !isThere);
  restore_->setVisible(canHide && !isThere);
  if (isThere) {
    const AttrDescSpecData& skill = *item->specAttrs.back();
    name_->setText(describe(skill, WashWindow::most(WashWindow::TOP_WASH_LEVEL, rarity)));
    value_->setText(skill.value);
  } else if (rarity > 0) {
    tip_->setHAlign(canHide ? Align::Left : Align::Center);
    tip_->setText(localText("EquipmentWindow.washRarityTip" + textOf(rarity)));
    restore_->setEnabled(Data::parse(item->extraInfo).has("hideSkill"));
  }
}

void WashSecretSkill::restore() {
  if (!item_ || !hero_) return;
  const CommonItem item = *item_;
  const Data extra = Data::parse(item.extraInfo);
  const int place = WashWindow::most(WashWindow::TOP_WASH_NUM, item.rarity) + 1;
  const std::string question =
      StringUtil::substitute(localText("EquipmentWindow.dialogRevertSkill"), place,
                             extra.text("hideSkill"), extra.text("hideSkillDesc"));
  TipManager::ask(question, [this, item] {
    const auto& items = ItemModelLocator::instance();
    if (!items.holds(item.bagId, item.index, item.uuid, item.wearerId.toString())) {
      return TipManager::bubble(localText("consume.changed"));
    }
    const int bag =
        item.bagId == ItemType::ITEM_BAG ? ItemType::ITEM_BAG : ItemType::ITEM_HERO_EQUIP;
    awaitAnswer(*restore_, ItemCGMessage::CG_RECOVE_ITEM_SKILL(bag, hero_->heroUUID, item.index),
                ApplicationCMD::GC_ITEM_UPDATE);
  });
}
