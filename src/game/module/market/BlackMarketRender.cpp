/*
 * Shows one material on offer and, when pressed, asks to exchange the material now given for it.
 * What is given and whether exchanges are locked come from the static state of BlackMarketWindow;
 * what is wanted is the cell's own data. The answer comes back as an event that is heard by each
 * cell, and the cell that matches it bubbles the gain.
 */
#include "game/module/market/BlackMarketRender.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ItemType.h"
#include "game/module/market/BlackMarketWindow.h"

void BlackMarketRender::initialize() {
  GListItemRenderer::initialize();
  setSize(GoodsCard::SIZE.x, GoodsCard::SIZE.y);
  card_ = add(make<GoodsCard>());
  exchange_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("MaterialWindow.btnLabelExchange")),
          {34, 260});
  exchange_->setTouchable(false);  // the whole card is pressed
  on(TRIGGERED, this, &BlackMarketRender::exchange);
  // The event carries true when exchanges are allowed, the opposite sense of isLocked.
  NResponder::add(ApplicationCMD::CLOCK_UNLOCK, this,
                  [this](bool isOpen) { exchange_->setEnabled(isOpen); });
  NResponder::add(ApplicationCMD::GC_BLACK_MARKET_EXCHANGE, this, &BlackMarketRender::exchanged);
}

void BlackMarketRender::show(MaterialExchangeInfoData* goods) {
  if (!goods) return;
  card_->setGoods(GoodsCard::materialName(goods->materialType), goods->materialAmount);
  card_->setPicture(MaterialType::getLargeIcon(goods->materialType));
  // The cell may be filled long after the last CLOCK_UNLOCK, so it takes the present state from
  // the flag.
  exchange_->setEnabled(!BlackMarketWindow::isLocked);
}

void BlackMarketRender::exchange() {
  const auto given = BlackMarketWindow::GetCurrentData();
  // The press lands on the card, not on the button, so a disabled button does not stop it and the
  // lock has to be checked here.
  if (!data() || !given || BlackMarketWindow::isLocked) return;
  awaitAnswer(*ownerList(),
              MaterialCGMessage::CG_BLACK_MARKET_EXCHANGE(given->typeOfMaterialForExchange,
                                                          data()->materialType),
              ApplicationCMD::GC_BLACK_MARKET_EXCHANGE);
}

void BlackMarketRender::exchanged(int type, int count) {
  // Without these checks, one exchange would raise a bubble in other cells too, or in one that is
  // not on show.
  if (!data() || data()->materialType != type || !isOnStage()) return;
  TipManager::bubble(GoodsCard::materialName(type) + " +" + NumberFormatter::formatRound(count),
                     exchange_, {.size = 24, .color = GoodsCard::TITLE});
}
