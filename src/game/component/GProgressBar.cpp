#include "game/component/GProgressBar.h"

#include "game/common/managers/StyleManager.h"

void GProgressBar::setStateText(const std::string& text) {
  text_ = text;
  if (state_) state_->setText(text);
  invalidate();
}

void GProgressBar::setStateTextFormat(const TextFormat& format) {
  remove(state_);
  state_ = add(make<GLabel>(format));
  state_->setHAlign(Align::Center);
  state_->setTouchable(false);
  setStateText(text_);
}

Point GProgressBar::arrange(Point wish) {
  const Point size = ProgressBar::arrange(wish);
  if (state_) {
    add(state_);
    state_->setMaxWidth(size.x);
    state_->setPosition({0, std::trunc((size.y - state_->height()) / 2)});
  }
  return size;
}

void GSeparateProgressBar::initialize() {
  bar_ = add(StyleManager::createComponentByStyle<GProgressBar>(
      StyleManager::STYLE_PROGRESSBAR_NORMAL, {width_, height_}));
  marks_ = add(make<Container>());
}

void GSeparateProgressBar::setWidth(float width) {
  width_ = width;
  bar_->setWidth(width);
  drawMarks();
}

void GSeparateProgressBar::setHeight(float height) {
  height_ = height;
  bar_->setHeight(height);
  drawMarks();
}

void GSeparateProgressBar::setThresholds(std::vector<int> thresholds) {
  const bool isNewCount = thresholds.size() != thresholds_.size();
  thresholds_ = std::move(thresholds);
  if (isNewCount) drawMarks();
}

void GSeparateProgressBar::drawMarks() {
  marks_->removeAll();
  const auto count = static_cast<float>(thresholds_.size());
  for (float i = 1; i < count; ++i) {
    marks_->add(StyleManager::createImage("separate_line", {2, height_}),
                {std::trunc(width_ / count * i), 0});
  }
}

void GSeparateProgressBar::setValue(int value) {
  if (thresholds_.empty()) return;
  value_ = value;
  const auto next = std::ranges::find_if(thresholds_, [value](int each) { return each > value; });
  if (next == thresholds_.end()) return bar_->setValue(1);
  const double before = next == thresholds_.begin() ? 0 : *std::prev(next);
  const auto steps = static_cast<double>(next - thresholds_.begin());
  bar_->setValue((steps + (value - before) / (*next - before)) /
                 static_cast<double>(thresholds_.size()));
}
