// The library that shapes texts, with the game's fonts.
#pragma once

#include <pango/pango.h>

#include <string>
#include <unordered_map>
#include <vector>

#include "platform/text/GlyphAtlas.h"

inline float units(int pango) { return static_cast<float>(pango) / PANGO_SCALE; }
inline int pangoUnits(float units) { return static_cast<int>(std::lround(units * PANGO_SCALE)); }

struct Pango {
  struct Look {
    FontFace face;
    float size;
    bool bold;
  };

  PangoContext* context = nullptr;
  PangoLayout* layout = nullptr;
  bool breaksWords = true;

  void open(std::vector<std::string> folders);
  const Look& lookOf(PangoFont* font);
  float lineHeight(const std::string& families);  // for size 1
  void setLanguage(const std::string& code);

 private:
  std::unordered_map<PangoFont*, Look> looks_;
  std::unordered_map<std::string, float> lineHeights_;
};

Pango& pango();
