#include "game/module/star/ZhanxingItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"

Point ZhanxingItem::placeOf(int star) {
  constexpr Point PLACES[STARS] = {{95, 357},  {184, 240}, {322, 166}, {463, 223},
                                   {555, 326}, {720, 328}, {799, 200}};
  return PLACES[std::clamp(star, 1, STARS) - 1];
}

void ZhanxingItem::initialize() {
  constexpr float GLOW = 23, WIDTH = 110;
  setPosition(placeOf(star_));
  shine_ = add(image("5000/beidou_shine", {SIZE + 2 * GLOW, SIZE + 2 * GLOW}), {-GLOW, -GLOW});
  shine_->setVisible(false);
  add(image("5000/beidou_" + textOf(star_), {SIZE, SIZE}));
  const auto line = [this](Color color, float y) {
    return add(label("black-22", "", {.color = color, .align = Align::Center, .maxWidth = WIDTH}),
               {(SIZE - WIDTH) / 2, y});
  };
  add(image("namebg", {WIDTH, 52}), {(SIZE - WIDTH) / 2, SIZE - 5});  // above the way to the next
  name_ = line(ColorUtil::LABEL_TITLE, SIZE - 6);
  name_->setShrinks(true);
  value_ = line(ColorUtil::WHITE, SIZE + 18);
}

void ZhanxingItem::setContent(const GuessStarLvlTemplateData& star) {
  name_->setText(star.name);
  value_->setText(textOf(star.star));
}
