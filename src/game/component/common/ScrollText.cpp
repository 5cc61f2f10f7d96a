#include "game/component/common/ScrollText.h"

#include <cmath>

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
  const std::size_t lines = text_->lines().size();
  if (!hasWholeLines_ || lines == 0) return;
  const float line = text_->height() / static_cast<float>(lines);
  setSize(box_.x, std::floor(box_.y / line) * line);
}

void ScrollText::setWholeLines() {
  setBar(Bar::Fixed);
  hasWholeLines_ = true;
}
