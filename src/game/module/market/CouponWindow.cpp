#include "game/module/market/CouponWindow.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/module/market/CouponRender.h"
#include "game/module/market/CouponTipRender.h"

void CouponWindow::initialize() {
  TabWindow::initialize();
  TipRender = make<CouponTipRender>();
  coupons_ = add(make<SimpleLabel>(localText("MaterialWindow.myCoupon")), {34, 18});
  add(label("black-bf-22", localText("MaterialWindow.getCouponFromArena"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 880}),
      {28, 18});
  products_ = add(list<CouponRender>({780, CouponRender::SIZE.y}, horizontal(12)), {80, 66});
  addArrows(*products_);
  PlayerModelLocator::instance().bind(&PlayerModelLocator::coupon, this, [this](int coupons) {
    coupons_->setCapital(CapitalType::TYPE_COUPON, coupons, SimpleLabel::Side::Right);
  });
  always(ApplicationCMD::GC_COUPON_PANEL, [this](const List<CouponProductInfoData>& products) {
    products_->fill(products, Select::None);
  });
  always(ApplicationCMD::GC_COUPON_EXCHANGE, &CouponWindow::exchanged);
  opensOn(ApplicationCMD::GC_COUPON_PANEL, &MaterialCGMessage::CG_COUPON);
}

// Whatever lacks a blueprint leads here, and blueprints come first.
void CouponWindow::onOpen() { products_->setScrollPosition({}); }

// What can be had only once goes.
void CouponWindow::exchanged(const std::string& info, const std::string& extraInfo) {
  TipManager::bubble(info, products_, {.size = 24});
  const Data extra = Data::parse(extraInfo);
  if (!extra.has("isShow") || !extra.has("templateId") || extra.flag("isShow")) return;
  auto& products = products_->all();
  const auto gone = std::ranges::find(products.entries(), extra.integer("templateId"),
                                      &CouponProductInfoData::productId);
  if (gone == products.end()) return;
  products.remove(static_cast<int>(gone - products.begin()));
}
