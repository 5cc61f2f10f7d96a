#include "game/module/supreme/SupremeRewardDoubleWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/SupremeType.h"

void SupremeRewardDoubleWindow::initialize() {
  constexpr float PRICE_WIDTH = 120;
  SupremeDialogBase::initialize();
  const Point act{(dialogWidth() - 152) / 2, dialogHeight() - 74};
  coupons_ = addLine(LOWER + 12, ColorUtil::LABEL_NORMAL);
  coupons_->setMarkup(true);
  toppest_ = addLine(LOWER + 42, ColorUtil::WHITE);
  toppest_->setText(localText("Supreme.reachTheToppestMultiple"));
  price_ = add(
      make<SimpleLabel>(
          "", SimpleLabelLook{.maxWidth = PRICE_WIDTH, .align = Align::Right, .style = "black-30"}),
      act - Point{PRICE_WIDTH + 22, -4});
  multiply_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Supreme.rewardDouble")), act);
  multiply_->on(TRIGGERED, this, &SupremeRewardDoubleWindow::multiply);
}

void SupremeRewardDoubleWindow::onData() {
  const auto* panel = data<Panel>();
  currentId_ = panel->id;
  if (panel->contestants.size() == 2) showContestants(panel->contestants);
  coupons_->setText(StringUtil::substitute(localText("Supreme.multipleCouponCount"),
                                           NumberFormatter::formatRound(panel->coupon)));
  const int gold = panel->doubleGold;
  const bool isToppest = gold == SupremeType::DOUBLEGOLD_TOPPEST;
  multiply_->setEnabled(panel->canDouble == 1 && !isToppest);
  toppest_->setVisible(isToppest);
  price_->setVisible(!isToppest && gold != SupremeType::DOUBLEGOLD_FREE);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, gold);
}

void SupremeRewardDoubleWindow::multiply() {
  if (currentId_ >= 0) pay(*multiply_, ConsumeType::CROSS_SUPREME_MULTIPLE, {currentId_});
}
