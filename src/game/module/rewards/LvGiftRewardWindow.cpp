/*
 * Shows the contents, price and remaining time of one bag and lets the player buy it. bagID_ says
 * which bag is on view, with 0 for none: show() sets it, forget() clears it. Callbacks from the
 * clock and the payment carry the id they began with and compare it, because the bag may have
 * changed meanwhile.
 */
#include "game/module/rewards/LvGiftRewardWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LvGiftModelLocator.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"

LvGiftRewardWindow::LvGiftRewardWindow()
    : Dialog(localText("LvLiftWindow.nowTimeGift"), 545, 328) {}

void LvGiftRewardWindow::initialize() {
  Dialog::initialize();
  add(image("4/hourrewardBg", {497, 176}), {24, 66});
  contents_ = add(make<Bonus>(497.f, Bonus::Back::None), {24, 66});
  time_ = boxedCountdown(*this, {66, 260});
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {222, 257});
  buy_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("LvLiftWindow.buyGoto")), {326, 254});
  buy_->on(TRIGGERED, this, &LvGiftRewardWindow::buy);
  // Comes after the parts are made, since forget() uses all four of them.
  forget();
  always(ApplicationCMD::GC_LIMIT_SALE_BAG_DELTAIL, [this](const Ptr<LimitBonusBagData>& bag) {
    if (isShown()) show(*bag);
  });
  always(ApplicationCMD::GC_BUY_LIMIT_SALE_BAG_SUCCESS, [this] {
    if (isOpen()) closeDialog();
  });
}

void LvGiftRewardWindow::onClose() { forget(); }

void LvGiftRewardWindow::closeDialog() {
  Dialog::closeDialog();
  // A purchase and an expired clock both close through here, so they too lead back to the list of
  // bags.
  WindowManager::showWindow(WindowType::WINDOW_LVGIFT);
}

// What comes next may be another bag: until it is there, nothing can be bought.
void LvGiftRewardWindow::forget() {
  bagID_ = 0;
  contents_->setData({});
  price_->reset();
  time_->setVisible(false);
  buy_->setEnabled(false);
}

void LvGiftRewardWindow::show(const LimitBonusBagData& bag) {
  bagID_ = bag.bagID;
  contents_->setData(bag.bonus);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, bag.cost);
  buy_->setEnabled(true);
  time_->setVisible(true);
  // The id is captured by value: if the clock of bag 7 ends while bag 9 is on view, 9 differs from
  // 7 and the window stays open.
  time_->setClock(LvGiftModelLocator::clockOf(bag.bagID), [this, id = bag.bagID] {
    if (bagID_ == id) closeDialog();
  });
}

void LvGiftRewardWindow::buy() {
  // After closing, bagID_ is 0 and no longer equals the captured id, so a payment still being
  // confirmed learns that its bag is gone.
  pay(*buy_, ConsumeType::LV_GIFTBUY, {bagID_},
      {.isStillThere = [this, id = bagID_] { return bagID_ == id; },
       .until = ApplicationCMD::GC_BUY_LIMIT_SALE_BAG_SUCCESS});
}
