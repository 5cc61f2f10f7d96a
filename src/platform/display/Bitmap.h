// Decoded pixels: premultiplied red, green, blue, alpha.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct Bitmap {
  int width = 0, height = 0;
  std::vector<std::uint32_t> pixels;

  explicit operator bool() const { return !pixels.empty(); }
  std::uint32_t& at(int x, int y) { return pixels[static_cast<std::size_t>(y) * width + x]; }
  std::uint32_t at(int x, int y) const { return pixels[static_cast<std::size_t>(y) * width + x]; }
};

// What is larger counts as broken.
constexpr int LARGEST_PICTURE = 8191;            // in either direction
constexpr std::size_t LARGEST_AREA = 4096 * 4096;  // also of all frames of a GIF
constexpr bool isPictureSize(std::uint32_t width, std::uint32_t height) {
  return width > 0 && height > 0 && width <= LARGEST_PICTURE && height <= LARGEST_PICTURE &&
         std::size_t{width} * height <= LARGEST_AREA;
}

// PNG, JPEG or the first frame of a GIF; empty when that fails. Any thread may call it.
Bitmap decode(std::string_view bytes);

// All frames of a GIF, and for how long each is shown; none when that fails.
struct TimedBitmap {
  Bitmap bitmap;
  int milliseconds;
};
std::vector<TimedBitmap> decodeAnimation(std::string_view bytes);

bool savePng(const Bitmap& bitmap, const std::string& file);
