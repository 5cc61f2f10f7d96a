/*
 * Feeds decode() with small PNG and JPEG files that libpng and TurboJPEG write in memory, and
 * compares the pixels that come back. Expected colours are 32-bit numbers with alpha in the
 * highest byte, then blue, green and red, each colour already multiplied by alpha. Damaged files
 * are made by cutting or changing bytes of good ones: a PNG must come back complete or not at all,
 * while a JPEG may be repaired in part.
 */
#include <gtest/gtest.h>
#include <png.h>
#include <turbojpeg.h>

#include "platform/display/Bitmap.h"

namespace {

using namespace std::literals;

// Of five equal rows.
std::string png(int colors, int depth, const std::string& row, int filter, int interlacing) {
  // The palette's entry 0 is opaque red, entry 1 green with an alpha of 128. At a depth of 1 the
  // row "\x40", binary 01000000, therefore means red, then half green.
  constexpr png_color RED_GREEN[] = {{255, 0, 0}, {0, 255, 0}};
  constexpr png_byte ALPHA[] = {255, 128};
  std::string file;
  png_struct* writer = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_info* info = png_create_info_struct(writer);
  // libpng hands back the pointer given to png_set_write_fn, here the string that collects the
  // file.
  const auto write = [](png_struct* to, png_byte* bytes, std::size_t size) {
    static_cast<std::string*>(png_get_io_ptr(to))->append(reinterpret_cast<char*>(bytes), size);
  };
  png_set_write_fn(writer, &file, write, nullptr);
  // Two by five pixels are awkward for Adam7: its second and fourth passes start at columns 4 and
  // 2 and stay empty, while the third starts at row 4 and gets a single pixel from the fifth row.
  png_set_IHDR(writer, info, 2, 5, depth, colors, interlacing, 0, 0);
  // Palette and transparency have to be set before png_write_info, which writes them ahead of the
  // picture data.
  if (colors == PNG_COLOR_TYPE_PALETTE) {
    png_set_PLTE(writer, info, RED_GREEN, 2);
    png_set_tRNS(writer, info, ALPHA, 2, nullptr);
  }
  png_set_filter(writer, 0, filter);
  png_write_info(writer, info);
  std::vector<std::string> rows(5, row);
  std::vector<png_byte*> starts;
  for (std::string& each : rows) starts.push_back(reinterpret_cast<png_byte*>(each.data()));
  // Runs through all the interlacing passes itself, so the rows are given once and in full.
  png_write_image(writer, starts.data());
  png_write_end(writer, info);
  png_destroy_write_struct(&writer, &info);
  return file;
}

TEST(PictureFiles, EveryKindOfPngHasItsColours) {
  // Green 255 at alpha 128 becomes 0x80 in its own byte: HALF_GREEN is 0x80008000, not 0x8000ff00.
  constexpr std::uint32_t RED = 0xff0000ff, GREEN = 0xff00ff00, HALF_GREEN = 0x80008000,
                          GREY = 0xff808080, BLACK = 0xff000000, WHITE = 0xffffffff;
  struct Kind {
    int colors, depth;
    std::string row;
    std::uint32_t left, right;
  };
  // The suffix s keeps the zero bytes; a plain literal would end at the first of them. Rows hold
  // two pixels each, 16-bit values with the high byte first.
  const Kind kinds[] = {{PNG_COLOR_TYPE_RGBA, 8, "\xff\0\0\xff\0\xff\0\x80"s, RED, HALF_GREEN},
                        {PNG_COLOR_TYPE_RGBA, 16,
                         "\xff\xff\0\0\0\0\xff\xff\0\0\xff\xff\0\0\x80\x80"s, RED, HALF_GREEN},
                        {PNG_COLOR_TYPE_RGB, 8, "\xff\0\0\0\xff\0"s, RED, GREEN},
                        {PNG_COLOR_TYPE_PALETTE, 1, "\x40", RED, HALF_GREEN},
                        {PNG_COLOR_TYPE_GRAY, 1, "\x40", BLACK, WHITE},
                        {PNG_COLOR_TYPE_GRAY, 16, "\x80\x80\xff\xff", GREY, WHITE},
                        {PNG_COLOR_TYPE_GRAY_ALPHA, 8, "\x80\xff\xff\x80", GREY, 0x80808080}};
  for (const auto& [colors, depth, row, left, right] : kinds) {
    std::vector<std::uint32_t> pixels;
    for (int y = 0; y < 5; ++y) pixels.insert(pixels.end(), {left, right});
    // Filter and interlacing change only how the file stores the pixels, so every combination must
    // give the same result.
    for (const int filter : {PNG_FILTER_NONE, PNG_FILTER_UP, PNG_FILTER_SUB, PNG_FILTER_PAETH}) {
      for (const int interlacing : {PNG_INTERLACE_NONE, PNG_INTERLACE_ADAM7}) {
        EXPECT_EQ(decode(png(colors, depth, row, filter, interlacing)).pixels, pixels)
            << colors << ' ' << depth << ' ' << filter << ' ' << interlacing;
      }
    }
  }
}

TEST(PictureFiles, ASpoiltPngIsWholeOrNone) {
  for (const int filter : {PNG_FILTER_UP, PNG_FILTER_PAETH}) {
    const std::string file = png(PNG_COLOR_TYPE_RGBA, 8, "\xff\0\0\xff\0\xff\0\x80"s, filter, 0);
    const Bitmap whole = decode(file);
    ASSERT_TRUE(whole);
    // Ten bytes from the start of "IDAT" leave its name and six bytes of data, too few for a
    // picture.
    EXPECT_FALSE(decode(file.substr(0, file.find("IDAT") + 10)));
    // Each position is once the place of a cut and once a byte with two bits flipped. Some damage
    // does no harm, so an unchanged picture is allowed, but never a different one.
    for (std::size_t at = 0; at < file.size(); ++at) {
      std::string changed = file;
      changed[at] = static_cast<char>(changed[at] ^ 0x11);
      for (const Bitmap& bitmap : {decode(file.substr(0, at)), decode(changed)})
        EXPECT_TRUE(!bitmap || bitmap.pixels == whole.pixels) << at;
    }
  }
}

std::string jpeg(TJPF format, const std::string& pixel, TJSAMP sampling, int flags = 0) {
  constexpr int SIDE = 32;
  std::string pixels;
  for (int i = 0; i < SIDE * SIDE; ++i) pixels += pixel;
  // A null pointer makes TurboJPEG allocate the buffer, so it has to be copied into the string and
  // then released with tjFree.
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  const tjhandle writer = tjInitCompress();
  tjCompress2(writer, reinterpret_cast<const unsigned char*>(pixels.data()), SIDE, 0, SIDE, format,
              &bytes, &size, sampling, 95, flags);
  std::string file(reinterpret_cast<char*>(bytes), size);
  tjFree(bytes);
  tjDestroy(writer);
  return file;
}

TEST(PictureFiles, EveryKindOfJpegHasItsColours) {
  const std::string orange = "\xc8\x64\x32", plain = jpeg(TJPF_RGB, orange, TJSAMP_444);
  std::string strayBytes = plain, oddSampling = plain;
  // Bytes between two segments have to be skipped up to the next marker.
  strayBytes.insert(plain.find("\xff\xdb"), "stray");
  // Counted from this marker, bytes 5 and 6 hold the height, 7 and 8 the width, and 11 the
  // sampling of the first component.
  const std::size_t frame = plain.find("\xff\xc0");
  oddSampling[frame + 11] = 0x31;  // three times as many grey values across
  // In CMYK the values are stored inverted, so 255 in the last byte means no black. With 0x80
  // there, red becomes 200 * 128 / 255 = 100, or 0x64, and the others are halved likewise. The
  // last file lacks its final three bytes and must still show its colour.
  const std::pair<std::string, std::uint32_t> files[] = {
      {plain, 0xff3264c8},
      {jpeg(TJPF_RGB, orange, TJSAMP_420, TJFLAG_PROGRESSIVE), 0xff3264c8},
      {jpeg(TJPF_GRAY, "\x80", TJSAMP_GRAY), 0xff808080},
      {jpeg(TJPF_CMYK, "\xc8\x64\x32\xff", TJSAMP_444), 0xff3264c8},
      {jpeg(TJPF_CMYK, "\xc8\x64\x32\x80", TJSAMP_444), 0xff193264},
      {strayBytes, 0xff3264c8},
      {plain.substr(0, plain.size() - 3), 0xff3264c8}};
  for (const auto& [file, color] : files) {
    const Bitmap bitmap = decode(file);
    ASSERT_EQ(bitmap.pixels.size(), 32u * 32);
    // Compares channel by channel, as JPEG is lossy and may be off by up to 2 in each.
    for (const int shift : {0, 8, 16, 24})
      EXPECT_NEAR(bitmap.at(5, 5) >> shift & 255, color >> shift & 255, 2);
  }
  EXPECT_EQ(decode(oddSampling).width, 32);
  // Ends within the width, so there is no size to decode with.
  EXPECT_FALSE(decode(plain.substr(0, frame + 8)));
  std::string huge = plain;
  // Both sides become 0x7f20, or 32,544 pixels: more than a billion pixels that a file this small
  // must not make the decoder allocate.
  huge[frame + 5] = huge[frame + 7] = '\x7f';
  EXPECT_FALSE(decode(huge));
}

}  // namespace
