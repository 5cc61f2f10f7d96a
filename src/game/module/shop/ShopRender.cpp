/*
 * Draws one piece of the shop, adding a count of those held and a mark for those bought. The count
 * depends on ShopUtils::bestRarity, which must be up to date when a row is filled.
 */
#include "game/module/shop/ShopRender.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/module/shop/ShopUtils.h"

void ShopRender::initialize() {
  ItemRow::initialize();
  held_ = add(make<Container>(), {184, 66});
  held_->add(image("4/shop_bg_have"));
  number_ = held_->add(label("black-16", "", {.align = Align::Center, .maxWidth = 58}), {0, 0});
  bought_ = add(image("4/shop_icon_havebuy"), {5, 5});
}

void ShopRender::show(ShopItem* item) {
  ItemRow::show(item);
  held_->setVisible(item && item->rarity == ShopUtils::bestRarity);
  // Cleared before the check for null, so that a row which had a bought piece keeps no mark.
  bought_->setVisible(false);
  line().icon().setEffect(Effect::None);
  if (!item) return;
  // With two held and five heroes this reads 2/5.
  number_->setText(textOf(ShopUtils::heldBy(*item)) + "/" +
                   textOf(PlayerModelLocator::instance().heros.size()));
  item->bind(&ShopItem::state, this, [this](int state) {
    bought_->setVisible(state > 0);
    line().icon().setEffect(state > 0 ? Effect::Grey : Effect::None);
  });
}
