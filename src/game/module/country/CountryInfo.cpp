#include "game/module/country/CountryInfo.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ClockType.h"

void CountryInfo::initialize() {
  Container::initialize();
  add(image("windowBox2", {893, 64}));
  icon_ = add(make<Picture>(), {16, 9});
  level_ = add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE}), {72, 18});
  exp_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                 StyleManager::STYLE_PROGRESSBAR_NORMAL, {360, 24}),
             {150, 20});
  ground_ = add(image("namebg", {220, 36}), {515, 14});  // for red words
  full_ = add(label("black-22", "", {.color = ColorUtil::RED}), {530, 20});
  wait_ = add(countdown("black-22", {}, {.color = ColorUtil::RED}), {620, 20});
  upgrade_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("countryTask.btnUpgrade")), {736, 6});
  upgrade_->on(TRIGGERED, this, &CountryInfo::ask);
  setVisible(false);
}

void CountryInfo::showCountryInfo(const ActivityGCMessage::GC_SHOW_COUNTRY_INFO& info) {
  setVisible(true);
  icon_->setTexture(StyleManager::texture("countryType_1" + textOf(info.country)));
  icon_->setSize(46, 46);
  level_->setText("Lv. " + textOf(info.level));
  const bool isFull = info.level >= info.maxLevel;
  exp_->setRange(0, std::max(info.maxExp, 1));
  exp_->setValue(info.maxExp > 0 ? info.exp : 0);
  exp_->setStateText(isFull ? "" : textOf(info.exp) + "/" + textOf(info.maxExp));
  full_->setText(isFull ? localText("countryTask.gradeIsFull") : "");
  exp_->setWidth(isFull || info.showButton != 0 ? 360 : 720);
  const bool waits = info.cd > 0;
  upgrade_->setVisible(info.showButton != 0);
  upgrade_->setEnabled(!waits);
  wait_->setVisible(info.showButton != 0 && waits);
  ground_->setVisible(isFull || wait_->visible());
  if (!waits) return;
  TimerManager::addClock(ClockType::CLOCK_COUNTRY_LEVELUP, info.cd);
  wait_->setClock(ClockType::CLOCK_COUNTRY_LEVELUP, [this] {
    upgrade_->setEnabled(true);
    wait_->setVisible(false);
    ground_->setVisible(false);
  });
}

void CountryInfo::ask() {
  TipManager::ask(localText("countryTask.dialogUpgradeTips"), [this] {
    awaitAnswer(*upgrade_, ActivityCGMessage::CG_COUNTRY_UPGRADE(),
                ApplicationCMD::GC_ACTIVITY_COUNTRY_INFO);
  });
}
