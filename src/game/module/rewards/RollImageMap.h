// Pictures in a column without an end: after the last one comes the first.
#pragma once

#include "platform/display/Container.h"
#include "platform/display/Picture.h"

class RollImageMap final : public Container {
 public:
  void addImages(const std::vector<Ptr<Picture>>& pictures);
  void clearImages();

  double rolled() const { return rolled_; }  // below 0 it has moved up; it has no bounds
  void setRolled(double rolled);
  double length() const { return length_; }

 private:
  void stack();

  std::vector<Ptr<Picture>> pictures_;
  Ptr<Container> strip_;
  double rolled_ = 0, length_ = 0;
};
