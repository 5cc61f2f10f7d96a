#include "game/component/common/ScrollText.h"

#include "game/common/ColorUtil.h"

void ScrollText::initialize() {
  constexpr float OVERHANG = 4;  // the hook of an f, which the area would cut off
  ScrollArea::initialize();
  setSize(box_.x, box_.y);
  setScrolling(Scrolls::Never, Scrolls::WhenLarger);
  if (look_.maxWidth <= 0) look_.maxWidth = box_.x - OVERHANG;
  if (!look_.color) look_.color = ColorUtil::LABEL_NORMAL;
  text_ = inside().add(label(style_, "", look_));
  text_->setMarkup(true);
}

void ScrollText::setText(const std::string& text) {
  text_->setText(text);
  setScrollPosition({});
}
