// The fonts that texts ask for by name, and what stands behind the names.
#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/core/Scope.h"
#include "platform/display/Color.h"
#include "platform/display/Geometry.h"

class Texture;

enum class Coat : std::uint8_t { Fill, Outline, Glow };

struct TextEdge {
  Coat coat = Coat::Outline;
  float width = 1;  // in layout units
  Color color;
  bool operator==(const TextEdge&) const = default;
};

// Characters as pictures, for decorative digits.
struct BitmapFont {
  struct Character {
    Rect pixels;  // in the texture
    Point offset;
    float advance = 0;
  };
  Ptr<const Texture> texture;
  float size = 0, lineHeight = 0, base = 0;
  std::unordered_map<char32_t, Character> characters;
  std::unordered_map<std::uint64_t, float> kerning;  // by first << 32 | second
};

struct Font {
  std::string families;  // of outline fonts, the first that has a character wins
  std::optional<TextEdge> edge;
  Ptr<const BitmapFont> bitmap;
};

class Fonts {
 public:
  static void addFolder(const std::string& folder);  // of TrueType files; before the first text

  static void add(const std::string& name, Font font);
  static const Font& find(const std::string& name);  // an unknown name is a family

  // Reads the XML form of a bitmap font and registers it under its face, or under a given name. The
  // font keeps its texture. False when the XML is none.
  static bool addBitmap(std::string_view xml, Ptr<const Texture> texture, std::string name = {});
  static bool isBitmap(const std::string& name);

  // A character that a font lacks, told once.
  static Callbacks<std::string, char32_t>& missing();

 private:
  friend class Typesetter;
  static const std::vector<std::string>& folders();
};
