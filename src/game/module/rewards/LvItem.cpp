/*
 * Shows a bag on sale as a row with its level, price and remaining time. The row's countdown and
 * the check in open() use the same clock, found by the bag's id, so both go by the same time.
 */
#include "game/module/rewards/LvItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LvGiftModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"

void LvItem::initialize() {
  SimpleListItem::initialize();
  add(image("4/redBox", {56, 56}), {18, 5});
  name_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 300}), {92, 18});
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {410, 13});
  time_ = boxedCountdown(*this, {558, 16});
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("LvLiftWindow.seeIt")), {SIZE.x - 168, 9})
      ->on(TRIGGERED, this, &LvItem::open);
}

void LvItem::show(LimitBonusBagDataShort* bag) {
  // Without a bag the row keeps its former texts; open() checks for this case itself.
  if (!bag) return;
  name_->setText(StringUtil::substitute(localText("LvLiftWindow.lvgift"), bag->bagLvl));
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, bag->cost);
  time_->setClock(LvGiftModelLocator::clockOf(bag->bagID));
}

void LvItem::open() {
  if (!data()) return;
  const auto clock = TimerManager::getClock(LvGiftModelLocator::clockOf(data()->bagID));
  // A missing clock counts as an expired one: the player gets a message, and nothing is requested
  // or opened.
  if (!clock || clock->leftTime() <= 0) return TipManager::bubble(localText("LvLiftWindow.noBuy"));
  // The details are requested by id, and the window opens without waiting for them.
  LvllimitsaleCGMessage::CG_GET_LIMIT_SALE_BAG_DELTAIL(data()->bagID);
  WindowManager::showWindow(WindowType::WINDOW_LVREWARD);
}
