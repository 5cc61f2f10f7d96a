#include "game/module/market/CouponRender.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/module/market/CouponTipRender.h"
#include "game/module/market/CouponWindow.h"

void CouponRender::initialize() {
  constexpr float BUTTON = 17, MIDDLE = SIZE.x / 2;
  GListItemRenderer::initialize();
  setSize(SIZE.x, SIZE.y);
  card_ = add(make<GoodsCard>(SIZE));
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
               {MIDDLE, 236});
  one_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("MaterialWindow.btnLabelExchange")),
             {BUTTON, 274});
  ten_ = add(
      button(StyleManager::STYLE_BUTTON_YELLOW, localText("MaterialWindow.btnLabelExchangeTen")),
      {BUTTON, 330});
  level_ = add(make<SimpleLabel>(localText("MaterialWindow.needLevel"),
                                 SimpleLabelLook{.align = Align::Center, .style = "black-20"}),
               {MIDDLE, 340});
  one_->on(TRIGGERED, this, [this] { ask(Times::One); });
  ten_->on(TRIGGERED, this, [this] { ask(Times::Ten); });
}

void CouponRender::show(CouponProductInfoData* product) {
  TipManager::unRegistTip(card_->picture());
  if (!product) return;
  const int level = PlayerModelLocator::instance().level;
  const bool isOpen = level >= product->availableLevel;
  card_->setTitle(product->title);
  showPicture(*product);
  price_->setCapital(CapitalType::TYPE_COUPON, product->exchange);
  one_->setEnabled(isOpen);
  ten_->setVisible(isOpen && Data::parse(product->extraInfo).flag("bat"));
  level_->setVisible(product->availableLevel > 1 && !isOpen);
  one_->setY(ten_->visible() || level_->visible() ? 274 : 302);
  level_->setText(textOf(product->availableLevel));
}

void CouponRender::showPicture(const CouponProductInfoData& product) {
  card_->setPicture(CouponTipRender::pictureOf(product));
  if (product.productType != CouponWindow::PRODUCT_TYPE_ITEM) return;
  TipManager::registTip(
      card_->picture(), [product] { return product; }, {}, CouponWindow::TipRender);
}

void CouponRender::ask(Times times) {
  if (!data()) return;
  const char* question =
      times == Times::One ? "MaterialWindow.dianquanTips" : "MaterialWindow.dianquanTenTips";
  TipManager::ask(
      StringUtil::substitute(localText(question), data()->exchange, data()->title),
      {localText("common.confirm"), [this, times, type = data()->productType,
                                     id = data()->productId] { exchange(times, type, id); }});
}

void CouponRender::exchange(Times times, int productType, int productId) {
  awaitAnswer(*ownerList(),
              times == Times::One
                  ? MaterialCGMessage::CG_COUPON_EXCHANGE(productType, productId)
                  : MaterialCGMessage::CG_COUPON_EXCHANGE_BAT(productType, productId),
              ApplicationCMD::GC_COUPON_EXCHANGE);
}
