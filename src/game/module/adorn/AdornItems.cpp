#include "game/module/adorn/AdornItems.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/core/StyleWather.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ItemType.h"
#include "game/module/adorn/UtilsAdorn.h"

void AdornTabRender::initialize() {
  GListItemRenderer::initialize();
  StyleWather::styleButton(*this, &StyleManager::findTexture, "hero_switch_btn", {109, 100});
  icon_ = add(make<Picture>(), {14, 10});
}

void AdornTabRender::show(const int* tab) {
  if (tab) icon_->setTexture(StyleManager::texture("4/orna_" + textOf(*tab)));
  icon_->setVisible(tab != nullptr);
}

void AdornItemRender::initialize() {
  constexpr float ICON = 78, RIM = 3;
  SimpleListItem::initialize();
  icon_ = add(make<ItemIcon>(Point{ICON, ICON}, ItemIcon::Stars::Small, ItemIcon::Count), {7, 7});
  glow_ = add(image("itemBox_selected", {ICON + 2 * RIM, ICON + 2 * RIM}), {7 - RIM, 7 - RIM});
  const SimpleLabelLook look{.maxWidth = 170};
  govern_ = add(make<SimpleLabel>(localText("Adorn.tongShu"), look), {100, 20});
  brave_ = add(make<SimpleLabel>(localText("Adorn.wuLi"), look), {100, 50});
}

void AdornItemRender::show(CommonItem* item) {
  const bool isThere = takesTap();
  for (const Ptr<Node>& shown : {Ptr<Node>(icon_), Ptr<Node>(govern_), Ptr<Node>(brave_)})
    shown->setVisible(isThere);
  setSelected(isSelected());
  if (!isThere) return;
  item->bind(&CommonItem::count, this, [this, item] { icon_->setItem(item); });
  item->bind(&CommonItem::baseAttrs, this, [this, item] {
    govern_->setText(UtilsAdorn::valueOf(*item, UtilsAdorn::GOVERN));
    brave_->setText(UtilsAdorn::valueOf(*item, UtilsAdorn::BRAVE));
  });
}

void AdornItemRender::setSelected(bool selected) {
  SimpleListItem::setSelected(selected && takesTap());
  if (glow_) glow_->setVisible(isSelected());
}

void AdornSmallItemRender::initialize() {
  SmallItemRender::initialize();
  worn_ = add(image("equip_cur"));
  worn_->setTouchable(false);
}

void AdornSmallItemRender::show(CommonItem* item) {
  SmallItemRender::show(item);
  worn_->setVisible(takesTap() && item->bagId == ItemType::ITEM_HERO_EQUIP);
}
