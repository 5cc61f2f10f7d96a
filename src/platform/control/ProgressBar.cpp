#include "platform/control/ProgressBar.h"

void ProgressBar::setBack(Ptr<Node> back) {
  remove(back_);
  back_ = std::move(back);
  insert(back_, 0);
  invalidate();
}

void ProgressBar::setFill(Ptr<Node> fill) {
  remove(fill_);
  fill_ = std::move(fill);
  least_ = fill_ ? fill_->width() : 0;
  insert(fill_, back_ ? 1 : 0);
  invalidate();
}

void ProgressBar::setRange(double minimum, double maximum) {
  minimum_ = minimum;
  maximum_ = std::max(minimum, maximum);
  setValue(value_);
}

void ProgressBar::setValue(double value) {
  const double within = std::isnan(value) ? minimum_ : std::clamp(value, minimum_, maximum_);
  invalidate();
  if (std::exchange(value_, within) != within) raise(CHANGED);
}

Point ProgressBar::arrange(Point wish) {
  const Point size{wish.x >= 0 ? wish.x
                   : back_     ? back_->width()
                               : 0,
                   wish.y >= 0 ? wish.y
                   : back_     ? back_->height()
                               : 0};
  if (back_) back_->setSize(size.x, size.y);
  if (!fill_) return size;
  const double part = maximum_ > minimum_ ? (value_ - minimum_) / (maximum_ - minimum_) : 0;
  fill_->setVisible(part > 0);
  fill_->setSize(least_ + (size.x - least_) * static_cast<float>(part), size.y);
  return size;
}
