/*
 * Extends the goods card by a line for the amount given. The title and the amount can be hidden
 * together, while the picture stays.
 */
#include "game/module/market/ChangeOutRender.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ItemType.h"

void ChangeOutRender::initialize() {
  GoodsCard::initialize();
  amount_ = add(label("black-30", "",
                      {.color = TITLE, .align = Align::Center, .maxWidth = GoodsCard::SIZE.x}),
                {0, 262});
}

// Null is allowed and blanks the title, picture and amount, so that nothing of the former material
// is left standing.
void ChangeOutRender::setData(const Ptr<BlackMarketExchangeConfigInfoData>& given) {
  setTitle(given ? materialName(given->typeOfMaterialForExchange) : "");
  setPicture(given ? MaterialType::getLargeIcon(given->typeOfMaterialForExchange) : "");
  amount_->setText(given ? NumberFormatter::formatRound(given->amountOfMaterialForExchange) : "");
}

void ChangeOutRender::showFonts(bool isShown) {
  showTitle(isShown);
  amount_->setVisible(isShown);
}
