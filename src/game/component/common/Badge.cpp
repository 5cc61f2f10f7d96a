#include "game/component/common/Badge.h"

#include "game/common/managers/StyleManager.h"
#include "platform/data/Numbers.h"

namespace {
constexpr float SIZE = 26;
}

void Badge::initialize() {
  setTouchable(false);
  add(image("gy-shuzi"));
  count_ = add(
      label("black-bf-20", "", {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = SIZE}));
  count_->setMaxHeight(SIZE);
  count_->setShrinks(true);
  setVisible(false);
}

void Badge::setCount(int count) {
  count_->setText(textOf(count));
  setVisible(count > 0);
}

Ptr<Badge> badge(Container& button) {
  return button.add(make<Badge>(), {button.width() - SIZE, 0});
}
