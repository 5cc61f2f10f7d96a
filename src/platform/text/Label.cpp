#include "platform/text/Label.h"

#include "platform/data/Utf8.h"
#include "platform/display/Stage.h"
#include "platform/display/Texture.h"

namespace {

std::uint16_t sixtyFourths(float pixels) {
  return static_cast<std::uint16_t>(std::lround(pixels * 64));
}

}  // namespace

void Label::setText(const std::string& text) {
  if (text_ == text && spans_.empty()) return;
  text_ = text;
  spans_.clear();
  relay();
}

void Label::setRichText(RichText text) {
  on(TOUCHED, this, &Label::touched);
  markup_ = false;
  text_ = std::move(text.text);
  spans_ = std::move(text.spans);
  relay();
}

void Label::setMarkup(bool markup) {
  if (std::exchange(markup_, markup) == markup) return;
  if (markup) on(TOUCHED, this, &Label::touched);
  relay();
}

void Label::setFormat(const TextFormat& format) {
  if (format_ == format) return;
  format_ = format;
  relay();
}

void Label::setWidth(float width) {
  if (std::exchange(width_, width) != width) relay();
}

void Label::setWrap(float width) {
  if (std::exchange(wrap_, width) != width) relay();
}

void Label::relay() {
  layout_.reset();
  changed();
  relaid();
}

Rect Label::content() const {
  return {0, 0, width_ > 0 ? width_ : layout().width, layout().height};
}

RichText Label::richText() const {
  if (!spans_.empty()) return {text_, spans_};
  constexpr std::size_t LONGEST = 4000;
  const std::string text = plainText(text_.substr(0, LONGEST));
  return markup_ ? readMarkup(text) : RichText{text, {}};
}

const TextLayout& Label::layout() const {
  if (!layout_) {
    layout_ = Typesetter::arrange(richText(), format_, wrap_, width_);
    printed_ = 0;
  }
  return *layout_;
}

void Label::touched(Touch& touch) {
  if (touch.phase() != Phase::Ended || !touch.isOver(*this)) return;
  const std::string link = linkAt(touch.in(*this));
  if (link.starts_with("event:")) raiseUp(LINK, link.substr(6));
}

std::string Label::linkAt(Point own) const {
  const RichText text = richText();
  const auto byte = Typesetter::byteAt(text, format_, width_ > 0 ? width_ : wrap_, own,
                                       Typesetter::Nearest::Character);
  if (!byte) return {};
  for (const TextSpan& span : text.spans) {
    if (!span.link.empty() && *byte >= span.begin && *byte < span.end) return span.link;
  }
  return {};
}

// All edges come first, or each letter's edge would cover its neighbour.
void Label::print(float scale) const {
  printed_ = scale;
  prints_.clear();
  const auto add = [&](const Letter& letter, Coat coat, float spread, Color color) {
    Glyph* glyph =
        GlyphAtlas::instance().find({letter.face, letter.index, sixtyFourths(letter.size * scale),
                                     sixtyFourths(spread * scale), coat, letter.bold});
    prints_.push_back({glyph, std::round(letter.x * scale), std::round(letter.y * scale), color});
  };
  const auto& edge = format_.edge ? format_.edge : Fonts::find(format_.font).edge;
  if (edge) {
    for (const Letter& letter : layout_->letters) add(letter, edge->coat, edge->width, edge->color);
  }
  for (const Letter& letter : layout_->letters) add(letter, Coat::Fill, 0, letter.color);
}

// An upright label and each of its glyphs stand on whole pixels: crisp, and nothing trembles while
// the label moves. While it grows or shrinks, its last glyphs are stretched.
void Label::paint(const Place& place, Canvas& canvas) const {
  if (text_.empty()) return;
  const TextLayout& found = layout();
  const Matrix& matrix = place.matrix;
  const float scale = std::hypot(matrix.across.x, matrix.across.y);
  if (scale <= 0) return;
  const bool steady = std::exchange(seen_, scale) == scale;
  const float stretch = printed_ > 0 ? scale / printed_ : 0;
  if (stretch != 1 && (steady || stretch < 0.7f || stretch > 1.4f)) print(scale);
  if (scale != printed_) changed();  // the next frame sees whether it still moves

  Place pixels = place;  // one unit is one pixel of the glyphs
  pixels.matrix = {matrix.across * (1 / printed_), matrix.down * (1 / printed_), matrix.origin};
  const bool upright = matrix.across.y == 0 && matrix.down.x == 0 && scale == printed_;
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
    const float top = std::round(line.y * printed_);
    canvas.draw(pixels,
                Box(line.x * printed_, top, line.right() * printed_,
                    top + std::max(1.f, std::round(line.height * printed_))),
                solid, color);
  }
  if (!found.stamps.empty()) paintStamps(place, canvas);
}

void Label::paintStamps(const Place& place, Canvas& canvas) const {
  const auto& font = Fonts::find(format_.font).bitmap;
  const std::uint32_t texture = font ? font->texture->sheet()->texture() : 0;
  if (!texture) return;
  const Rect whole = font->texture->pixels();
  for (const Stamp& stamp : layout().stamps) {
    Rect pixels = stamp.pixels;
    pixels.x += whole.x;
    pixels.y += whole.y;
    canvas.draw(place, Box(stamp.area), Texels::of(texture, pixels), format_.color);
  }
}
