#include "platform/text/TextAttributes.h"

#include "platform/data/Utf8.h"
#include "platform/text/Pango.h"

void TextAttributes::add(std::size_t begin, std::size_t end, PangoAttribute* attribute) {
  attribute->start_index = static_cast<guint>(begin);
  attribute->end_index = static_cast<guint>(end);
  pango_attr_list_insert(list_, attribute);
}

// Small rooms stand on the baseline, others in the middle of the line.
void TextAttributes::add(const TextSpan& span, const TextFormat& format, float lineHeight) {
  const auto put = [&](PangoAttribute* attribute) { add(span.begin, span.end, attribute); };
  if (span.color) {
    const auto [red, green, blue, alpha] = *span.color;
    put(pango_attr_foreground_new(red * 257, green * 257, blue * 257));
  }
  if (span.size) {
    put(pango_attr_size_new_absolute(pangoUnits(*span.size)));
    put(pango_attr_line_height_new_absolute(pangoUnits(*span.size * lineHeight)));
  }
  if (!span.font.empty()) put(pango_attr_family_new(Fonts::find(span.font).families.c_str()));
  if (span.bold) put(pango_attr_weight_new(PANGO_WEIGHT_BOLD));
  if (span.underline) put(pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
  if (span.room) {
    const auto [width, height] = *span.room;
    const bool isSmall = height < format.size * lineHeight / 2;
    const float above = isSmall ? height : height / 2 + format.size * 0.35f;
    const PangoRectangle room{0, -pangoUnits(above), pangoUnits(width), pangoUnits(height)};
    put(pango_attr_shape_new(&room, &room));
    put(pango_attr_line_height_new_absolute(room.height));
  }
}

// Koreans break lines between words, Pango between any two syllables. A word too long for that
// stays breakable.
void TextAttributes::keepWords(const std::string& text) {
  for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
    end = std::min(text.find_first_of(" \n", begin), text.size());
    if (end - begin <= 40) add(begin, end, pango_attr_allow_breaks_new(false));
  }
}

void TextAttributes::keepClauses(const std::string& text) {
  const auto isOneOf = [](std::u32string_view all, char32_t one) {
    return all.find(one) != all.npos;
  };
  for (std::size_t begin = 0, at = 0; at < text.size();) {
    const char32_t character = nextCharacter(text, at);
    const bool pauses =
        isOneOf(U"，。！？；：\n", character) || (isOneOf(U",.!?;:", character) && text[at] == ' ');
    if (!pauses && at < text.size()) continue;
    add(begin, at, pango_attr_allow_breaks_new(false));
    begin = at;
  }
}

// Pango shapes the rest of a word again for each line that it fills: a very long one is laid out
// in pieces, each of whole characters.
void TextAttributes::partWords(const std::string& text) {
  constexpr std::size_t LONGEST = 200, PIECE = 100;
  for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
    end = std::min(text.find_first_of(" \n", begin), text.size());
    if (end - begin <= LONGEST) continue;
    bool isOdd = false;
    for (std::size_t from = begin, to; from < end; from = to) {
      const char* next = text.c_str() + std::min(from + PIECE, end);
      while (*next && (g_unichar_iszerowidth(g_utf8_get_char_validated(next, -1)) ||
                       (*next & 0xc0) == 0x80)) {
        ++next;
      }
      to = static_cast<std::size_t>(next - text.c_str());
      if ((isOdd = !isOdd)) add(from, to, pango_attr_fallback_new(true));
    }
  }
}
