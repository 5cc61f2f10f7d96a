/*
 * Shows what a prayer brought on an ItemCard, in a pop-up with a close button that the escape key
 * presses too.
 */
#include "game/module/card/ItemMaterialPopWindow.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/CardHeroInfo.h"

void ItemMaterialPopWindow::initialize() {
  CardPopWindow::initialize();
  card_ = add(make<ItemCard>(), {(SIZE.x - CardHeroInfo::SIZE.x) / 2, 24});
  const auto close =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("card.btnClose")), {138, 484});
  close->on(TRIGGERED, this, [this] { hide(); });
  escapePresses(*close);
}

void ItemMaterialPopWindow::onData() {
  const ItemMaterialOpening& shown = *data<ItemMaterialOpening>();
  // Taken over even when it is empty, so that the callback of an earlier opening doesn't stay
  // behind.
  onClosed = shown.onClosed;
  card_->setItem(shown.item);
}
