// Lays a text out once, in layout units and without hinting, so that it has the same size at every
// scale of the stage. What comes out is plain numbers.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/text/GlyphAtlas.h"
#include "platform/text/Markup.h"

enum class Align { Left, Center, Right };

struct TextFormat {
  std::string font = "SimHei";
  float size = 20;
  Color color;
  bool bold = false, italic = false, underline = false;
  Align align = Align::Left;
  bool keepsClauses = false;  // lines end only where the words pause
  float leading = 0;          // between lines
  float letterSpacing = 0, indent = 0, leftMargin = 0, rightMargin = 0;
  std::optional<TextEdge> edge;  // else the font's own
  bool operator==(const TextFormat&) const = default;
};

// An outline glyph, with the pen on the baseline.
struct Letter {
  FontFace face;
  std::uint32_t index;
  float size;
  bool bold;
  float x, y;
  Color color;
};

// A character of a bitmap font.
struct Stamp {
  Rect area, pixels;
};

struct Underline {
  Rect area;
  Color color;
};

struct TextLine {
  float top = 0, height = 0, ascent = 0, left = 0, width = 0;
  std::size_t begin = 0, end = 0;  // bytes
};

struct TextLayout {
  float width = 0, height = 0;
  std::vector<Letter> letters;
  std::vector<Stamp> stamps;
  std::vector<Underline> underlines;
  std::vector<TextLine> lines;
  std::vector<Rect> rooms;  // that spans keep free
};

class Typesetter {
 public:
  static void setLanguage(const std::string& code);  // such as "zh_CN"; it decides on line breaks

  // Wraps at a width above 0. Lines are aligned within the widest, or within a set box.
  static TextLayout arrange(const RichText& text, const TextFormat& format, float wrap = 0,
                            float box = 0);

  // The byte of the character under a point, or of the nearest gap between two, where a cursor
  // goes.
  enum class Nearest { Character, Gap };
  static std::optional<std::size_t> byteAt(const RichText& text, const TextFormat& format,
                                           float wrap, Point point, Nearest nearest);
  static Rect cursorAt(const RichText& text, const TextFormat& format, float wrap,
                       std::size_t byte);

 private:
  static void open();
};
