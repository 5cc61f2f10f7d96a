#include "platform/control/Scroller.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float OUTSIDE_FOLLOWS = 0.33f;
constexpr double SLOWING = 0.997, SLOWING_OUTSIDE = 0.95;  // each millisecond
constexpr double SLOWEST = 0.02;
constexpr Time RETURN = 240ms;

double milliseconds(Time time) { return static_cast<double>(time.count()) / 1000; }

}  // namespace

void Scroller::setLimit(float limit) {
  limit_ = std::max(0.f, limit);
  if (!moving_ && !gliding_) position_ = std::clamp(position_, 0.f, limit_);
}

void Scroller::setPosition(float position) {
  press();
  position_ = std::clamp(position, 0.f, limit_);
}

void Scroller::glideTo(float position, Time duration) {
  if (duration <= Time{}) return setPosition(position);
  press();
  from_ = position_;
  to_ = std::clamp(position, 0.f, limit_);
  glided_ = {};
  duration_ = duration;
  gliding_ = true;
}

void Scroller::press() {
  moving_ = gliding_ = false;
  speed_ = 0;
  sampled_ = 0;
}

void Scroller::drag(float distance, Time passed) {
  const float follows = isOutside() ? distance * OUTSIDE_FOLLOWS : distance;
  position_ += follows;
  if (!elastic_) position_ = std::clamp(position_, 0.f, limit_);
  if (passed <= Time{}) return;
  std::ranges::rotate(samples_, samples_.begin() + 1);
  samples_.back() = distance / milliseconds(passed);
  sampled_ = std::min(sampled_ + 1, samples_.size());
}

void Scroller::release() {
  constexpr double WEIGHTS[] = {1, 1.33, 1.66, 2, 2.33};  // the newest last
  double sum = 0, weights = 0;
  for (std::size_t i = samples_.size() - sampled_; i < samples_.size(); ++i) {
    sum += samples_[i] * WEIGHTS[i];
    weights += WEIGHTS[i];
  }
  speed_ = weights > 0 ? sum / weights : 0;
  moving_ = true;
  if (std::abs(speed_) < SLOWEST) settle();
}

void Scroller::settle() {
  moving_ = false;
  if (isOutside()) glideTo(std::clamp(position_, 0.f, limit_), RETURN);
}

void Scroller::advance(Time passed) {
  if (gliding_) {
    glided_ = std::min(glided_ + passed, duration_);
    const double part = milliseconds(glided_) / milliseconds(duration_);
    position_ = from_ + (to_ - from_) * static_cast<float>(1 - (1 - part) * (1 - part));
    gliding_ = glided_ < duration_;
    return;
  }
  for (double left = milliseconds(passed); moving_ && left > 0; left -= 1) {
    const double step = std::min(left, 1.);
    position_ += static_cast<float>(speed_ * step);
    speed_ *= std::pow(isOutside() ? SLOWING * SLOWING_OUTSIDE : SLOWING, step);
    if (!elastic_ && isOutside()) position_ = std::clamp(position_, 0.f, limit_), speed_ = 0;
    if (std::abs(speed_) < SLOWEST) settle();
  }
}
