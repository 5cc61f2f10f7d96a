/*
 * Presents the coming battle as two cards with the coupons at stake beneath, and sells the
 * doubling of those coupons. The widgets are built once in initialize, and onData refills them
 * from GC_CONTEST_PANEL. Closing blanks both cards before hiding, so a later opening doesn't start
 * with former contestants.
 */
#include "game/module/crossArena/CrossArenaInformation.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Payment.h"
#include "game/constant/ConsumeType.h"
#include "game/module/crossArena/CrossArenaInfo.h"

void CrossArenaInformation::initialize() {
  Dialog::initialize();
  const float width = dialogWidth();
  const auto title = add(image("4/crossArena_title"));
  title->setPosition({std::floor((width - title->width()) / 2), -12});
  own_ = add(make<CrossArenaInfo>(), {30, 56});
  opponent_ = add(make<CrossArenaInfo>(), {width - 30 - CrossArenaInfo::WIDTH, 56});
  const auto versus = add(image("4/cross_vs"));
  // The cards start at 56 and are 150 high, so 56 + 75 = 131 is their middle, on which this
  // picture is centred.
  versus->setPosition({std::floor((width - versus->width()) / 2) - 5, 131 - versus->height() / 2});
  const auto line = [&](float y, Color color) {
    return add(label("black-22", "", {.color = color, .align = Align::Center, .maxWidth = width}),
               {0, y});
  };
  coupon_ = line(216, ColorUtil::LABEL_TITLE);
  line(250, ColorUtil::LABEL_NORMAL)->setText(localText("CrossAreana.intro"));
  double_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossAreana.awardTwo")),
                {width / 2 - 20, dialogHeight() - 80});
  double_->on(TRIGGERED, this, [this] { pay(*double_, ConsumeType::CROSS_AREA); });
  price_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = 140, .align = Align::Right, .style = "black-30"}),
          {width / 2 - 180, dialogHeight() - 78});
  // Both this note and price_ are right-aligned and end at width / 2 - 40 (-290 + 250 and -180 +
  // 140), so onData must show only one of them.
  most_ = add(label("black-20", localText("CrossAreana.mostAward"),
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 250}),
              {width / 2 - 290, dialogHeight() - 70});
}

void CrossArenaInformation::onData() {
  const auto* told = data<CrossarenaclientGCMessage::GC_CONTEST_PANEL>();
  // Any other number of contestants leaves the cards as they were. The first entry goes to the
  // player's own side.
  if (told->contestants.size() == 2) {
    own_->setData(*told->contestants[0]);
    opponent_->setData(*told->contestants[1]);
  }
  coupon_->setText(localText("CrossAreana.coupon") + "+" +
                   NumberFormatter::formatRound(told->coupon));
  const bool canDouble = told->canDouble != 0;
  double_->setEnabled(canDouble);
  price_->setVisible(canDouble);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, told->doubleGold);
  most_->setVisible(!canDouble);
}

void CrossArenaInformation::closeDialog() {
  own_->freeData();
  opponent_->freeData();
  hide();
}
