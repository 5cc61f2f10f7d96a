#include "game/component/common/Showcase.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"

namespace {
constexpr float RIM = 5, NAME = 36;
}

void Showcase::initialize() {
  const Point inside = size_ - Point{2 * RIM, 2 * RIM};
  const float light = size_.x * 0.94f;
  add(image("windowBox2", size_));
  const auto room = add(make<Container>(), {RIM, RIM});
  room->setClip(Rect{0, 0, inside.x, inside.y});
  room->add(image("4/item_light", {light, light}),
            {(inside.x - light) / 2, (inside.y - NAME - light) / 2})
      ->setAlpha(0.6f);
  room->add(image("namebg", {inside.x, NAME}), {0, inside.y - NAME});
  title_ = add(label("black-24", "",
                     {.color = ColorUtil::LABEL_TITLE,
                      .align = Align::Center,
                      .maxWidth = inside.x - 2 * NAME}),
               {RIM + NAME, size_.y - RIM - NAME + 2});
  title_->setShrinks(true);
}

void Showcase::place(const Ptr<Node>& thing) {
  add(thing, {std::floor((size_.x - thing->width()) / 2),
              std::floor((size_.y - RIM - NAME - thing->height()) / 2) + 2});
}
