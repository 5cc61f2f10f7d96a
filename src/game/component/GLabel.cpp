/*
 * Places a text in a box and, if asked, fits it to that box first. Changes to the box or the
 * alignment end in `relaid`, which shrinks or balances the text, then measures it and moves the
 * label by the offset from the box's corner. Shrinking wins where both are on, and neither happens
 * without a box width.
 */
#include "game/component/GLabel.h"

#include <algorithm>

#include "framework/util/NumberFormatter.h"
#include "platform/data/Numbers.h"

namespace {

constexpr float MARGIN = 2;

// `side` is 0 at the start, 1 in the middle, 2 at the end.
float aligned(int side, float room, float size) {
  // In a room of 100, a size of 40 starts at 2, 30 or 58; cutting off fractions keeps it on whole
  // units.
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
  setWrap(width);
  relaid();
}

void GLabel::setMaxHeight(float height) {
  if (std::exchange(boxHeight_, height) != height) relaid();
}

void GLabel::setVAlign(VAlign align) {
  if (std::exchange(vAlign_, align) != align) relaid();
}

void GLabel::setShrinks(bool shrinks) {
  if (std::exchange(shrinks_, shrinks) == shrinks) return;
  // Undoes what the last fitting left, as `relaid` won't touch scale or wrap once shrinking is
  // off.
  setScale(1);
  setWrap(boxWidth_);
  relaid();
}

// Smaller letters leave room for more of them in a line.
void GLabel::shrink() {
  constexpr float STEP = 0.05f, LEAST = 0.4f;
  const float room = boxWidth_ - 2 * MARGIN;
  const bool isLine = boxHeight_ <= 0;
  setWrap(isLine ? 0 : room);
  float scale = isLine ? std::min(1.f, room / std::max(1.f, content().width)) : 1;
  while (!isLine && content().height * scale > boxHeight_ && scale > LEAST) {
    scale -= STEP;
    // The wrap is in unscaled units: a room of 100 at a scale of 0.5 holds lines of 200.
    setWrap(room / scale);
  }
  setScale(scale);
}

void GLabel::setBalanced(bool balanced) {
  if (std::exchange(isBalanced_, balanced) == balanced) return;
  setWrap(boxWidth_);
  relaid();
}

// Lines end where the words pause, if that takes no further one. Else they are as narrow as that
// allows.
void GLabel::balance() {
  constexpr float NEAR = 4;
  setFormat(&TextFormat::keepsClauses, false);
  setWrap(boxWidth_);
  const float height = content().height;
  setFormat(&TextFormat::keepsClauses, true);
  if (content().height <= height && content().width <= boxWidth_) return;
  setFormat(&TextFormat::keepsClauses, false);
  float tooNarrow = boxWidth_ / 2, enough = boxWidth_;
  // Halves the span between a width that costs a line and one that doesn't: from 100 and 200 it
  // tries 150. `enough` never holds a width that made the text higher.
  while (enough - tooNarrow > NEAR) {
    const float middle = std::floor((tooNarrow + enough) / 2);
    setWrap(middle);
    (content().height > height ? tooNarrow : enough) = middle;
  }
  setWrap(enough);
}

void GLabel::relaid() {
  // Fitting changes wrap, scale and format, which may lead back here.
  if (isFitting_) return;
  if ((shrinks_ || isBalanced_) && boxWidth_ > 0) {
    isFitting_ = true;
    if (shrinks_)
      shrink();
    else
      balance();
    isFitting_ = false;
  }
  Point offset;
  if (boxWidth_ > 0) offset.x = aligned(static_cast<int>(hAlign()), boxWidth_, width());
  if (boxHeight_ > 0) offset.y = aligned(static_cast<int>(vAlign_), boxHeight_, height());
  Label::setPosition(corner_ + offset);
}

void NumberText::setText(const std::string& text) { setValue(integerOf(text)); }

void NumberText::setValue(int value) {
  value_ = value;
  GLabel::setText(NumberFormatter::formatRound(value));
}
