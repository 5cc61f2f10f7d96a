/*
 * Draws a progress bar with a centred text, and one divided into equal parts that stand for
 * unequal steps. The divided bar keeps its marks in a container of their own, which is emptied and
 * rebuilt whenever size or steps change. New steps don't move the filling unless there are none,
 * so `setValue` has to follow them.
 */
#include "game/component/GProgressBar.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"

void GProgressBar::setStateText(const std::string& text) {
  // Kept even while there is no label: `setStateTextFormat` makes one later and gives it this
  // text.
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
    // A label 20 high on a bar 28 high stands at 4. Its box is as wide as the bar, so the
    // alignment centres it across.
    state_->setPosition({0, std::trunc((size.y - state_->height()) / 2)});
  }
  return size;
}

void GSeparateProgressBar::initialize() {
  bar_ = add(StyleManager::createComponentByStyle<GProgressBar>(
      StyleManager::STYLE_PROGRESSBAR_NORMAL, {width_, height_}));
  // Added after the bar, so that the lines and texts lie on it.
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

void GSeparateProgressBar::setThresholds(const std::vector<int>& thresholds) {
  steps_.clear();
  for (const int threshold : thresholds) steps_.push_back({threshold});
  drawMarks();
}

void GSeparateProgressBar::setSteps(std::vector<BarStep> steps) {
  steps_ = std::move(steps);
  for (BarStep& step : steps_) {
    // Only an empty text is filled in, so a step may bring its own.
    if (step.below.empty()) step.below = NumberFormatter::formatRound(step.threshold);
  }
  drawMarks();
}

void GSeparateProgressBar::drawMarks() {
  marks_->removeAll();
  if (steps_.empty()) bar_->setValue(0);
  const auto count = static_cast<float>(steps_.size());
  float done = 0;
  for (const BarStep& step : steps_) {
    // A width of 410 in four parts ends them at 102, 205, 307 and 410. The last gets no line, as
    // the bar itself ends there.
    const float end = std::trunc(width_ / count * ++done);
    if (done < count) marks_->add(image("separate_line", {2, height_}), {end, 0});
    describe(step, end);
  }
}

void GSeparateProgressBar::describe(const BarStep& step, float middle) {
  constexpr float ICON = 34, GAP = 4;
  const auto write = [&](const std::string& text, float x, float y) {
    const auto made = marks_->add(label("black-20", text, {.color = ColorUtil::WHITE}));
    made->setPosition({std::trunc(x - made->width() / 2), y});
    return made;
  };
  if (!step.below.empty()) write(step.below, middle, height_ + GAP);
  if (step.above.empty() && step.picture.empty()) return;
  const float icon = step.picture.empty() ? 0 : ICON;
  // Shifted by half a picture, so that both together are centred: around 100, a text 40 wide
  // starts at 97 and its picture at 63.
  const auto text = write(step.above, middle + icon / 2, -ICON + GAP);
  if (icon > 0) marks_->add(image(step.picture, {ICON, ICON}), {text->x() - ICON, -ICON - GAP});
}

void GSeparateProgressBar::setValue(int value) {
  if (steps_.empty()) return;
  value_ = value;
  // Thresholds must ascend. A value equal to one has reached it and counts towards the next part.
  const auto next =
      std::ranges::find_if(steps_, [=](auto& step) { return step.threshold > value; });
  if (next == steps_.end()) return bar_->setValue(1);
  const double before = next == steps_.begin() ? 0 : std::prev(next)->threshold;
  const auto steps = static_cast<double>(next - steps_.begin());
  // Full parts plus the share of the current one: with thresholds 10 and 30, a value of 20 gives
  // (1 + 10 / 20) / 2 = 0.75.
  bar_->setValue((steps + (value - before) / (next->threshold - before)) /
                 static_cast<double>(steps_.size()));
}
