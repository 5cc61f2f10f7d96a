#include "platform/display/Bitmap.h"

#include <SDL_image.h>
#include <png.h>

#include <memory>

#include "platform/core/Report.h"
#include "platform/display/Gif.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

std::uint32_t numberAt(std::string_view bytes, std::size_t at, int length) {
  std::uint32_t value = 0;
  for (const char byte : bytes.substr(std::min(at, bytes.size()), length)) {
    value = value << 8 | static_cast<std::uint8_t>(byte);
  }
  return value;
}

// Walks over a JPEG's segments as its decoder does.
bool isReadableJpeg(std::string_view bytes) {
  for (std::size_t at = 2; at < bytes.size();) {
    at = std::min(bytes.find('\xff', at), bytes.size());
    while (numberAt(bytes, at, 1) == 0xff) ++at;
    const std::uint32_t kind = numberAt(bytes, at++, 1);
    const bool hasLength = kind > 1 && (kind < 0xd0 || kind > 0xd9);
    const bool isFrame =
        kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
    if (isFrame) return isPictureSize(numberAt(bytes, at + 5, 2), numberAt(bytes, at + 3, 2));
    if (hasLength) at += numberAt(bytes, at, 2);
  }
  return false;
}

// By the size that the file's head tells, so that a huge picture is refused before it takes memory.
// What is none of these kinds is none at all.
bool isReadable(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG")) {
    return isPictureSize(numberAt(bytes, 16, 4), numberAt(bytes, 20, 4));
  }
  return bytes.starts_with("\xff\xd8") && isReadableJpeg(bytes);
}

std::uint32_t premultiplied(std::uint32_t pixel) {
  const std::uint32_t alpha = pixel >> 24;
  if (alpha == 255) return pixel;
  const std::uint32_t redBlue = ((pixel & 0xff00ff) * alpha + 0x800080) >> 8 & 0xff00ff;
  const std::uint32_t green = ((pixel & 0xff00) * alpha + 0x8000) >> 8 & 0xff00;
  return alpha << 24 | redBlue | green;
}

Bitmap bitmapOf(Surface surface) {
  if (!surface || !isPictureSize(surface->w, surface->h)) return {};
  if (surface->format->format != SDL_PIXELFORMAT_RGBA32) {
    surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
  }
  if (!surface) return {};
  Bitmap bitmap{surface->w, surface->h, {}};
  bitmap.pixels.reserve(static_cast<std::size_t>(surface->w) * surface->h);
  for (int y = 0; y < surface->h; ++y) {
    const auto* row = reinterpret_cast<const std::uint32_t*>(
        static_cast<const char*>(surface->pixels) + y * surface->pitch);
    bitmap.pixels.insert(bitmap.pixels.end(), row, row + surface->w);
  }
  for (std::uint32_t& pixel : bitmap.pixels) pixel = premultiplied(pixel);
  return bitmap;
}

}  // namespace

Bitmap decode(std::string_view bytes) {
  if (bytes.starts_with("GIF8")) {
    auto frames = readGif(bytes, 1);
    return frames.empty() ? Bitmap{} : std::move(frames.front().bitmap);
  }
  if (!isReadable(bytes)) return {};
  SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  return bitmapOf(Surface(IMG_Load_RW(file, 1), SDL_FreeSurface));
}

std::vector<TimedBitmap> decodeAnimation(std::string_view bytes) {
  return readGif(bytes, LARGEST_AREA);
}

// In the way that takes the least time: the files are a third larger.
bool savePng(const Bitmap& bitmap, const std::string& file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(bitmap.width);
  image.height = static_cast<png_uint_32>(bitmap.height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  if (bitmap && png_image_write_to_file(&image, file.c_str(), 0, bitmap.pixels.data(), 0, nullptr))
    return true;
  report(Severity::Error, "Bitmap", "can't write " + file);
  return false;
}
