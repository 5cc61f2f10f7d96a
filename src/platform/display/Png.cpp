#include "platform/display/Png.h"

#include <libdeflate.h>
#include <png.h>

#include <cstring>
#include <memory>

namespace {

using namespace std::literals;

constexpr std::size_t CHUNK_FRAME = 12;  // length, kind, checksum

std::uint32_t numberAt(std::string_view bytes, std::size_t at) {
  std::uint32_t value = 0;
  for (const char byte : bytes.substr(at, 4)) value = value << 8 | static_cast<std::uint8_t>(byte);
  return value;
}

std::string packedPixels(std::string_view bytes) {
  std::string packed;
  std::size_t at = "\x89PNG\r\n\x1a\n"sv.size();
  while (at + CHUNK_FRAME <= bytes.size()) {
    const std::size_t length = numberAt(bytes, at);
    if (length > bytes.size() - at - CHUNK_FRAME) return {};
    const std::string_view kind = bytes.substr(at + 4, 4);
    if (kind == "IEND") break;  // what else is in the file may follow
    if (kind == "IDAT") packed += bytes.substr(at + 8, length);
    at += CHUNK_FRAME + length;
  }
  return packed;
}

bool unpack(const std::string& packed, void* to, std::size_t size) {
  const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> reader(
      libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
  return libdeflate_zlib_decompress(reader.get(), packed.data(), packed.size(), to, size,
                                    nullptr) == LIBDEFLATE_SUCCESS;
}

// Empty where the file isn't as our editions have it.
Bitmap readOwnKind(std::string_view bytes) {
  if (bytes.size() < 33 || bytes.substr(24, 5) != "\x08\x06\0\0\0"sv) return {};
  const std::uint32_t width = numberAt(bytes, 16), height = numberAt(bytes, 20);
  if (!isPictureSize(width, height)) return {};
  // Before each row stands how it was written. Rows move up over that as they are read.
  const std::size_t row = std::size_t{width} * 4, written = (row + 1) * height;
  Bitmap bitmap{static_cast<int>(width), static_cast<int>(height),
                std::vector<std::uint32_t>((written + 3) / 4)};
  auto* const first = reinterpret_cast<std::uint8_t*>(bitmap.pixels.data());
  if (!unpack(packedPixels(bytes), first, written)) return {};
  for (std::size_t y = 0; y < height; ++y) {
    std::uint8_t* const to = first + y * row;
    const std::uint8_t* const from = first + y * (row + 1);
    const std::uint8_t way = *from;
    if (way != PNG_FILTER_VALUE_NONE && way != PNG_FILTER_VALUE_UP) return {};
    std::memmove(to, from + 1, row);
    if (way == PNG_FILTER_VALUE_NONE || y == 0) continue;
    const std::uint8_t* const above = to - row;
    for (std::size_t i = 0; i < row; ++i) to[i] = static_cast<std::uint8_t>(to[i] + above[i]);
  }
  bitmap.pixels.resize(std::size_t{width} * height);
  return bitmap;
}

Bitmap readAnyKind(std::string_view bytes) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  const std::unique_ptr<png_image, decltype(&png_image_free)> open(&image, png_image_free);
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
  if (!isPictureSize(image.width, image.height)) return {};
  image.format = PNG_FORMAT_RGBA;
  image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;  // or deep colours are taken for linear ones
  Bitmap bitmap{static_cast<int>(image.width), static_cast<int>(image.height),
                std::vector<std::uint32_t>(std::size_t{image.width} * image.height)};
  const bool isRead = png_image_finish_read(&image, nullptr, bitmap.pixels.data(), 0, nullptr) != 0;
  return isRead ? bitmap : Bitmap{};
}

std::uint32_t premultiplied(std::uint32_t pixel) {
  const std::uint32_t alpha = pixel >> 24;
  if (alpha == 255) return pixel;
  const std::uint32_t redBlue = ((pixel & 0xff00ff) * alpha + 0x800080) >> 8 & 0xff00ff;
  const std::uint32_t green = ((pixel & 0xff00) * alpha + 0x8000) >> 8 & 0xff00;
  return alpha << 24 | redBlue | green;
}

}  // namespace

Bitmap readPng(std::string_view bytes) {
  Bitmap bitmap = readOwnKind(bytes);
  if (!bitmap) bitmap = readAnyKind(bytes);
  for (std::uint32_t& pixel : bitmap.pixels) pixel = premultiplied(pixel);
  return bitmap;
}
