#include "platform/display/Picture.h"

#include "platform/display/Gpu.h"

void Picture::setTexture(Ptr<const Texture> texture) { set(texture_, texture); }

Rect Picture::content() const {
  return {0, 0,
          width_ >= 0 ? width_
          : texture_  ? texture_->width()
                      : 0,
          height_ >= 0 ? height_
          : texture_   ? texture_->height()
                       : 0};
}

void Picture::paint(const Place& place, Canvas& canvas) const {
  if (!texture_) return;
  const std::uint32_t texture = texture_->sheet()->texture();
  if (texture == Gpu::NOTHING) return;
  const Rect pixels = texture_->pixels(), &frame = texture_->frame();
  Box area(content());
  if (frame.width > 0 && frame.height > 0) {  // the transparent border was cut off
    const float across = area.right / frame.width, down = area.bottom / frame.height;
    area = {-frame.x * across, -frame.y * down, (pixels.width - frame.x) * across,
            (pixels.height - frame.y) * down};
  }
  canvas.draw(place, area, Texels::of(texture, pixels), tint_);
}

void ColorBox::paint(const Place& place, Canvas& canvas) const {
  canvas.draw(place, Box(content()), Texels::of(Gpu::white(), {1, 1, 1, 1}), color_);
}
