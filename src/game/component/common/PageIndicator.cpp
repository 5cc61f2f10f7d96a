#include "game/component/common/PageIndicator.h"

#include "platform/display/Picture.h"

void PageIndicator::follow(ScrollArea& pages) {
  const auto show = [this, &pages] { setPages(pages.pageCount(), pages.page()); };
  pages.on(SCROLLED, this, show);
  show();
}

void PageIndicator::setPages(int count, int current) {
  count_ = count;
  page_ = current;
  invalidate();
}

Point PageIndicator::arrange(Point) {
  removeAll();
  float x = padding_, height = 0;
  for (int i = 0; i < count_; ++i) {
    const auto sign = add(make<Picture>(i == page_ ? current_ : other_), {x, padding_});
    x += sign->width() + gap_;
    height = std::max(height, sign->height());
  }
  return {x - gap_ + padding_, height + 2 * padding_};
}
