#include "game/component/GLabel.h"

#include "framework/util/NumberFormatter.h"
#include "platform/data/Numbers.h"

namespace {

constexpr float MARGIN = 2;

// `side` is 0 at the start, 1 in the middle, 2 at the end.
float aligned(int side, float room, float size) {
  if (side == 0) return MARGIN;
  return side == 1 ? std::trunc((room - size) / 2) : std::trunc(room - size - MARGIN);
}

}  // namespace

void GLabel::setPosition(Point position) {
  corner_ = position;
  relaid();
}

void GLabel::setMaxWidth(float width) {
  if (std::exchange(boxWidth_, width) == width) return;
  setWrap(shrinks_ ? 0 : width);
  relaid();
}

void GLabel::setMaxHeight(float height) {
  if (std::exchange(boxHeight_, height) != height) relaid();
}

void GLabel::setVAlign(VAlign align) {
  if (std::exchange(vAlign_, align) != align) relaid();
}

void GLabel::setShrinks(bool shrinks) {
  shrinks_ = shrinks;
  setWrap(shrinks ? 0 : boxWidth_);
  relaid();
}

void GLabel::relaid() {
  Point offset;
  if (shrinks_ && boxWidth_ > 0) {
    setScale(std::min(1.f, (boxWidth_ - 2 * MARGIN) / std::max(1.f, content().width)));
  }
  if (boxWidth_ > 0) offset.x = aligned(static_cast<int>(hAlign()), boxWidth_, width());
  if (boxHeight_ > 0) offset.y = aligned(static_cast<int>(vAlign_), boxHeight_, height());
  Label::setPosition(corner_ + offset);
}

void NumberText::setText(const std::string& text) { setValue(integerOf(text)); }

void NumberText::setValue(int value) {
  value_ = value;
  GLabel::setText(NumberFormatter::formatRound(value));
}
