#include "game/module/market/GoodsCard.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"

void GoodsCard::initialize() {
  constexpr float HEAD = 57, PICTURE = 168;
  add(make<WindowTile>(size_));
  add(image("1000/jishi-xiaoban", {size_.x, HEAD}));
  add(image("1000/dialog_line", {size_.x, 0}), {0, HEAD - 4});
  title_ =
      add(label("black-bf-24", "", {.align = Align::Center, .maxWidth = size_.x - 16}), {8, 13});
  title_->setShrinks(true);
  picture_ = add(make<ItemIcon>(Point{PICTURE, PICTURE}, ItemIcon::Stars::None),
                 {std::floor((size_.x - PICTURE) / 2), HEAD + 7});
}

void GoodsCard::setTitle(const std::string& title, Color color) {
  title_->setText(title);
  title_->setColor(color);
}

void GoodsCard::setGoods(const std::string& name, int amount, Color color) {
  setTitle(name + localText("common.x") + NumberFormatter::formatRound(amount), color);
}

std::string GoodsCard::materialName(int type) {
  return localText("MaterialWindow.typeName" + textOf(type));
}
