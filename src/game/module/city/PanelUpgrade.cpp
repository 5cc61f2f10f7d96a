#include "game/module/city/PanelUpgrade.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"

void PanelUpgrade::initialize() {
  add(image("dialogBg", SIZE));
  const SimpleLabelLook middle{.maxWidth = SIZE.x - 30, .align = Align::Center};
  const auto line = [&](float y) { return add(make<SimpleLabel>("", middle), {15, y}); };
  name_ = line(24);
  name_->setTitleColor(ColorUtil::LABEL_TITLE);
  product_ = line(60);
  silver_ = line(98);
  wood_ = line(134);
  for (const auto& cost : {silver_, wood_}) cost->setContentColor(rgb(0xffcc00));
  upgrading_ = add(label("black-22", localText("AreaCity.labelUpgrading"),
                         {.color = rgb(0xffcc00), .align = Align::Center, .maxWidth = SIZE.x}),
                   {0, 116});
  upgrading_->setTouchable(false);
  time_ = boxedCountdown(*this, {65, 176}, ClockType::CLOCK_BUILDING_UPGRADE_TIME);
  upgrade_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("AreaCity.levelup")),
                 {59, SIZE.y - 74});
  upgrade_->setName(UINameType::BUTTON_AREA_UPGRADE);
}

void PanelUpgrade::updateView(const BuildingInfoData& building, int timeLeft) {
  name_->setTitle(building.name);
  name_->setText("Lv. " + textOf(building.level));
  product_->setTitle(
      localText(building.outputResourceMax != 0 ? "AreaCity.labelStorage" : "AreaCity.labelYield"));
  product_->setText(NumberFormatter::formatRound(building.output));
  silver_->setCapital(CapitalType::TYPE_SILVER, building.levelupSilverCost);
  wood_->setCapital(CapitalType::TYPE_WOOD, building.levelupWoodCost);
  const bool isBuilding = building.levelupLeftTime > 0;
  silver_->setVisible(!isBuilding);
  wood_->setVisible(!isBuilding);
  upgrading_->setVisible(isBuilding);
  if (isBuilding) {
    TimerManager::addClock(ClockType::CLOCK_BUILDING_UPGRADE_TIME, timeLeft);
  } else {
    TimerManager::stop(ClockType::CLOCK_BUILDING_UPGRADE_TIME);
    time_->setText(NumberFormatter::formatTime(std::int64_t{building.levelupTime} * 1000));
  }
}
