/*
 * Builds a card face from layered pictures, with a title, a picture and a name on top. initialize
 * makes the layers once, and setItem fills the three changing parts, which exist only after that.
 */
#include "game/module/card/ItemCard.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/constant/ItemType.h"

void ItemCard::initialize() {
  constexpr int MATERIAL_BACK = 4;
  constexpr Point FACE = CardHeroInfo::SIZE, PICTURE{140, 140};
  add(image("5100/card_bg_" + textOf(MATERIAL_BACK), FACE));
  add(image("5100/bg_cardpray_material", {FACE.x - 60, FACE.x - 60}), {30, 80});
  add(image("5100/card_case", FACE));
  for (const float y : {14.f, 342.f}) add(image("namebg", {FACE.x - 24, 48}), {12, y});
  const LabelLook look{.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = FACE.x};
  title_ = add(label("black-30", "", look), {0, 24});
  picture_ = add(make<GIcon>(PICTURE), {(FACE.x - PICTURE.x) / 2, 134});
  name_ = add(label("black-24", "", look), {0, 350});
  // item.name is read as markup, so markup signs in it count as such.
  name_->setMarkup(true);
  setViewPort(Rect{0, 0, FACE.x, FACE.y});
}

void ItemCard::setItem(const CardItem& item) {
  // Kind 1 is a material and 2 an item. Another value, such as the default 0, gives an empty title
  // and no picture, but still the name.
  enum { Material = 1, Item };
  name_->setText(item.name);
  const bool isMaterial = item.specialCardType == Material, isItem = item.specialCardType == Item;
  title_->setText(isMaterial ? localText("card.materialCard")
                  : isItem   ? localText("card.itemCard")
                             : "");
  // The icon of a material is a number written as text, that of an item the name of its picture.
  // An item without one gets an empty source instead of a path made from nothing.
  picture_->setSource(isMaterial ? MaterialType::getLargeIcon(integerOf(item.icon))
                      : isItem && !item.icon.empty() ? ResourcePath::getItemImage(item.icon)
                                                     : std::string());
}
