#include "game/module/adorn/AdornItems.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/core/StyleWather.h"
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
  SmallItemRender::initialize();
  dressAsItem(*this, {275, 92});
  cell().setPosition({7, 7});
  const SimpleLabelLook look{.maxWidth = 170};
  govern_ = add(make<SimpleLabel>(localText("Adorn.tongShu"), look), {100, 20});
  brave_ = add(make<SimpleLabel>(localText("Adorn.wuLi"), look), {100, 50});
}

void AdornItemRender::show(CommonItem* item) {
  SmallItemRender::show(item);
  const bool isThere = takesTap();
  cell().setVisible(isThere);
  for (const auto& value : {govern_, brave_}) value->setVisible(isThere);
  if (!isThere) return;
  item->bind(&CommonItem::baseAttrs, this, [this, item] {
    govern_->setText(UtilsAdorn::valueOf(*item, UtilsAdorn::GOVERN));
    brave_->setText(UtilsAdorn::valueOf(*item, UtilsAdorn::BRAVE));
  });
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
