#include "platform/display/Picture.h"

#include "platform/display/Gpu.h"

void Picture::setTexture(Ptr<const Texture> texture) { set(texture_, texture); }

Rect Picture::content() const {
  const bool isSized = width_ >= 0 && height_ >= 0;
  if (isSized || !texture_) return {0, 0, std::max(width_, 0.f), std::max(height_, 0.f)};
  return {0, 0, width_ >= 0 ? width_ : texture_->width(),
          height_ >= 0 ? height_ : texture_->height()};
}

void Picture::paint(const Place& place, Canvas& canvas) const {
  if (!texture_) return;
  const Texels texels = texture_->texels();
  if (texels.texture == Gpu::NOTHING) return;
  const Rect& frame = texture_->frame();
  Box area(Picture::content());
  if (frame.width > 0 && frame.height > 0) {  // the transparent border was cut off
    const Rect pixels = texture_->pixels();
    const float across = area.right / frame.width, down = area.bottom / frame.height;
    area = {-frame.x * across, -frame.y * down, (pixels.width - frame.x) * across,
            (pixels.height - frame.y) * down};
  }
  canvas.draw(place, area, texels, tint_);
}

void ColorBox::paint(const Place& place, Canvas& canvas) const {
  canvas.draw(place, Box(content()), Texels::of(Gpu::white(), {1, 1, 1, 1}), color_);
}
