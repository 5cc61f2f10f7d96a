/*
 * Lists the player's gems beside a panel that shows the picked one, and asks the server to set it
 * into the weapon whose id came with the window's data. A pick goes from the list to the panel;
 * the panel's TRIGGERED brings its gem back to setIn(), which checks it against the store before
 * it sends the request.
 */
#include "game/module/gem/WeaponInlayWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/item/ItemChoice.h"
#include "game/module/gem/WeaponInlayDesc.h"
#include "game/net/protocol/Gem.h"
#include "game/net/protocol/Weapon.h"

void WeaponInlayWindow::initialize() {
  constexpr Point SIZE{858, 547};
  TextureWindow::initialize();
  add(image("windowBg", SIZE));
  setViewPort(Rect{0, 0, SIZE.x, 504});
  cells_ = add(list<GemRender>({286, 400}, tiled(16)), {44, 66});
  panel_ = add(make<WeaponInlayDesc>(), {342, 62});
  cells_->on(PICKED, this, [this] { panel_->setData(cells_->selected()); });
  panel_->on(TRIGGERED, this, [this] { setIn(panel_->gem()); });
  addCloseButton("close", {SIZE.x - 46, -10});
}

void WeaponInlayWindow::onData() { weaponID_ = data<WeaponInfoData>()->weaponID; }

void WeaponInlayWindow::onOpen() {
  constexpr std::size_t MIN_SHOW_LENGTH = 12;
  const auto gems = ItemModelLocator::instance().getFilterGemArr();
  cells_->fill(withEmptyCells(gems, MIN_SHOW_LENGTH), Select::None);
  if (!gems.empty()) cells_->setSelectedIndex(0);
  // Filled directly, since with no gems nothing gets selected and the panel has to be told so with
  // null.
  panel_->setData(gems.empty() ? nullptr : gems.front());
}

void WeaponInlayWindow::onClose() { cells_->reset(); }

void WeaponInlayWindow::setIn(const CommonItem& gem) {
  if (weaponID_ == 0) return;
  // The request names the gem by index alone, so the uuid must still be found at that index, or
  // another gem that has come to lie there would be used.
  if (ItemModelLocator::instance().holds(ItemType::ITEM_GEMS, gem.index, gem.uuid)) {
    GemCGMessage::CG_GEM_INLAY_EXT(weaponID_, gem.index);
  } else {
    TipManager::bubble(localText("consume.changed"));
  }
  hide();
}
