#include "game/module/income/ResInfoPanel.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CityType.h"
#include "game/constant/ClockType.h"
#include "game/constant/IncomeType.h"
#include "game/module/income/IncomeChooser.h"
#include "game/module/income/IncomeTime.h"

namespace {

constexpr std::pair<int, int PlayerModelLocator::*> OFFICIAL[] = {
    {CityType::CITY_SILVER, &PlayerModelLocator::officialAddSilver},
    {CityType::CITY_WOOD, &PlayerModelLocator::officialAddWood},
    {CityType::CITY_FOOD, &PlayerModelLocator::officialAddFood},
    {CityType::CITY_STEEL, &PlayerModelLocator::officialAddSteel}};

}  // namespace

void ResInfoPanel::initialize() {
  icon_ = add(make<GIcon>(Point{40, 40}));
  headline_ = add(label("black-24", "", {.color = rgb(0xffbb01), .maxWidth = 320}), {50, 4});
  headline_->setShrinks(true);
  const auto line = [this](const char* key) { return add(make<SimpleLabel>(localText(key))); };
  yield_ = line("resInfo.buildingYield");
  mode_ = line("resInfo.revenueType");
  mode_->addGround();
  official_ = line("resInfo.officialIncrease");
  time_ = add(make<IncomeTime>(ClockType::CLOCK_IN_COME_MODE_TIME2));
  rule_ = add(image("zy_biaoti", {IncomeChooser::SIZE.x, 8}));
  chooser_ = add(make<IncomeChooser>("resInfo."));
}

void ResInfoPanel::updateIfm(int areaType) {
  if (areaType != areaType_) showMode(nullptr);
  areaType_ = areaType;
  chooser_->setArea(areaType);
  icon_->setSource(StyleManager::texture(CityType::getIcon(areaType)));
  showOutput();
}

void ResInfoPanel::updateView(const AreaGCMessage::GC_INCOME_MODE_LIST& list) {
  if (list.areaType != areaType_) return;
  chooser_->setModes(list);
  showMode(&list);
  showOutput();  // a new mode has changed it
}

void ResInfoPanel::showOutput() {
  const bool isExperience = areaType_ == CityType::BATTLE_EXP_GAIN;
  const std::string output = CityType::getAreaOpt(areaType_);
  headline_->setText(isExperience ? localText("resInfo.countryExpGain") : output);
  yield_->setText(output);
  yield_->setVisible(!isExperience);
  mode_->setTitle(localText(isExperience ? "resInfo.currentGainExtra" : "resInfo.revenueType"));
  official_->setVisible(false);
  for (const auto& [area, bonus] : OFFICIAL) {
    if (area != areaType_) continue;
    official_->setVisible(true);
    official_->setText(textOf(PlayerModelLocator::instance().*bonus));
  }
  arrange();
}

// What doesn't count for a resource leaves no gap.
void ResInfoPanel::arrange() {
  constexpr float LINE = 34;
  float y = 54;
  for (const auto& line : {yield_, mode_, official_}) {
    if (!line->visible()) continue;
    line->setY(y);
    y += LINE;
  }
  time_->setPosition({231, mode_->y() - 1});
  rule_->setY(y + 4);
  chooser_->setY(y + 30);
}

void ResInfoPanel::showMode(const AreaGCMessage::GC_INCOME_MODE_LIST* list) {
  const int mode = list ? list->incomeMode : 0;
  std::string rate = mode == 0 && list ? localText("resInfo.type0") : "";
  for (const auto& known : list ? list->modes : List<IncomeModeInfoData>()) {
    if (known->incomeMode == mode) rate = textOf(known->incomeRate) + "%";
  }
  mode_->setText(rate);
  mode_->setContentColor(IncomeType::getIncomeColor(mode));
  time_->start(list ? list->incomeModeLeftTime : 0);
}
