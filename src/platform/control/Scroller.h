// How a dragged content feels, along one axis: it follows the finger, runs on, slows down, and
// comes back when it went too far.
#pragma once

#include <array>

#include "platform/core/Clock.h"

class Scroller {
 public:
  float position() const { return position_; }  // from 0 to the limit
  float limit() const { return limit_; }
  void setLimit(float limit);
  void setElastic(bool elastic) { elastic_ = elastic; }

  void setPosition(float position);  // at once, within the limits
  void glideTo(float position, Time duration);

  void press();  // what it did before is forgotten
  void drag(float distance, Time passed);
  void release();

  bool isMoving() const { return moving_ || gliding_; }
  void advance(Time passed);

 private:
  bool isOutside() const { return position_ < 0 || position_ > limit_; }
  void settle();

  float position_ = 0, limit_ = 0;
  double speed_ = 0;  // pixels a millisecond
  std::array<double, 5> samples_{};
  std::size_t sampled_ = 0;
  bool elastic_ = true, moving_ = false, gliding_ = false;
  float from_ = 0, to_ = 0;
  Time glided_{}, duration_{};
};
