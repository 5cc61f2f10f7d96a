// All glyphs in one texture. Labels keep pointers to glyphs for ever: a glyph that is off the stage
// gives its place back when the texture fills up, and is drawn anew when it is shown again.
#pragma once

#include <bit>
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/display/Canvas.h"
#include "platform/text/Fonts.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;
using FontFace = FT_FaceRec_*;

// Size and spread are in 1/64 pixel of the screen. A key without a face is a solid block.
struct GlyphKey {
  FontFace face = nullptr;
  std::uint32_t index = 0;
  std::uint16_t size = 0, spread = 0;
  Coat coat = Coat::Fill;
  bool bold = false;
  bool operator==(const GlyphKey&) const = default;
};

struct GlyphHash {
  std::size_t operator()(const GlyphKey& key) const;
};

struct Glyph {
  const GlyphKey* key = nullptr;
  float left = 0, top = 0;  // from the pen on the baseline to the upper left corner
  std::uint16_t u = 0, v = 0, width = 0, height = 0;
  std::uint32_t lastFrame = 0;
  bool inTexture = false;
};

class GlyphAtlas {
 public:
  static GlyphAtlas& instance();

  FontFace face(const std::string& file, int index);
  Glyph* find(const GlyphKey& key);

  // For each glyph of each drawn frame; gives where it lies in the texture just now.
  Texels show(Glyph& glyph);

  void upload();    // before a frame is drawn
  void endFrame();  // after it: no quad waits, so glyphs may move

 private:
  static constexpr int WIDTH = 2048;  // what every OpenGL ES 3 device can do
  static constexpr int HEIGHT = 2048;  // at most: it grows with what is shown

  struct Row {
    int top, height, right;
    bool changed;
  };

  GlyphAtlas();
  void draw(Glyph& glyph);
  void place(Glyph& glyph, const std::uint8_t* picture, int stride);
  void dropUnseen();
  int height() const { return std::max(256, static_cast<int>(std::bit_ceil(unsigned(used_)))); }

  std::vector<std::uint8_t> pixels_;
  std::vector<Row> rows_;
  int used_ = 0;
  std::uint32_t texture_ = 0, frame_ = 1;
  std::unordered_map<GlyphKey, Glyph, GlyphHash> glyphs_;
  std::unordered_map<std::string, FontFace> faces_;
  FT_LibraryRec_* library_ = nullptr;
};
