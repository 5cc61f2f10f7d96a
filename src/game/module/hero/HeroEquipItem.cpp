/*
 * Draws one equipment place: a sign for the place and over it the icon of what is worn there.
 * placeOf() gathers the record, show() draws it, and setOpen() chooses the sign's texture and the
 * tip. The adornment place follows the hero's adornState, while the others are always open.
 */
#include "game/module/hero/HeroEquipItem.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/item/ItemIcon.h"

Ptr<EquipPlace> HeroEquipItem::placeOf(const Ptr<UserHeroData>& hero, int position) {
  const auto place = std::make_shared<EquipPlace>();
  place->position = position;
  place->hero = hero;
  const auto worn = ItemModelLocator::instance().getEquipByPosition(hero->heroUUID, position);
  // An empty place keeps a null item, by which show() hides the icon.
  if (!worn.empty()) place->item = worn.front();
  return place;
}

void HeroEquipItem::initialize() {
  constexpr float SIZE = 70;
  GListItemRenderer::initialize();
  const Point corner = middle() - Point{SIZE / 2, SIZE / 2};
  sign_ = add(image("1100/zb_1", {SIZE, SIZE}), corner);
  icon_ = add(make<ItemIcon>(Point{SIZE, SIZE}, ItemIcon::Stars::Small), corner);
  setSize(2 * middle().x, 2 * middle().y);
}

void HeroEquipItem::show(EquipPlace* place) {
  // The same renderer can be given another place, and the former hero's adornState must not go on
  // changing its sign.
  bound_.end();
  sign_->setVisible(place != nullptr);
  icon_->setVisible(place && place->item);
  if (!place) return;
  const auto piece =
      ItemModelLocator::instance().getSuitHiddenItemByPosition(place->item, place->position);
  icon_->setItem(piece ? piece.get() : place->item.get());  // of a set, what lies in this place
  if (place->position != ItemType::POSITION_ADORN) return setOpen(true);
  place->hero->bind(&UserHeroData::adornState, bound_, [this](bool isOpen) { setOpen(isOpen); });
}

void HeroEquipItem::setOpen(bool isOpen) {
  isOpen_ = isOpen;
  sign_->setTexture(
      StyleManager::texture("1100/zb_" + textOf(data()->position) + (isOpen ? "" : "_disable")));
  // Removes the tip that a closed place may have left on this renderer.
  if (isOpen) return TipManager::unRegistTip(*this);
  TipManager::registTip(*this, [] { return localText("HeroWindow.adornTip"); });
}
