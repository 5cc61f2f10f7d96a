#include "game/module/adorn/AdornCarvePropItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "platform/control/CheckBox.h"

void AdornCarvePropItem::initialize() {
  add(image("namebg", SIZE));
  property_ = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = 400}), {20, 10});
  lock_ = add(make<CheckBox>(), {500, 6});
  lock_->setText(localText("Adorn.attrLock"));
  lock_->setLeastTouch(120, 46);
  activate_ = add(StyleManager::createButton("4/orna_jihuo"), {496, 2});
  hide();
}

bool AdornCarvePropItem::isLocked() const { return lock_->isSelected(); }

void AdornCarvePropItem::setProperty(const AdornProperty& property) {
  setVisible(true);
  property.showOn(*property_);
  isMaxValue_ = property.isMaxValue;
  lock_->setVisible(true);
  activate_->setVisible(false);
}

void AdornCarvePropItem::setInactive(int next) {
  free();
  next_ = next;
  setVisible(true);
  property_->setTitle(localText("Adorn.unActive"));
  property_->setText("");
  property_->setTitleColor(ColorUtil::WHITE);
  activate_->setVisible(true);
}

void AdornCarvePropItem::hide() {
  free();
  setVisible(false);
}

// What isn't there can't be kept.
void AdornCarvePropItem::free() {
  isMaxValue_ = false;
  lock_->setSelected(false);
  lock_->setVisible(false);
}
