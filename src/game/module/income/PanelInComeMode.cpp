#include "game/module/income/PanelInComeMode.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/openings/Main.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CityType.h"
#include "game/constant/ClockType.h"
#include "game/constant/IncomeType.h"
#include "game/module/income/IncomeChooser.h"
#include "game/module/income/IncomeTime.h"

PanelInComeMode::PanelInComeMode() : Dialog(localText("resInfo.revenueType"), 480, 380) {}

void PanelInComeMode::initialize() {
  Dialog::initialize();
  mode_ = add(make<SimpleLabel>(localText("AreaCity.currentMode")), {48, 80});
  mode_->addGround();
  time_ = add(make<IncomeTime>(ClockType::CLOCK_IN_COME_MODE_TIME), {288, 74});
  chooser_ = add(make<IncomeChooser>("AreaCity."), {48, 130});
  chooser_->onBought = [this] { hide(); };
  always(ApplicationCMD::GC_INCOME_MODE_LIST, &PanelInComeMode::fill);
}

void PanelInComeMode::onData() {
  const auto* opening = data<AreaOpening>();
  areaType_ = opening ? opening->areaType : CityType::CITY_SILVER;
  chooser_->setArea(areaType_);
  AreaCGMessage::CG_REQUEST_INCOME_MODE_LIST(areaType_);
}

void PanelInComeMode::onClose() { TimerManager::stop(ClockType::CLOCK_IN_COME_MODE_TIME); }

void PanelInComeMode::fill(const AreaGCMessage::GC_INCOME_MODE_LIST& list) {
  if (!isShown() || list.areaType != areaType_) return;
  chooser_->setModes(list);
  mode_->setText(IncomeType::getIncomeName(list.incomeMode));
  mode_->setContentColor(IncomeType::getIncomeColor(list.incomeMode));
  time_->start(list.incomeMode != 0 ? list.incomeModeLeftTime : 0);
}
