/*
 * Shows what a chest holds and lets the player ask for it. Incoming data sets the stop's id, the
 * pictures and the row of bonuses; the button then sends the request and announces the stop with
 * its pictures, for whoever shows the prize.
 */
#include "game/module/expedition/ExpeditionGiftBoxWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Capital.h"
#include "game/net/protocol/Expedition.h"

ExpeditionGiftBoxWindow::ExpeditionGiftBoxWindow()
    : Dialog(localText("Expedition.GiftBoxRandom"), 544, 430) {}

void ExpeditionGiftBoxWindow::initialize() {
  constexpr float PITCH = 120, CHEST = 130;
  Dialog::initialize();
  const float width = dialogWidth() - 48;
  const auto box = add(make<Container>(), {24, 66});
  box->add(image("windowBox2", {width, 280}));
  box->add(image("4/item_light", {CHEST + 60, CHEST + 60}), {(width - CHEST) / 2 - 30, -24});
  box->add(image("4/js-baoxiangda", {CHEST, CHEST}), {(width - CHEST) / 2, 6});
  bonuses_ = box->add(make<Bonus>(width, Bonus::Back::None, PITCH), {0, 118});
  receive_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Expedition.btnGetAward")),
                 {(dialogWidth() - 152) / 2, dialogHeight() - 74});
  receive_->on(TRIGGERED, this, &ExpeditionGiftBoxWindow::receive);
}

void ExpeditionGiftBoxWindow::onData() {
  const auto* chest = data<ExpeditionGCMessage::GC_CHESTS_PANEL>();
  barId_ = chest->barId;
  pictures_ = picturesOf(chest->bonuses);
  bonuses_->setData(chest->bonuses);
  receive_->setEnabled(!chest->bonuses.empty());
}

void ExpeditionGiftBoxWindow::receive() {
  // Zero is the value before any chest has come, so nothing is sent.
  if (barId_ <= 0) return;
  // Switched off before sending, so that a second tap can't ask again; onData switches it on for
  // the next chest that isn't empty.
  receive_->setEnabled(false);
  if (ExpeditionCGMessage::CG_DRAW_CHESTS_BONUS(barId_)) {
    NResponder::dispatch(CHEST_ASKED, barId_, pictures_);
  }
  hide();
}
