/*
 * Offers a cheer for one side of a match, showing the coupons to be won, the price and a button
 * that pays. Incoming data stores the match and node ids first, then sets the price from the gold
 * value and the wording from the side's group and the round. A press hands both ids to the
 * payment, and closing asks the server for the match again.
 */
#include "game/module/supreme/ZhuweiDoubleWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/SupremeType.h"

ZhuweiDoubleWindow::ZhuweiDoubleWindow() : Dialog("", 544, 400) {
  setTextures("supreme", "10", Memory::GivenBack);
}

void ZhuweiDoubleWindow::initialize() {
  constexpr float LEFT = 24, TOP = 66;
  Dialog::initialize();
  // Leaves 24 free on either side: 544 - 48 = 496.
  const float width = dialogWidth() - 2 * LEFT;
  const auto line = [&](const char* style, Color color, float y) {
    return add(label(style, "", {.color = color, .align = Align::Center, .maxWidth = width}),
               {LEFT, y});
  };
  const auto title = add(image("supreme_title_cheers"));
  title->setPosition({(dialogWidth() - title->width()) / 2, 4});
  add(image("supreme_bg_cheers", {width, 168}), {LEFT, TOP});
  tip_ = line("black-22", ColorUtil::LABEL_NORMAL, TOP + 16);
  coupons_ =
      add(make<SimpleLabel>(
              localText("Supreme.winnerGetCoupon"),
              SimpleLabelLook{.maxWidth = width, .align = Align::Center, .style = "black-30"}),
          {LEFT, TOP + 56});
  add(image("dialog_line", {width - 40, 0}), {LEFT + 20, TOP + 112});
  line("black-20", ColorUtil::LABEL_NORMAL, TOP + 128)
      ->setText(localText("Supreme.ifLoseReduceHalf"));
  price_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = width, .align = Align::Center, .style = "black-30"}),
          {LEFT, dialogHeight() - 130});
  // Lies almost on top of the price, at 276 against 270 in a height of 400; showPrice makes at
  // most one of them visible.
  toppest_ = line("black-22", ColorUtil::WHITE, dialogHeight() - 124);
  toppest_->setText(localText("Supreme.reachTheToppestMultiple"));
  cheer_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""),
               {(dialogWidth() - 152) / 2, dialogHeight() - 74});
  cheer_->on(TRIGGERED, this, &ZhuweiDoubleWindow::cheer);
}

void ZhuweiDoubleWindow::onData() {
  const auto* panel = data<CrosssupremeclientGCMessage::GC_CROSS_SUPREME_CHEERS_PANEL>();
  currentId_ = panel->id;
  nodeId_ = panel->nodeId;
  coupons_->setText(NumberFormatter::formatRound(panel->coupon));
  showPrice(panel->gold);
  showSide(panel->roundBet != 0);
}

// The sign of gold picks the state. At 50 the price shows and the button works; at 0 the button
// works with neither price nor notice; at -1 the button is disabled and only the notice shows.
void ZhuweiDoubleWindow::showPrice(int gold) {
  const bool isFree = gold == SupremeType::DOUBLEGOLD_FREE;
  cheer_->setEnabled(gold >= 0);
  cheer_->setText(localText(isFree ? "Supreme.btnZhuwei" : "Supreme.btnZhuweiDouble"));
  toppest_->setVisible(gold < 0);
  price_->setVisible(gold > 0);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, gold);
}

void ZhuweiDoubleWindow::showSide(bool isFinal) {
  // The group comes from the model's entry for nodeId_, so onData has to store that id before
  // calling this.
  const auto side = SupremeModelLocator::instance().getParticipantInfoDataById(nodeId_);
  // If the model has no such entry, the tip keeps the text it had.
  if (!side) return;
  // Any group other than red takes the blue name.
  const bool isRed = side->group == SupremeType::GROUP_RED;
  tip_->setText(StringUtil::substitute(
      localText(isFinal ? "Supreme.ifWinGetReward" : "Supreme.ifRisedGetReward"),
      localText(isRed ? "common.countryRed" : "common.countryBlue")));
}

void ZhuweiDoubleWindow::cheer() {
  // Both ids must be 0 or more. The match goes first and the node second, the same order as in the
  // request for the cheers panel.
  if (currentId_ >= 0 && nodeId_ >= 0)
    pay(*cheer_, ConsumeType::CROSS_SUPREME_CHEERS, {currentId_, nodeId_});
}

// Beneath it the match still shows how things stood before.
void ZhuweiDoubleWindow::closeDialog() {
  hide();
  // A negative id skips the request, but the dialog is hidden either way.
  if (currentId_ >= 0) CrosssupremeclientCGMessage::CG_CROSS_SUPREME_CONTEST_INFO(currentId_);
}
