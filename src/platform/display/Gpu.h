// The GPU's memory. Textures are known by numbers that are never used twice, so that two equal
// lists of what is drawn show equal pictures.
#pragma once

#include <cstddef>
#include <cstdint>

#include "platform/display/Bitmap.h"

class Gpu {
 public:
  static constexpr std::uint32_t NOTHING = 0;

  static std::uint32_t add(const Bitmap& bitmap);
  static std::uint32_t addGlyphs(int width, int height);  // one byte a pixel, read as white
  static void heighten(std::uint32_t glyphs, int height);  // all of them must be written again
  static void write(std::uint32_t texture, int top, int height, const std::uint8_t* glyphs);
  static void remove(std::uint32_t texture);

  static std::uint32_t white();  // for plain colours

  // The driver's name, its size in pixels. Nothing when the texture is gone.
  struct Texture {
    unsigned name = 0;
    int width = 0, height = 0;
  };
  static Texture find(std::uint32_t texture);

  // Whether there is none, and the processor draws.
  static bool isProcessor();

  static std::size_t memory();  // in bytes, about

  // All textures are gone, as when a phone takes the context away.
  static void lose();
  static bool isLost(std::uint32_t texture) { return texture < oldest_; }

 private:
  static inline std::uint32_t oldest_ = 1;  // since the last loss
};
