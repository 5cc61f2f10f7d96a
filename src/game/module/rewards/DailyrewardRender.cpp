/*
 * Puts a spinning reel in a box with a caption below. The drawn amount is kept aside while the
 * reel turns, so the caption doesn't give it away early.
 */
#include "game/module/rewards/DailyrewardRender.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "platform/data/Numbers.h"

void DailyrewardRender::initialize() {
  constexpr float REEL = DailyrewardRoll::SIZE;
  add(image("itemBox", SIZE));
  const Point place{(SIZE.x - REEL) / 2, 10};
  add(image("itemIcon_bg", {REEL, REEL}), place);
  reel_ = add(make<DailyrewardRoll>(), place);
  label_ = add(label("black-22", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = SIZE.x}),
               {0, 141});
}

void DailyrewardRender::reset() {
  // With no icon noted, a report from another reel can't match before the next rollTo().
  icon_.clear();
  label_->setText(localText(words_));
  reel_->setIcons(icons_);
}

bool DailyrewardRender::rollTo(int icon, int amount, Time delay) {
  // Kept as text, the form in which the reel looks up its symbols and reports its rest.
  icon_ = textOf(icon);
  amount_ = amount;
  return reel_->rollTo(icon_, delay);
}

void DailyrewardRender::rested(const std::string& icon) {
  if (icon == icon_) label_->setText(textOf(amount_) + localText(words_));
}
