// The guide's arrow, and its words in a box behind it.
#pragma once

#include "game/component/GLabel.h"
#include "game/component/tutorial/TutorialModal.h"

class Movie;

class TutorialTip final : public Container {
 public:
  void show(const Pointing& how, const Rect& target);  // in the top layer's units
  void makeWay();  // to the side of its target where it covers the fewest words

 protected:
  void initialize() override;

 private:
  struct Stand {
    Point away, arrow, box;  // from the target; the arrow's point; the middle of the box
    Rect covered[2];         // by both
  };
  Stand standAt(Pointer side) const;

  Rect target_;
  Pointer side_ = Pointer::Right;  // where it stands
  Ptr<Movie> arrow_;
  Ptr<Container> box_;
  Ptr<Node> back_;
  Ptr<GLabel> text_;
};
