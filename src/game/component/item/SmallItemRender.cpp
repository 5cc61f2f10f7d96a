/*
 * Shows one cell of a bag, whose box stays while the icon comes and goes with the item.
 */
#include "game/component/item/SmallItemRender.h"

#include "game/common/managers/StyleManager.h"
#include "game/component/item/ItemIcon.h"

void SmallItemRender::initialize() {
  constexpr float RIM = 3;  // the glow lies around the cell
  GListItemRenderer::initialize();
  setSkin(State::Up, image("itemBox", {SIZE, SIZE}));
  cell_ = add(make<Container>());
  icon_ = cell_->add(make<ItemIcon>(Point{SIZE, SIZE}, ItemIcon::Stars::Small, ItemIcon::Count));
  glow_ = cell_->add(image("itemBox_selected", {SIZE + 2 * RIM, SIZE + 2 * RIM}), {-RIM, -RIM});
  // It lies over the icon and would otherwise catch the touches.
  glow_->setTouchable(false);
}

void SmallItemRender::show(CommonItem* item) {
  // False for no item and for a negative index, so item is not null where it is bound below.
  const bool isThere = takesTap();
  icon_->setVisible(isThere);
  icon_->setItem(isThere ? item : nullptr);
  if (isThere) item->bind(&CommonItem::count, this, [this, item] { icon_->setItem(item); });
}

void SmallItemRender::setSelected(bool selected) {
  GListItemRenderer::setSelected(selected);
  // glow_ is null until initialize() has made it.
  if (glow_) glow_->setVisible(isSelected());
}
