// Lays a text out once, in layout units and without hinting, so that it has the same size at every
// scale of the stage. What comes out is plain numbers.
#pragma once

#include <string>
#include <vector>

#include "platform/text/GlyphAtlas.h"
#include "platform/text/Markup.h"

enum class Align { Left, Center, Right };

struct Paragraph {
  std::string font;
  float size = 0;
  Color color;
  bool bold = false, italic = false, underline = false;
  RichText content;
  float width = 0;  // 0: as wide as it gets
  Align align = Align::Left;
  float leading = 0;
};

struct Letter {
  FontFace face;
  std::uint32_t index;
  float size;
  bool bold;
  float x, y;  // of the pen on the baseline
  Color color;
};

struct Underline {
  Rect area;
  Color color;
};

struct TextLayout {
  float width = 0, height = 0;
  std::vector<Letter> letters;
  std::vector<Underline> underlines;
  std::string missing;  // the characters that no font has
};

class Typesetter {
 public:
  static void setLanguage(const std::string& code);  // such as "zh_CN"; it decides on line breaks
  static void addFonts(const std::string& folder);   // before the first text

  static TextLayout arrange(const Paragraph& paragraph);
  static std::string linkAt(const Paragraph& paragraph, Point point);
};
