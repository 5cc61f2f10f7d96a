#include "platform/control/Scroller.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double OUTSIDE_FOLLOWS = 0.33;
constexpr double SLOWING = 0.997, SLOWING_OUTSIDE = 0.95;  // each millisecond
constexpr double SLOWEST = 0.02;
constexpr Time RETURN = 240ms, TURN = 300ms;
constexpr double WEIGHTS[] = {1, 1.33, 1.66, 2};  // of the speeds before the last one
constexpr double LAST_WEIGHT = 2.33;

double milliseconds(Time time) { return static_cast<double>(time.count()) / 1000; }
Time asTime(double milliseconds) { return Time(static_cast<Time::rep>(milliseconds * 1000)); }

}  // namespace

void Scroller::setLimit(float limit) {
  const float before = std::exchange(limit_, std::max(0.f, limit));
  if (state_ == State::Gliding && limit_ < before) {  // else it would run on into the void
    position_ = std::clamp(position_, 0.f, limit_);
    glide(std::clamp<double>(to_, 0, limit_), duration_ - glided_);
  }
  if (state_ == State::Resting) position_ = std::clamp(position_, 0.f, limit_);
}

void Scroller::setPosition(float position) {
  state_ = State::Resting;
  position_ = std::clamp(position, 0.f, limit_);
}

void Scroller::glideTo(float position, Time duration) {
  if (duration <= Time{}) return setPosition(position);
  glide(std::clamp(position, 0.f, limit_), duration);
}

void Scroller::glide(double to, Time duration) {
  from_ = position_;
  to_ = to;
  glided_ = {};
  duration_ = duration;
  state_ = from_ == to_ || duration <= Time{} ? State::Resting : State::Gliding;
}

void Scroller::press() {
  state_ = State::Held;
  speeds_.clear();
  const double inside = std::clamp<double>(position_, 0, limit_);
  pressed_ = finger_ = sampled_ = inside + (position_ - inside) / OUTSIDE_FOLLOWS;
}

void Scroller::drag(float distance) {
  state_ = State::Held;  // also when code has moved it meanwhile
  finger_ = pressed_ + distance;
  const double inside = std::clamp<double>(finger_, 0, limit_);
  const double outside = elastic_ ? (finger_ - inside) * OUTSIDE_FOLLOWS : 0;
  position_ = static_cast<float>(inside + outside);
}

void Scroller::sample(Time passed) {
  if (passed <= Time{}) return;
  if (speeds_.size() > std::size(WEIGHTS)) speeds_.erase(speeds_.begin());
  speeds_.push_back((finger_ - sampled_) / milliseconds(passed));
  sampled_ = finger_;
}

void Scroller::release() {
  if (state_ != State::Held) return;
  if (speeds_.empty()) speeds_ = {0};
  if (isOutside(position_)) return settle();
  double sum = speeds_.back() * LAST_WEIGHT, weights = LAST_WEIGHT;
  for (std::size_t i = 0; i + 1 < speeds_.size(); ++i) {
    sum += speeds_[i] * WEIGHTS[i];
    weights += WEIGHTS[i];
  }
  step_ > 0 ? turn(sum / weights) : fling(sum / weights);
}

// The last one begins where the content ends, so it may be nearer to the one before it.
double Scroller::pageAt(double position) const {
  const double page = std::round(position / step_);
  const bool isLast = std::abs(position - limit_) < std::abs(position - page * step_);
  return isLast ? std::ceil(limit_ / step_) : page;
}

// To the next page at most.
void Scroller::turn(double speed) {
  constexpr double FAR = 160;  // milliseconds of that speed
  const double from = pageAt(pressed_), page = pageAt(position_ + speed * FAR);
  glide(std::clamp<double>(std::clamp(page, from - 1, from + 1) * step_, 0, limit_), TURN);
}

void Scroller::fling(double speed) {
  if (std::abs(speed) <= SLOWEST) return settle();
  const double slowing = std::log(SLOWING), target = position_ - (speed + SLOWEST) / slowing;
  if (!isOutside(target)) {
    return glide(target, asTime(std::log(SLOWEST / std::abs(speed)) / slowing));
  }
  double end = position_;
  int steps = 0;
  for (; std::abs(speed) > SLOWEST; ++steps) {
    end += speed;
    speed *= isOutside(end) ? SLOWING * SLOWING_OUTSIDE : SLOWING;
  }
  glide(end, asTime(steps));
}

void Scroller::settle() {
  state_ = State::Resting;
  if (isOutside(position_)) glide(std::clamp(position_, 0.f, limit_), RETURN);
}

void Scroller::advance(Time passed) {
  if (state_ != State::Gliding) return;
  glided_ = std::min(glided_ + passed, duration_);
  const double left = 1 - milliseconds(glided_) / milliseconds(duration_);
  position_ = static_cast<float>(from_ + (to_ - from_) * (1 - left * left));
  const bool isStopped = !elastic_ && isOutside(position_);
  if (isStopped) position_ = std::clamp(position_, 0.f, limit_);
  if (isStopped || glided_ == duration_) settle();
}
