#include "game/component/common/PageIndicator.h"

#include "platform/display/Picture.h"

void PageIndicator::follow(ScrollArea& pages) {
  pages_ = pages.weak_from_this();
  const auto show = [this, &pages] { setPages(pages.pageCount(), pages.page()); };
  pages.on(SCROLLED, this, show);
  show();
}

void PageIndicator::setPages(int count, int current) {
  if (count == count_ && current == page_) return;
  count_ = count;
  page_ = current;
  invalidate();
}

void PageIndicator::turn(int page) {
  if (const auto pages = std::static_pointer_cast<ScrollArea>(pages_.lock()))
    pages->showPage(page, 250ms);
}

Point PageIndicator::arrange(Point wish) {
  constexpr float GAP = 3, PADDING = 6, FINGER = 46;
  removeAll();
  float x = PADDING, height = 0;
  for (int i = 0; i < count_; ++i) {
    const auto sign = add(make<Button>(), {x, PADDING});
    sign->setSkin(Button::State::Up, make<Picture>(i == page_ ? current_ : other_));
    sign->setLeastTouch(sign->width() + GAP, FINGER);
    sign->on(TRIGGERED, this, [this, i] { turn(i); });
    x += sign->width() + GAP;
    height = std::max(height, sign->height());
  }
  const float natural = x - GAP + PADDING, width = wish.x == NATURAL ? natural : wish.x;
  for (const auto& sign : children()) sign->setX(sign->x() + std::trunc((width - natural) / 2));
  return {width, height + 2 * PADDING};
}
