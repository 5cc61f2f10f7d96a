#include "platform/display/SlicedPicture.h"

#include "platform/display/Gpu.h"

namespace {

// Where the four lines between the parts run, in the picture and in the texture.
struct Lines {
  std::array<float, 4> to, from;

  Lines(float size, float pixels, float first, float centre, float scale) {
    const float last = pixels - first - centre;
    const float borders = (first + last) / scale;
    const float shrink = borders > size && borders > 0 ? size / borders : 1;
    to = {0, first / scale * shrink, size - last / scale * shrink, size};
    from = {0, first, first + centre, pixels};
  }
};

}  // namespace

Ptr<SlicedPicture> SlicedPicture::upright(const Ptr<const Texture>& texture, float first,
                                          float last) {
  if (!texture) return nullptr;
  const Rect pixels = texture->pixels();
  return make<SlicedPicture>(texture, Rect{0, first, pixels.width, pixels.height - first - last});
}

void SlicedPicture::paint(const Place& place, Canvas& canvas) const {
  if (!texture()) return;
  const std::uint32_t number = texture()->sheet()->texture();
  if (number == Gpu::NOTHING) return;
  const Rect pixels = texture()->pixels(), size = content();
  const float scale = texture()->scale();
  Rect centre = centre_;
  if (const float border = texture()->slice; border > 0) {
    const float side = std::min(border, pixels.width / 2), end = std::min(border, pixels.height / 2);
    centre = {side, end, pixels.width - 2 * side, pixels.height - 2 * end};
  }
  const Lines x(size.width, pixels.width, centre.x, centre.width, scale);
  const Lines y(size.height, pixels.height, centre.y, centre.height, scale);
  for (std::size_t row = 0; row < 3; ++row) {
    for (std::size_t column = 0; column < 3; ++column) {
      const Box to(x.to[column], y.to[row], x.to[column + 1], y.to[row + 1]);
      if (to.right <= to.left || to.bottom <= to.top) continue;
      const Rect from{pixels.x + x.from[column], pixels.y + y.from[row],
                      x.from[column + 1] - x.from[column], y.from[row + 1] - y.from[row]};
      canvas.draw(place, to, Texels::of(number, from), tint());
    }
  }
}

void TiledPicture::paint(const Place& place, Canvas& canvas) const {
  if (!texture()) return;
  const std::uint32_t number = texture()->sheet()->texture();
  const float width = texture()->width(), height = texture()->height();
  const Rect size = content();
  constexpr float MOST = 10'000;  // a pack may come with an update, and its scale with it
  const bool isSane = (size.width / width + 1) * (size.height / height + 1) <= MOST;
  if (number == Gpu::NOTHING || width <= 0 || height <= 0 || !isSane) return;
  for (float y = 0; y < size.height; y += height) {
    for (float x = 0; x < size.width; x += width) {
      const float right = std::min(x + width, size.width),
                  bottom = std::min(y + height, size.height);
      Rect from = texture()->pixels();
      from.width *= (right - x) / width;
      from.height *= (bottom - y) / height;
      canvas.draw(place, Box(x, y, right, bottom), Texels::of(number, from), tint());
    }
  }
}
