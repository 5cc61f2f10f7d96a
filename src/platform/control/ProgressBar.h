// Shows how much of something there is.
#pragma once

#include "platform/control/Control.h"

class ProgressBar : public Control {
 public:
  void setBack(Ptr<Node> back);  // also tells its size, unless that is set
  void setFill(Ptr<Node> fill);  // grows from the width that it has now to the whole bar

  void setRange(double minimum, double maximum);
  double value() const { return value_; }
  void setValue(double value);

 protected:
  Point arrange(Point wish) override;

 private:
  Ptr<Node> back_, fill_;
  float least_ = 0;
  double minimum_ = 0, maximum_ = 1, value_ = 0;
};
