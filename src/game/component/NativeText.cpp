/*
 * Gives a text input a border, a height that follows from its lines, and a frozen state. The
 * border is a small ring drawn into a bitmap, stretched to the field's size on each layout and
 * coloured by a tint. Freezing takes a snapshot that `paint` draws instead of the live field until
 * `unfreeze` drops it.
 */
#include "game/component/NativeText.h"

#include "platform/display/SlicedPicture.h"

namespace {

// A ring in a square; its middle stretches.
Ptr<const Texture> ring(int corner, int thickness) {
  // Odd, so that there is one middle pixel to stretch: a corner of 5 and a thickness of 2 make 11.
  const int size = 2 * std::max(corner, thickness) + 1;
  Bitmap bitmap{size, size, std::vector<std::uint32_t>(static_cast<std::size_t>(size * size))};
  const float middle = static_cast<float>(size) / 2, round = static_cast<float>(corner);
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      const float across = std::abs(static_cast<float>(x) + 0.5f - middle),
                  down = std::abs(static_cast<float>(y) + 0.5f - middle);
      const Point bend{std::max(0.f, across - middle + round),
                       std::max(0.f, down - middle + round)};
      const bool isCorner = bend.x > 0 && bend.y > 0;
      // How deep the pixel's centre lies within the outer edge, measured along the radius in a
      // corner and straight to the nearest side elsewhere.
      const float inside =
          isCorner ? round - std::hypot(bend.x, bend.y) : middle - std::max(across, down);
      // The whole shape less the same shape made smaller by the thickness. With a thickness of 2,
      // depths of 0.5 and 1.5 are inked and 2.5 is clear.
      const float ink = std::clamp(inside + 0.5f, 0.f, 1.f) -
                        std::clamp(inside - static_cast<float>(thickness) + 0.5f, 0.f, 1.f);
      bitmap.at(x, y) = static_cast<std::uint32_t>(ink * 255 + 0.5f) * 0x01010101u;
    }
  }
  return std::make_shared<Texture>(make<Sheet>(bitmap));
}

}  // namespace

void NativeText::setBorder(float thickness, Color color, float cornerSize) {
  remove(std::exchange(border_, nullptr));
  thickness_ = thickness;
  // Needed for a thickness of 0 too, since the text's margins follow from it.
  invalidate();
  if (thickness <= 0) return;
  // `cornerSize` is a diameter: 10 gives a radius of 5.
  const auto texture = ring(static_cast<int>(cornerSize / 2), static_cast<int>(thickness));
  const float side = (texture->width() - 1) / 2;
  border_ = make<SlicedPicture>(texture, Rect{side, side, 1, 1});
  border_->setTint(color);
  border_->setTouchable(false);
  add(border_);
}

Point NativeText::arrange(Point wish) {
  if (const float margin = 3 * thickness_; format().leftMargin != margin) {
    TextFormat inside = format();
    inside.leftMargin = inside.rightMargin = margin;
    setFormat(inside);
  }
  // Measured on a sample, so an empty field has its height as well. Three lines of 20 with a
  // border of 2 make 68.
  const float line = Typesetter::arrange({"QQQ", {}}, format()).height;
  if (wish.y < 0) wish.y = std::trunc(line * static_cast<float>(lines_) + 2 * thickness_ + 4);
  const Point size = TextInput::arrange(wish);
  if (border_) border_->setSize(size.x, size.y);
  return size;
}

void NativeText::freeze() {
  if (still_ || !isOnStage()) return;
  if (hasFocus()) Keyboard::setFocus(nullptr);
  validate();
  // Snapshot pixels for each unit of the field: one 100 wide that shows 150 wide gives 1.5, and
  // the picture keeps its size.
  const float scale = bounds(nullptr).width / std::max(1.f, width());
  still_ = make<Picture>(std::make_shared<Texture>(make<Sheet>(snapshot()), scale));
  setTouchable(false);
  changed();
}

void NativeText::unfreeze() {
  if (!std::exchange(still_, nullptr)) return;
  setTouchable(true);
  changed();
}

void NativeText::paint(const Place& place, Canvas& canvas) const {
  still_ ? still_->draw(place, canvas) : TextInput::paint(place, canvas);
}
