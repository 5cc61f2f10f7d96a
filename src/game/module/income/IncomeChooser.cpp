#include "game/module/income/IncomeChooser.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/CityType.h"
#include "game/constant/IncomeType.h"
#include "platform/control/CheckBox.h"

namespace {

constexpr const char* TIMES[] = {"days1", "days7", "days30"};
constexpr float ROW = 50, CHECK = 42, RATE = 90;  // its dark ground

}  // namespace

std::string IncomeChooser::text(const char* name) const { return localText(texts_ + name); }

void IncomeChooser::initialize() {
  modes_ = add(make<RadioGroup>());
  times_ = add(make<RadioGroup>(), {240, 0});
  for (int row = 0; row < 3; ++row) {
    const float y = ROW * static_cast<float>(row);
    const auto mode = modes_->addChoice(make<RadioButton>(), {0, y});
    mode->setLeastTouch(220, 46);
    times_->addChoice(make<RadioButton>(), {0, y})->setText(text(TIMES[row]));
    grounds_.push_back(mode->add(image("namebg", {RATE, 32})));
    captions_.push_back(
        mode->add(label("black-22", "", {.color = ColorUtil::LABEL_NORMAL}), {CHECK, 2}));
    rates_.push_back(mode->add(
        label("black-22", "", {.color = IncomeType::getIncomeColor(row + 1), .bold = true}),
        {CHECK, 2}));
  }
  price_ = add(make<SimpleLabel>(text("needCost"), SimpleLabelLook{.style = "black-30"}), {0, 176});
  confirm_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {219, 172});
  confirm_->on(TRIGGERED, this, &IncomeChooser::ask);
  modes_->on(CHANGED, this, &IncomeChooser::showPrice);
  times_->on(CHANGED, this, &IncomeChooser::showPrice);
  showPrice();
}

void IncomeChooser::setArea(int areaType) {
  if (areaType != list_.areaType) list_ = {};
  areaType_ = areaType;
  showRates();
  showPrice();
}

void IncomeChooser::setModes(const AreaGCMessage::GC_INCOME_MODE_LIST& list) {
  if (list.areaType != areaType_) return;
  list_ = list;
  showRates();
  showPrice();
}

void IncomeChooser::showRates() {
  const std::string words =
      text(areaType_ == CityType::BATTLE_EXP_GAIN ? "expGain" : "currentAreaYield");
  for (std::size_t row = 0; row < rates_.size(); ++row) {
    captions_[row]->setText(words);
    rates_[row]->setText("");
    rates_[row]->setX(CHECK + captions_[row]->width() + 6);
    grounds_[row]->setX(rates_[row]->x() - (RATE - 50) / 2);
  }
  for (const auto& mode : list_.modes) {
    if (mode->incomeMode < 1 || mode->incomeMode > static_cast<int>(rates_.size())) continue;
    rates_[static_cast<std::size_t>(mode->incomeMode) - 1]->setText(textOf(mode->incomeRate) + "%");
  }
}

int IncomeChooser::price() const {
  const auto time = static_cast<std::size_t>(times_->selectedIndex());
  int price = 0;
  for (const auto& mode : list_.modes) {
    if (mode->incomeMode != modes_->selectedIndex() + 1) continue;
    price = time < mode->costs.size() ? mode->costs[time] : 0;
  }
  return price;
}

void IncomeChooser::showPrice() {
  if (!confirm_) return;
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, price(), SimpleLabel::Side::Right);
  confirm_->setEnabled(price() > 0);
}

// What still runs would be lost.
void IncomeChooser::ask() {
  if (list_.incomeModeLeftTime == 0) return buy();
  TipManager::ask(localText("AreaCity.dialogChangeConfirm"),
                  {localText("common.confirm"), [this] { buy(); }}, {localText("common.cancel")});
}

void IncomeChooser::buy() {
  const int area = areaType_, mode = modes_->selectedIndex() + 1,
            time = times_->selectedIndex() + 1;
  const std::string question =
      text(area == CityType::BATTLE_EXP_GAIN ? "dialogExpStartConfirm" : "dialogStartConfirm");
  TipManager::ask(StringUtil::substitute(question, price_->text(), text(TIMES[time - 1]),
                                         rates_[static_cast<std::size_t>(mode) - 1]->text()),
                  {localText("common.yes"),
                   [=, this] {
                     awaitAnswer(*confirm_, AreaCGMessage::CG_CHANGE_INCOME_MODE(area, mode, time),
                                 ApplicationCMD::GC_AREA_INCOME_MODE_UPDATE);
                     if (onBought) onBought();
                   }},
                  {localText("common.no")});
}
