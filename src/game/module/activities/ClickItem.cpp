/*
 * Lays out one choice for watering, a button with a line above it, and fills it from an option.
 */
#include "game/module/activities/ClickItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"

void ClickItem::initialize() {
  constexpr float WIDTH = 152;
  free_ = add(label("black-20", "",
                    {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}));
  cost_ = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = WIDTH, .align = Align::Center}));
  button_ = add(::button(StyleManager::STYLE_BUTTON_GREEN, ""), {0, 28});
}

void ClickItem::setOption(const WaterBriefData* option) {
  setVisible(option != nullptr);
  // times_ keeps its former value when the item is hidden.
  if (!option) return;
  times_ = option->waterCount;
  button_->setText(
      LocaleManager::getString("MoneyTree.water" + textOf(option->waterCount) + "Btn.@text"));
  free_->setText(StringUtil::substitute(localText("MoneyTree.freeWaterDesc"), option->freeCount));
  cost_->setCapital(CapitalType::TYPE_GOLD_CHARGE, option->gold);
  free_->setVisible(option->freeCount > 0);
  // Free turns go before gold: with 2 free and a price of 50 only the free line is seen, with 0
  // free the price, and with 0 of both neither.
  cost_->setVisible(option->freeCount <= 0 && option->gold > 0);
}
