#include "game/module/card/ItemMaterialPopWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/constant/ItemType.h"

void ItemMaterialPopWindow::initialize() {
  constexpr int MATERIAL_BACK = 4;
  constexpr Point FACE = CardHeroInfo::SIZE, CORNER{(SIZE.x - FACE.x) / 2, 24}, PICTURE{140, 140};
  CardPopWindow::initialize();
  add(image("5100/card_bg_" + textOf(MATERIAL_BACK), FACE), CORNER);
  add(image("5100/bg_cardpray_material", {FACE.x - 60, FACE.x - 60}), CORNER + Point{30, 80});
  add(image("5100/card_case", FACE), CORNER);
  for (const float y : {14.f, 342.f})
    add(image("namebg", {FACE.x - 24, 48}), CORNER + Point{12, y});
  const LabelLook look{.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = FACE.x};
  title_ = add(label("black-30", "", look), CORNER + Point{0, 24});
  picture_ = add(make<GIcon>(PICTURE), CORNER + Point{(FACE.x - PICTURE.x) / 2, 134});
  name_ = add(label("black-24", "", look), CORNER + Point{0, 350});
  name_->setMarkup(true);
  add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("card.btnClose")), {138, 484})
      ->on(TRIGGERED, this, [this] { hide(); });
}

void ItemMaterialPopWindow::onData() {
  enum { Material = 1, Item };
  const ItemMaterialOpening& shown = *data<ItemMaterialOpening>();
  onClosed = shown.onClosed;
  name_->setText(shown.name);
  const bool isMaterial = shown.specialCardType == Material, isItem = shown.specialCardType == Item;
  title_->setText(isMaterial ? localText("card.materialCard")
                  : isItem   ? localText("card.itemCard")
                             : "");
  picture_->setSource(isMaterial ? MaterialType::getLargeIcon(integerOf(shown.icon))
                      : isItem && !shown.icon.empty() ? ResourcePath::getItemImage(shown.icon)
                                                      : std::string());
}
