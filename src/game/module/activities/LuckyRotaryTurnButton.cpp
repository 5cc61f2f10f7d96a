/*
 * Lays two faces and a price line over a styled button to tell what a press will do. The numbers
 * given to setData are only stored; setState picks the face and writes the price line from them,
 * so setData has to come first.
 */
#include "game/module/activities/LuckyRotaryTurnButton.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/CapitalType.h"
#include "game/module/activities/LuckyRotaryWindow.h"

void LuckyRotaryTurnButton::initialize() {
  GButton::initialize();
  StyleWather::styleButton(*this, &StyleManager::findTexture, "btn_turn");
  // Centres a picture across the button, with its middle at the given height.
  const auto face = [this](const char* texture, float middle) {
    const auto made = add(image(texture));
    made->setPosition({(width() - made->width()) / 2, middle - made->height() / 2});
    return made;
  };
  begin_ = face("luckyrotary_begin", 48);
  receive_ = face("luckyrotary_receive", height() / 2);
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = width(), .align = Align::Center}),
               {0, 80});
}

void LuckyRotaryTurnButton::setData(int goldCost, int freeCount) {
  goldCost_ = goldCost;
  freeCount_ = freeCount;
}

void LuckyRotaryTurnButton::setState(int state) {
  const bool canTurn = state == LuckyRotaryWindow::STATE_BEGIN;
  begin_->setVisible(canTurn);
  receive_->setVisible(!canTurn);
  price_->setVisible(canTurn);
  // Free turns go before gold: with 2 free turns and a cost of 50 the line shows the 2.
  if (freeCount_ > 0) {
    price_->reset();
    price_->setTitle(localText("LuckyRotary.leftFreeTimes"));
    price_->setText(textOf(freeCount_));
  } else {
    price_->setTitle(localText("LuckyRotary.goldCost"));
    price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, goldCost_);
  }
}
