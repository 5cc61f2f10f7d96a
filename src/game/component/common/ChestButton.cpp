#include "game/component/common/ChestButton.h"

#include "game/common/managers/StyleManager.h"
#include "game/component/core/StyleWather.h"
#include "platform/data/Numbers.h"

void ChestButton::initialize() {
  GButton::initialize();
  StyleWather::styleButton(*this, &StyleManager::findTexture, picture_);
  const float side = width();
  count_ = add(
      label("blackgrow-30", "", {.color = rgb(0xffbb01), .align = Align::Center, .maxWidth = side}),
      {0, height() - covered_});
  full_ = add(image("4/js-man"));
  full_->setPosition({side - full_->width(), 0});
  setCount(0);
}

void ChestButton::setCount(int count, int most) {
  count_->setText("×" + textOf(count));
  full_->setVisible(most > 0 && count >= most);
  setEnabled(count > 0);
}
