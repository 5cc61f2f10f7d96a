#include "game/module/market/CouponTipRender.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/ItemType.h"
#include "game/module/market/CouponWindow.h"

std::string CouponTipRender::pictureOf(const CouponProductInfoData& product) {
  if (product.productType == CouponWindow::PRODUCT_TYPE_MATERIAL)
    return MaterialType::getLargeIcon(integerOf(product.iconId));
  const bool isItem = product.productType == CouponWindow::PRODUCT_TYPE_ITEM;
  return isItem ? ResourcePath::getItemImage(product.iconId) : "";
}

void CouponTipRender::initialize() {
  back_ = add(image("tip_bg", size_, {13, 13, 74, 74}), offset_);
  icon_ = add(make<GIcon>(Point{70, 70}), {18, 18});
  name_ = add(label("black-22", "", {.maxWidth = size_.x - 116}), {101, 67});
  name_->setShrinks(true);
  description_ = add(label("black-20", "", {.maxWidth = 271}), {15, 104});
}

void CouponTipRender::onData() {
  const auto* product = data<CouponProductInfoData>();
  icon_->setSource(product ? pictureOf(*product) : "");
  name_->setText(product ? product->title : "");
  description_->setText(product ? product->tip : "");
  back_->setHeight(description_->y() + description_->height() + 20 - offset_.y);
}
