// The fonts of the edition's language.
#pragma once

#include <string>

// Gives fonts their names: the plain one is looked up by language at each call, the others are
// fixed keys, three of them registered by initialize.
class FontManager {
 public:
  static void initialize();
  static bool isBitmapFont(const std::string& name);

  static std::string FONT_NAME_BLACK30();
  static constexpr const char* FONT_NAME_BLACK30_BF = "black30";
  static constexpr const char* FONT_NAME_BLACK30_GLOW = "black30_glow";
  static constexpr const char* FONT_NAME_ARTNUMBER60 = "ArtNumber";
  static constexpr const char* FONT_NAME_LISHU30_GLOW = "lishu30_glow";
};
