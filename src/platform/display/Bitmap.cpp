#include "platform/display/Bitmap.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

#include "platform/core/Report.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// By the size that the file's head tells, so that a huge picture is refused before it takes memory.
// What is none of these kinds is none at all.
bool isReadable(std::string_view bytes) {
  const auto number = [&](std::size_t at, int length) {
    std::uint32_t value = 0;
    for (const char byte : bytes.substr(std::min(at, bytes.size()), length)) {
      value = value << 8 | static_cast<std::uint8_t>(byte);
    }
    return value;
  };
  const auto fits = [](std::uint32_t width, std::uint32_t height) {
    return width <= LARGEST_PICTURE && height <= LARGEST_PICTURE;
  };
  if (bytes.starts_with("\x89PNG")) return fits(number(16, 4), number(20, 4));
  if (bytes.starts_with("GIF8")) {  // the low bytes come first
    return fits(number(7, 1) << 8 | number(6, 1), number(9, 1) << 8 | number(8, 1));
  }
  if (!bytes.starts_with("\xff\xd8")) return false;
  for (std::size_t at = 2; at < bytes.size(); at += 2 + number(at + 2, 2)) {  // a JPEG's segments
    while (number(at + 1, 1) == 0xff) ++at;
    const std::uint32_t kind = number(at + 1, 1);
    const bool isFrame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xcc;
    if (isFrame) return fits(number(at + 7, 2), number(at + 5, 2));
  }
  return false;
}

std::uint32_t premultiplied(std::uint32_t pixel) {
  const std::uint32_t alpha = pixel >> 24;
  if (alpha == 255) return pixel;
  const std::uint32_t redBlue = ((pixel & 0xff00ff) * alpha + 0x800080) >> 8 & 0xff00ff;
  const std::uint32_t green = ((pixel & 0xff00) * alpha + 0x8000) >> 8 & 0xff00;
  return alpha << 24 | redBlue | green;
}

Bitmap bitmapOf(SDL_Surface* read) {
  if (!read || read->w > LARGEST_PICTURE || read->h > LARGEST_PICTURE) return {};
  const Surface surface(SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!surface) return {};
  Bitmap bitmap{surface->w, surface->h, {}};
  bitmap.pixels.resize(static_cast<std::size_t>(surface->w) * surface->h);
  for (int y = 0; y < surface->h; ++y) {
    std::memcpy(&bitmap.at(0, y), static_cast<char*>(surface->pixels) + y * surface->pitch,
                static_cast<std::size_t>(surface->w) * 4);
  }
  for (std::uint32_t& pixel : bitmap.pixels) pixel = premultiplied(pixel);
  return bitmap;
}

SDL_RWops* open(std::string_view bytes) {
  return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

}  // namespace

Bitmap decode(std::string_view bytes) {
  if (!isReadable(bytes)) return {};
  const Surface read(IMG_Load_RW(open(bytes), 1), SDL_FreeSurface);
  return bitmapOf(read.get());
}

std::vector<TimedBitmap> decodeAnimation(std::string_view bytes) {
  if (!isReadable(bytes)) return {};
  const std::unique_ptr<IMG_Animation, decltype(&IMG_FreeAnimation)> read(
      IMG_LoadAnimationTyped_RW(open(bytes), 1, "GIF"), IMG_FreeAnimation);
  std::vector<TimedBitmap> frames;
  for (int i = 0; read && i < read->count; ++i) {
    frames.push_back({bitmapOf(read->frames[i]), read->delays[i]});
  }
  return frames;
}

bool savePng(const Bitmap& bitmap, const std::string& file) {
  auto* pixels = const_cast<std::uint32_t*>(bitmap.pixels.data());
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(pixels, bitmap.width, bitmap.height, 32, bitmap.width * 4,
                                         SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  if (surface && IMG_SavePNG(surface.get(), file.c_str()) == 0) return true;
  report(Severity::Error, "Bitmap", "can't write " + file);
  return false;
}
