#include "game/module/expedition/ExpeditionGiftBoxWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Capital.h"
#include "game/net/protocol/Expedition.h"

ExpeditionGiftBoxWindow::ExpeditionGiftBoxWindow()
    : Dialog(localText("Expedition.GiftBoxRandom")) {}

void ExpeditionGiftBoxWindow::initialize() {
  constexpr float PITCH = 120;
  Dialog::initialize();
  const float width = dialogWidth() - 48;
  const auto box = add(make<Container>(), {24, 66});
  box->add(image("windowBox2", {width, 224}));
  box->add(image("4/item_light"), {width / 2 - 130, -18});
  bonuses_ = box->add(make<Bonus>(width, Bonus::Back::None, PITCH), {0, 62});
  receive_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Expedition.btnGetAward")),
                 {(dialogWidth() - 152) / 2, dialogHeight() - 74});
  receive_->on(TRIGGERED, this, &ExpeditionGiftBoxWindow::receive);
}

void ExpeditionGiftBoxWindow::onData() {
  const auto* chest = data<ExpeditionGCMessage::GC_CHESTS_PANEL>();
  barId_ = chest ? chest->barId : 0;
  bonuses_->setData(chest ? chest->bonuses : List<BonusInfoData>());
  receive_->setEnabled(chest && !chest->bonuses.empty());
}

void ExpeditionGiftBoxWindow::receive() {
  if (barId_ <= 0) return;
  receive_->setEnabled(false);
  ExpeditionCGMessage::CG_DRAW_CHESTS_BONUS(barId_);
  hide();
}
