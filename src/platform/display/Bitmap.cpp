#include "platform/display/Bitmap.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>

#include "platform/core/Report.h"
#include "platform/display/Gif.h"
#include "platform/display/Png.h"

namespace {

// Of four inks to print with, each 255 where there is none of it.
std::uint32_t seenOnScreen(std::uint32_t inks) {
  const std::uint32_t paper = inks >> 24;
  std::uint32_t pixel = 0xff000000;
  for (const int shift : {0, 8, 16}) pixel |= (inks >> shift & 255) * paper / 255 << shift;
  return pixel;
}

Bitmap readJpeg(std::string_view bytes) {
  const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
  const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
  int width = 0, height = 0, sampling = 0, colors = 0;
  // It also fails for odd heads of readable pictures: whether there is a size decides.
  tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &colors);
  if (!isPictureSize(width, height)) return {};
  const bool isForPrint = colors == TJCS_CMYK || colors == TJCS_YCCK;
  Bitmap bitmap{width, height, std::vector<std::uint32_t>(std::size_t(width) * height)};
  auto* pixels = reinterpret_cast<unsigned char*>(bitmap.pixels.data());
  const int result = tjDecompress2(reader.get(), data, bytes.size(), pixels, width, 0, height,
                                   isForPrint ? TJPF_CMYK : TJPF_RGBA, TJFLAG_LIMITSCANS);
  // One that ends too early is shown as far as it goes.
  if (result != 0 && tjGetErrorCode(reader.get()) != TJERR_WARNING) return {};
  if (isForPrint) std::ranges::transform(bitmap.pixels, bitmap.pixels.begin(), seenOnScreen);
  return bitmap;
}

}  // namespace

Bitmap decode(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG")) return readPng(bytes);
  if (bytes.starts_with("\xff\xd8")) return readJpeg(bytes);
  auto frames = readGif(bytes, 1);
  return frames.empty() ? Bitmap{} : std::move(frames.front().bitmap);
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
