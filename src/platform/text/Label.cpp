#include "platform/text/Label.h"

namespace {

std::uint16_t sixtyFourths(float pixels) {
  return static_cast<std::uint16_t>(std::lround(pixels * 64));
}

}  // namespace

void Label::setText(const std::string& text) {
  if (text_ == text) return;
  text_ = text;
  relay();
}

void Label::setMarkup(bool markup) {
  if (std::exchange(markup_, markup) != markup) relay();
}

void Label::setFormat(const TextFormat& format) {
  if (format_ == format) return;
  format_ = format;
  relay();
}

void Label::setWidth(float width) {
  if (std::exchange(width_, width) != width) relay();
}

void Label::relay() {
  layout_.reset();
  changed();
}

Rect Label::content() const {
  return {0, 0, width_ > 0 ? width_ : layout().width, layout().height};
}

std::string Label::linkAt(Point own) const { return Typesetter::linkAt(paragraph(), own); }

Paragraph Label::paragraph() const {
  return {format_.font,
          format_.size,
          format_.color,
          format_.bold,
          format_.italic,
          format_.underline,
          markup_ ? readMarkup(text_) : RichText{text_, {}},
          width_,
          format_.align,
          format_.leading};
}

const TextLayout& Label::layout() const {
  if (!layout_) {
    layout_ = Typesetter::arrange(paragraph());
    scale_ = 0;
  }
  return *layout_;
}

// All edges come first, or each letter's edge would cover its neighbour.
void Label::print(float scale) const {
  scale_ = scale;
  prints_.clear();
  const auto add = [&](const Letter& letter, Coat coat, float spread, Color color) {
    Glyph* glyph =
        GlyphAtlas::instance().find({letter.face, letter.index, sixtyFourths(letter.size * scale),
                                     sixtyFourths(spread * scale), coat, letter.bold});
    prints_.push_back({glyph, std::round(letter.x * scale), std::round(letter.y * scale), color});
  };
  if (format_.edge) {
    const auto& [coat, width, color] = *format_.edge;
    for (const Letter& letter : layout_->letters) add(letter, coat, width, color);
  }
  for (const Letter& letter : layout_->letters) add(letter, Coat::Fill, 0, letter.color);
}

// An upright label and each of its glyphs stand on whole pixels: crisp, and nothing trembles while
// the label moves.
void Label::paint(const Place& place, Canvas& canvas) const {
  if (text_.empty()) return;
  const TextLayout& found = layout();
  const Matrix& matrix = place.matrix;
  const float scale = std::hypot(matrix.across.x, matrix.across.y);
  if (scale <= 0) return;
  if (scale != scale_) print(scale);
  Place pixels = place;  // one unit is one pixel of the stage
  pixels.matrix = {matrix.across * (1 / scale), matrix.down * (1 / scale), matrix.origin};
  const bool upright = matrix.across.y == 0 && matrix.down.x == 0;
  if (upright) pixels.matrix.origin = {std::round(matrix.origin.x), std::round(matrix.origin.y)};
  GlyphAtlas& atlas = GlyphAtlas::instance();
  for (const Print& print : prints_) {
    const Texels texels = atlas.show(*print.glyph);
    const float left = print.x + print.glyph->left, top = print.y - print.glyph->top;
    canvas.draw(pixels, Box(left, top, left + print.glyph->width, top + print.glyph->height),
                texels, print.color);
  }
  for (const auto& [line, color] : found.underlines) {
    Texels solid = atlas.show(*atlas.find({}));
    solid.left = solid.right = static_cast<std::uint16_t>(solid.left + 8);
    solid.top = solid.bottom = static_cast<std::uint16_t>(solid.top + 8);
    const float top = std::round(line.y * scale);
    canvas.draw(pixels,
                Box(line.x * scale, top, line.right() * scale,
                    top + std::max(1.f, std::round(line.height * scale))),
                solid, color);
  }
}
