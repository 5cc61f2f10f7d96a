// A field to type into that knows how high it must be for its lines, in a border if it has one. In
// a frame it is as high as that.
#pragma once

#include "platform/text/TextInput.h"

class NativeText : public TextInput {
 public:
  explicit NativeText(int numberOfLines = 1)
      : TextInput(numberOfLines > 1 ? Lines::Several : Lines::One), lines_(numberOfLines) {}

  void setHeight(float) override {}  // follows from the font and the number of lines
  void setBorder(float thickness, Color color = {}, float cornerSize = 0);

  // Only a picture of it is seen and nobody types, as under a dialog that asks something first.
  void freeze();
  void unfreeze();

 protected:
  Point arrange(Point wish) override;
  void paint(const Place& place, Canvas& canvas) const override;

 private:
  int lines_;
  float thickness_ = 0;
  Ptr<Picture> border_, still_;
};
