/*
 * A colour of four bytes, opaque white by default, and its making from a hex number.
 */
#pragma once

#include <cstdint>

struct Color {
  std::uint8_t red = 255, green = 255, blue = 255, alpha = 255;
  bool operator==(const Color&) const = default;
};

constexpr Color rgb(std::uint32_t hex, float alpha = 1) {
  /* Each cast keeps the lowest byte. `alpha` goes from 0 to 1: 0.5 gives 127.5 + 0.5 = 128. */
  return {static_cast<std::uint8_t>(hex >> 16), static_cast<std::uint8_t>(hex >> 8),
          static_cast<std::uint8_t>(hex), static_cast<std::uint8_t>(alpha * 255 + 0.5f)};
}
