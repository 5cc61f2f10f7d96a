/*
 * Draws one product of the temporary shop and sells it. show() fills the row from the product,
 * while the buy button starts a payment and, once paid, marks the product in bought_. That record
 * belongs to the window and is shared by its rows, so the next show() of the same product can find
 * the mark and celebrate the purchase.
 */
#include "game/module/activities/TemporaryShopRender.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/module/activities/TemporaryShopWindow.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float SHELF = 3;  // where a product's picture stands
}

void TemporaryShopRender::initialize() {
  constexpr float LEFT = 98, BUTTON = 152;
  SimpleListItem::initialize();
  picture_ = add(make<GIcon>(Point{82, 82}), {3, SHELF});
  soldOut_ = add(image("4/shop_icon_havebuy"), {3, SHELF});
  title_ =
      add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 244}), {LEFT, 8});
  title_->setShrinks(true);
  add(image("dialog_line", {250, 0}), {LEFT, 42});
  price_ = add(make<SimpleLabel>(), {LEFT - 10, 52});
  limit_ = add(make<SimpleLabel>(localText("TemporaryShop.limitPurchase")), {LEFT + 104, 54});
  unlimited_ = add(label("black-20", localText("TemporaryShop.NolimitPurchase")), {LEFT + 104, 53});
  buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("TemporaryShop.buy")),
             {SIZE.x - BUTTON - 6, 20});
  buy_->on(TRIGGERED, this, [this] {
    if (!data()) return;
    // Taken by value before paying, because the row may show another product by the time the
    // payment is through.
    const int product = data()->rewardId;
    pay(*buy_, ConsumeType::TEMPORARY_SHOP, {TemporaryShopWindow::IntentionId, product},
        {.onPaid = [=, this] { bought_[product].ask(); }});
  });
}

void TemporaryShopRender::show(TemporaryShopProductData* product) {
  // The tip of the former product has to go first, even when no new product follows.
  TipManager::unRegistTip(*picture_);
  if (!product) return;
  picture_->setSource(ResourcePath::getTemporaryShopRender(product->icon));
  title_->setText(product->title);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, product->price);
  // The count only matters with a limit. At 3 of 3 a limited product shows a red 3/3, turns grey
  // and cannot be bought; an unlimited one with the same numbers stays on sale.
  const bool isLimited = product->limited == 1, isSoldOut = product->count >= product->max;
  unlimited_->setVisible(!isLimited);
  limit_->setVisible(isLimited);
  limit_->setText(textOf(product->count) + "/" + textOf(product->max));
  limit_->setContentColor(isSoldOut ? ColorUtil::RED : ColorUtil::GREEN);
  buy_->setEnabled(!isLimited || !isSoldOut);
  soldOut_->setVisible(isLimited && isSoldOut);
  picture_->setEffect(isLimited && isSoldOut ? Effect::Grey : Effect::None);
  std::string tips;
  for (const std::string& line : product->tips) tips += (tips.empty() ? "" : "\n") + line;
  if (!tips.empty()) TipManager::registTip(*picture_, [tips] { return tips; });
  // Looked up by product and not by row, so the effect appears wherever the product is shown now.
  const bool isBought = bought_[product->rewardId].arrive(*picture_, {"star_selected"},
                                                          {.count = 14, .size = 22, .height = 90});
  if (!isBought) return;
  picture_->setY(SHELF - 24);  // it jumps off the shelf
  tween(*picture_, {.y = SHELF}, 700ms, {.ease = Ease::bounceInOut});
}
