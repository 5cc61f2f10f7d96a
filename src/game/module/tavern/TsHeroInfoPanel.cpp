#include "game/module/tavern/TsHeroInfoPanel.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Answer.h"
#include "game/constant/HeroEvents.h"

void TsHeroInfoPanel::initialize() {
  MilitaryInfoPanel::initialize();
  const auto action = [this](const char* style, const char* key, Slot slot,
                             void (TsHeroInfoPanel::*act)()) {
    const auto made = add(button(style, localText(key)), placeOf(slot));
    made->on(TRIGGERED, this, act);
    return made;
  };
  unlock_ = action(StyleManager::STYLE_BUTTON_GREEN, "pub.unlock", Slot::Middle,
                   &TsHeroInfoPanel::unlock);
  wake_ =
      action(StyleManager::STYLE_BUTTON_GREEN, "pub.awakeBtn", Slot::Left, &TsHeroInfoPanel::wake);
  back_ = action(StyleManager::STYLE_BUTTON_YELLOW, "pub.returnBtn", Slot::Right,
                 &TsHeroInfoPanel::goBack);
  escapePresses(*back_);
  showButtons();
}

void TsHeroInfoPanel::updateView(const Ptr<MilitaryHeroAllInfoData>& hero) {
  hero_ = hero;
  isAwakeShown_ = false;
  offer(hero.get());
  describe(hero.get());
  showButtons();
}

void TsHeroInfoPanel::updateWakeView() {
  if (!hero_ || !hero_->awakeInfo) return;
  isAwakeShown_ = true;
  describe(hero_->awakeInfo.get());
  showButtons();
}

void TsHeroInfoPanel::showButtons() {
  const bool isFree = hero_ && hero_->unlock, canWake = isFree && hero_->awakeInfo && !hero_->waked;
  unlock_->setVisible(hero_ && !hero_->unlock);
  wake_->setVisible(canWake);
  back_->setVisible(isFree && isAwakeShown_);
  isFree && !isAwakeShown_ ? showHiring(canWake ? Slot::Right : Slot::Middle) : hideHiring();
}

void TsHeroInfoPanel::unlock() {
  unlocking_ = hero_->heroID;
  awaitAnswer(*unlock_, HeroCGMessage::CG_HERO_UNLOCK(unlocking_), ApplicationCMD::GC_HERO_UNLOCK);
}

// First he is shown as he would be.
void TsHeroInfoPanel::wake() {
  if (!isAwakeShown_) return updateWakeView();
  awaitAnswer(*wake_, HeroCGMessage::CG_WAKE_HERO(hero_->heroID),
              ApplicationCMD::GC_TAVERN_SPECIAL_HERO_LIST);
}
