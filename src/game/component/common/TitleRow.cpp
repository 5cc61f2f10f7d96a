/*
 * Lays a centred title and two marks over a button dressed in the same look. One TitleLook gives
 * the size of both, so the title fits the row. The show and setChosen methods need the label made
 * in initialize.
 */
#include "game/component/common/TitleRow.h"

#include "game/common/managers/StyleManager.h"
#include "game/component/core/StyleWather.h"

void TitleOfRow::initialize() {
  constexpr float MARGIN = 12;
  const float width = look_.size.x - 2 * MARGIN;
  name_ =
      add(label("black-22", "", {.color = look_.plain, .align = Align::Center, .maxWidth = width}),
          {MARGIN, 0});
  name_->setShrinks(true);
  name_->setMarkup(true);
  hot_ = add(image("eventtip_hot"));
  new_ = add(image("eventtip_new"));
  setTouchable(false);
}

void TitleOfRow::dress(Button& row) const {
  StyleWather::styleButton(row, &StyleManager::findTexture, look_.picture, look_.size);
}

void TitleOfRow::show(const std::string& title, TitleMark mark) {
  name_->setText(title);
  // Centred anew for each title, as its height can change with the text.
  name_->setY(std::trunc((look_.size.y - name_->height()) / 2));
  hot_->setVisible(mark == TitleMark::Hot);
  new_->setVisible(mark == TitleMark::New);
}

void TitleOfRow::setChosen(bool chosen) { name_->setColor(chosen ? look_.chosen : look_.plain); }
