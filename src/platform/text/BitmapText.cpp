#include "platform/text/BitmapText.h"

#include "platform/data/Utf8.h"

namespace {

class Setter {
 public:
  explicit Setter(const TextFormat& format)
      : format_(format),
        font_(*Fonts::find(format.font).bitmap),
        scale_(format.size / std::max(1.f, font_.size)) {}

  float lineHeight() const { return font_.lineHeight * scale_; }
  float ascent() const { return font_.base * scale_; }

  // Returns how far the pen moves; draws only when there is a place for it.
  float set(char32_t before, char32_t character, Point pen, TextLayout* result) const {
    const auto found = font_.characters.find(character);
    if (found == font_.characters.end()) return setOutline(character, pen, result);
    const auto& [pixels, offset, advance] = found->second;
    const auto kerning = font_.kerning.find(std::uint64_t{before} << 32 | character);
    if (kerning != font_.kerning.end()) pen.x += kerning->second * scale_;
    if (result && pixels.width > 0) {
      const Point at = pen + offset * scale_;
      result->stamps.push_back(
          {{at.x, at.y, pixels.width * scale_, pixels.height * scale_}, pixels});
    }
    const float pair = kerning == font_.kerning.end() ? 0 : kerning->second;
    return (advance + pair) * scale_ + format_.letterSpacing;
  }

 private:
  float setOutline(char32_t character, Point pen, TextLayout* result) const {
    TextFormat format = format_;
    format.font = "SimHei";
    const TextLayout one = Typesetter::arrange({utf8(character), {}}, format);
    const float down = one.lines.empty() ? 0 : ascent() - one.lines[0].ascent;
    if (result) Fonts::missing().call(format_.font, character);
    for (Letter letter : one.letters) {
      letter.x += pen.x;
      letter.y += pen.y + down;
      if (result) result->letters.push_back(letter);
    }
    return one.width + format_.letterSpacing;
  }

  const TextFormat& format_;
  const BitmapFont& font_;
  float scale_;
};

// Breaks between any two characters: these fonts hold digits and signs.
std::vector<TextLine> breakLines(const std::string& text, const Setter& setter, float wrap) {
  std::vector<TextLine> lines(1);
  char32_t before = 0;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t begin = at;
    const char32_t character = nextCharacter(text, at);
    TextLine* line = &lines.back();
    const float width = character == '\n' ? 0 : setter.set(before, character, {}, nullptr);
    if (character == '\n' || (wrap > 0 && line->width > 0 && line->width + width > wrap)) {
      line->end = begin;
      line = &lines.emplace_back();
      line->begin = character == '\n' ? at : begin;
    }
    line->width += width;
    before = character;
  }
  lines.back().end = text.size();
  return lines;
}

}  // namespace

TextLayout arrangeBitmapText(const std::string& text, const TextFormat& format, float wrap,
                             float box) {
  const Setter setter(format);
  TextLayout result;
  result.lines = breakLines(text, setter, wrap);
  for (const TextLine& line : result.lines) result.width = std::max(result.width, line.width);
  const float room = box > 0 ? box : result.width;
  for (TextLine& line : result.lines) {
    const float free = room - line.width;
    line.left = format.align == Align::Left ? 0 : format.align == Align::Right ? free : free / 2;
    line.top = result.height;
    line.height = setter.lineHeight();
    line.ascent = setter.ascent();
    result.height += line.height + format.leading;
    Point pen{line.left, line.top};
    char32_t before = 0;
    for (std::size_t at = line.begin; at < line.end;) {
      const char32_t character = nextCharacter(text, at);
      pen.x += setter.set(before, character, pen, &result);
      before = character;
    }
  }
  result.height -= format.leading;
  return result;
}
