// The game's texts in the player's language, by keys such as "common.confirm.@text".
#pragma once

#include <string>

struct Xml;

class LocaleManager {
 public:
  static void setLang(const Xml& texts);  // replaces all

  enum class Missing { IsEmpty, IsError };
  static std::string getString(const std::string& key, Missing missing = Missing::IsEmpty);
};

// The fonts of the edition's language.
class FontManager {
 public:
  static void initialize();
  static std::string FONT_NAME_BLACK30();
  static inline bool embedFont = false;
  static constexpr const char* FONT_NAME_BLACK30_BF = "black30";
  static constexpr const char* FONT_NAME_BLACK30_GLOW = "black30_glow";
  static constexpr const char* FONT_NAME_ARTNUMBER60 = "ArtNumber";
  static constexpr const char* FONT_NAME_LISHU30_GLOW = "lishu30_glow";
  static bool isBitmapFont(const std::string& name);
};
