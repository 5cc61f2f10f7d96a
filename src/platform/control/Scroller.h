// How a dragged content feels, along one axis: it follows the finger, runs on, slows down, and
// comes back when it went too far.
#pragma once

#include <vector>

#include "platform/core/Clock.h"

class Scroller {
 public:
  float position() const { return position_; }  // from 0 to the limit; beyond both while it is held
  float limit() const { return limit_; }
  float goal() const { return isMoving() ? static_cast<float>(to_) : position_; }
  void setLimit(float limit);
  void setElastic(bool elastic) { elastic_ = elastic; }
  void setStep(float step) { step_ = step; }  // it comes to rest at whole ones; 0: anywhere

  void setPosition(float position);  // at once, within the limits
  void glideTo(float position, Time duration);

  void press();               // what it did before is forgotten
  void drag(float distance);  // of the content from where it was pressed, towards the limit
  void sample(Time passed);   // once a frame while it is held: how fast the finger moves
  void release();
  void fling(double speed);  // pixels a millisecond

  bool isMoving() const { return state_ == State::Gliding; }
  void advance(Time passed);

 private:
  enum class State { Resting, Held, Gliding };

  bool isOutside(double position) const { return position < 0 || position > limit_; }
  void glide(double to, Time duration);
  void settle();
  void turn(double speed);
  double pageAt(double position) const;

  State state_ = State::Resting;
  float position_ = 0, limit_ = 0, step_ = 0;
  bool elastic_ = true;
  double pressed_ = 0, finger_ = 0, sampled_ = 0;  // where the finger would have it
  std::vector<double> speeds_;                     // the newest last
  double from_ = 0, to_ = 0;
  Time glided_{}, duration_{};
};
