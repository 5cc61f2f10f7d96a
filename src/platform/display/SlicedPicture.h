// A picture whose edges keep their size while its middle stretches. The borders shrink when it gets
// narrower than they are.
#pragma once

#include "platform/display/Picture.h"

class SlicedPicture : public Picture {
 public:
  // The centre, in the texture's own pixels, for textures that don't know their borders.
  SlicedPicture(Ptr<const Texture> texture, const Rect& centre)
      : Picture(std::move(texture)), centre_(centre) {}

  // Upright parts at both ends, for scroll bars: so many pixels each.
  static Ptr<SlicedPicture> upright(const Ptr<const Texture>& texture, float first, float last);

 protected:
  void paint(const Place& place, Canvas& canvas) const override;

 private:
  Rect centre_;
};

// Repeats its texture at its own size.
class TiledPicture : public Picture {
 public:
  using Picture::Picture;

 protected:
  void paint(const Place& place, Canvas& canvas) const override;
};
