// A box that can be chosen, in its light.
#pragma once

#include "game/component/GButton.h"

class Movie;

class ShineBox final : public Container {
 public:
  void showShine(bool shines);

 protected:
  void initialize() override;

 private:
  Ptr<GButton> box_;
  Ptr<Movie> shine_;
};
