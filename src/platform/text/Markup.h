// Reads the few tags that texts may use. A tag that is unknown or never closed costs nothing but
// itself, and a "<" that opens none shows as text.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/display/Color.h"
#include "platform/display/Geometry.h"

// What a stretch of the text looks like, as far as it differs from the label. Inner ones come
// later.
struct TextSpan {
  std::size_t begin = 0, end = 0;  // bytes
  std::optional<Color> color;
  std::optional<float> size;
  std::string font;
  bool bold = false, underline = false;
  std::string link;
  std::optional<Point> room;  // kept free in the place of its one character
};

struct RichText {
  std::string text;
  std::vector<TextSpan> spans;
};

RichText readMarkup(std::string_view source);

// For names and other outside text that goes into markup.
std::string escapeMarkup(std::string_view text);
