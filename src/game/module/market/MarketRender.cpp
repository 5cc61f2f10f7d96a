#include "game/module/market/MarketRender.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ItemType.h"
#include "game/module/market/MarketWindow.h"

void MarketRender::initialize() {
  GListItemRenderer::initialize();
  setSize(GoodsCard::SIZE.x, GoodsCard::SIZE.y);
  card_ = add(make<GoodsCard>());
  cost_ = add(make<SimpleLabel>("", SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
              {GoodsCard::SIZE.x / 2, 236});
  buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("MaterialWindow.btnLabelBuy")),
             {34, 270});
  buy_->setTouchable(false);  // the whole card is pressed
  on(TRIGGERED, this, &MarketRender::purchase);
}

void MarketRender::show(BazaarItemInfoData* goods) {
  if (!goods) return;
  card_->setGoods(MaterialType::getMaterialName(goods->materialType), goods->materialAmount,
                  ColorUtil::getColorByQuality(goods->quality));
  card_->setPicture(MaterialType::getLargeIcon(goods->materialType));
  cost_->setCapital(CapitalType::TYPE_SILVER, goods->silverCost);
  buy_->setEnabled(MarketWindow::LeftBuyTimes != 0);
}

void MarketRender::purchase() {
  if (!data()) return;
  if (PlayerModelLocator::instance().silver < data()->silverCost) {
    return TipManager::bubble(localText("dialog.dialogSilverNotEnough"), card_);
  }
  const std::string gain = MaterialType::getMaterialName(data()->materialType) + " +" +
                           NumberFormatter::formatRound(data()->materialAmount);
  buying_.end();
  NResponder::add(ApplicationCMD::GC_BUY_BAZAAR_ITEM_RESULT, buying_, [this, gain] {
    TipManager::bubble(gain, card_, {.size = 24});
    buying_.end();
  });
  awaitAnswer(*ownerList(), MaterialCGMessage::CG_BUY_BAZAAR_ITEM(data()->itemID),
              ApplicationCMD::GC_BUY_BAZAAR_ITEM_RESULT, [this] { buying_.end(); });
}
