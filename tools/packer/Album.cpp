/*
 * Joins many pictures into one sheet and writes it as one file, together with a description of
 * where each one lies. add() collects them in sprites_, arrange() sets their places and the
 * sheet's size, and joined() then paints the sheet, so pictures have to be added before anything
 * is written. write() also trims margins and makes an atlas, writeFont() makes a font from
 * pictures of characters, and writeSheet() makes a plain PNG on a coloured ground. Pixels are kept
 * as alpha, red, green and blue from the highest byte down, with colours already multiplied by
 * alpha.
 */
#include "Album.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <png.h>

#include <algorithm>
#include <cerrno>
#include <climits>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <stdexcept>
#include <string_view>
#include <system_error>
#include <tuple>

#include "art/places/art.h"
#include "framework/resource/BytePacket.h"
#include "platform/files/Files.h"

namespace {

constexpr int EDGE =
    2;  // around each picture, its own border once more: stretching reads beyond it
constexpr int WIDEST = 4096;

std::string escaped(const std::string& text) {
  std::string out;
  for (const char c : text) out += c == '&' ? "&amp;" : c == '"' ? "&quot;" : std::string(1, c);
  return out;
}

}  // namespace

// A failed write becomes an exception with the system's reason, so no caller has to check a
// result.
void writeFile(const std::string& file, const std::string& bytes) {
  if (Files::write(file, bytes)) return;
  throw std::system_error(errno, std::generic_category(), "can't write " + file);
}

// PNG stores colours that are not multiplied by alpha, so each one is divided by it again on the
// way out.
std::string png(const std::vector<unsigned>& premultiplied, int width, int height) {
  std::string bytes;
  png_structp image = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_infop info = png_create_info_struct(image);
  // libpng hands over its output piece by piece; the pointer given to png_set_write_fn comes back
  // here and is the string to append to.
  const auto write = [](png_structp p, png_bytep data, std::size_t size) {
    static_cast<std::string*>(png_get_io_ptr(p))->append(reinterpret_cast<char*>(data), size);
  };
  png_set_write_fn(image, &bytes, write, nullptr);
  png_set_IHDR(image, info, static_cast<unsigned>(width), static_cast<unsigned>(height), 8,
               PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT,
               PNG_FILTER_TYPE_DEFAULT);
  png_set_compression_level(image, 3);
  // Each row is stored as its difference from the one above, which packs well where neighbouring
  // rows are alike.
  png_set_filter(image, 0, PNG_FILTER_UP);
  png_write_info(image, info);
  std::vector<png_byte> row(static_cast<std::size_t>(width) * 4);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const unsigned pixel = premultiplied[static_cast<std::size_t>(y) * width + x];
      const unsigned alpha = pixel >> 24;
      png_byte* to = &row[static_cast<std::size_t>(x) * 4];
      for (int channel = 0; channel < 3; ++channel) {
        // Channels 0, 1 and 2 are shifted by 16, 8 and 0, which gives red, green and blue, the
        // order that PNG expects.
        const unsigned value = pixel >> (16 - 8 * channel) & 255;
        // Half of alpha is added to round: a value of 64 at alpha 128 gives (16320 + 64) / 128 =
        // 128. Alpha 0 would divide by zero and gives black instead; the minimum stops a value
        // above alpha from overflowing the byte.
        to[channel] =
            static_cast<png_byte>(alpha ? std::min(255u, (value * 255 + alpha / 2) / alpha) : 0);
      }
      to[3] = static_cast<png_byte>(alpha);
    }
    png_write_row(image, row.data());
  }
  png_write_end(image, nullptr);
  png_destroy_write_struct(&image, &info);
  return bytes;
}

// Without transparency, a large picture is a tenth of the size.
std::string jpeg(const std::vector<unsigned>& pixels, int width, int height) {
  // Alpha is dropped without a look, so this is for opaque pictures; write() checks that first.
  std::vector<guchar> colours;
  colours.reserve(pixels.size() * 3);
  for (const unsigned pixel : pixels) {
    for (const int shift : {16, 8, 0}) colours.push_back(static_cast<guchar>(pixel >> shift));
  }
  // The picture doesn't copy the colours but points at them, so the vector must stay alive and
  // unchanged until it is released below.
  GdkPixbuf* picture = gdk_pixbuf_new_from_data(colours.data(), GDK_COLORSPACE_RGB, FALSE, 8, width,
                                                height, width * 3, nullptr, nullptr);
  gchar* data = nullptr;
  gsize size = 0;
  const bool isMade =
      gdk_pixbuf_save_to_buffer(picture, &data, &size, "jpeg", nullptr, "quality", "90", nullptr);
  // Copied before the buffer is freed. If the encoding fails, the result is an empty string and no
  // exception.
  std::string bytes(data ? data : "", isMade ? size : 0);
  g_free(data);
  g_object_unref(picture);
  return bytes;
}

void Album::add(Drawing drawing, const std::string& album, const std::string& replacements) {
  Sprite sprite;
  sprite.album = album;
  sprite.drawing = std::move(drawing);
  const Drawing& d = sprite.drawing;
  // A PNG of the same name in the folder of replacements goes before the drawing. It keeps its own
  // size, whereas a drawing is rendered at the album's scale.
  const auto painted = Files::read(replacements + "/" + d.name + ".png");
  if (const Bitmap bitmap = painted ? decode(*painted) : Bitmap{}) {
    sprite.width = bitmap.width;
    sprite.height = bitmap.height;
    for (const unsigned pixel : bitmap.pixels) {  // red and blue change places
      // Alpha and green stay in place: 0xff112233 becomes 0xff332211.
      sprite.pixels.push_back((pixel & 0xff00ff00) | (pixel & 0xff) << 16 | (pixel >> 16 & 0xff));
    }
  } else {
    const auto size = [&](double side) {
      // Rounded up, so that nothing is cut off, and at least 1: a side of 10.2 at scale 1.5 gives
      // 15.3 and so 16 pixels.
      return std::max(1, static_cast<int>(std::ceil(side * scale_)));
    };
    auto picture = places::render(d.svg, size(d.width), size(d.height), d.grain);
    sprite.width = picture.w;
    sprite.height = picture.h;
    sprite.pixels = std::move(picture.px);
  }
  sprites_.push_back(std::move(sprite));
}

// Cuts off the transparent margins; the atlas remembers them.
void Album::trim(Sprite& s) {
  const auto isEmpty = [&](int x0, int y0, int x1, int y1) {
    for (int y = y0; y < y1; ++y)
      for (int x = x0; x < x1; ++x)
        if (s.pixels[static_cast<std::size_t>(y) * s.width + x] >> 24) return false;
    return true;
  };
  // Rows go first, so that columns are searched just between the rows that remain. Each loop stops
  // one short, so a wholly transparent picture still keeps one pixel.
  int left = 0, top = 0, right = s.width, bottom = s.height;
  while (top < bottom - 1 && isEmpty(0, top, s.width, top + 1)) ++top;
  while (bottom > top + 1 && isEmpty(0, bottom - 1, s.width, bottom)) --bottom;
  while (left < right - 1 && isEmpty(left, top, left + 1, bottom)) ++left;
  while (right > left + 1 && isEmpty(right - 1, top, right, bottom)) --right;
  // The cut has to save at least 8 percent. Of 100 by 100, a rest of 95 by 97 (9215) is left as it
  // was, while 95 by 96 (9120) is cut.
  if ((right - left) * (bottom - top) > s.width * s.height * .92) return;  // not worth it
  std::vector<unsigned> kept;
  for (int y = top; y < bottom; ++y) {
    const auto row = s.pixels.begin() + static_cast<std::ptrdiff_t>(y) * s.width;
    kept.insert(kept.end(), row + left, row + right);
  }
  // Taken before the size changes, since it holds the full one. With 10 empty columns on the left
  // of 100, the frame starts at -10 and is 100 wide, which puts the picture back where it was.
  s.frame = {-left, -top, s.width, s.height};
  s.pixels = std::move(kept);
  s.width = right - left;
  s.height = bottom - top;
}

// Equal pictures, such as a button's that looks the same pressed, share one place.
void Album::findTwins() {
  // The keys look into the pixels without copying them, and twin points into sprites_, so from
  // here on neither may be moved or added to while the twins are in use. The size belongs to the
  // key because 2 by 3 and 3 by 2 pixels can have the same bytes.
  std::map<std::tuple<int, int, std::string_view>, const Sprite*> known;
  for (Sprite& s : sprites_) {
    const std::string_view pixels(reinterpret_cast<const char*>(s.pixels.data()),
                                  s.pixels.size() * sizeof(unsigned));
    const auto [twin, isFirst] = known.try_emplace({s.width, s.height, pixels}, &s);
    // A twin points to the first of its kind, which has none itself, so one step is enough to find
    // the place.
    s.twin = isFirst ? nullptr : twin->second;
  }
}

// Each picture, the highest first, goes where the outline of those before it is lowest.
int Album::heightAt(int width) {
  // From x up to the next step, the sheet is filled down to y.
  struct Step {
    int x, y;
  };
  // The step at width ends the outline; the search below relies on it to stop.
  std::vector<Step> outline{{0, 0}, {width, 0}};
  std::vector<Sprite*> order;
  for (Sprite& s : sprites_) {
    if (!s.twin) order.push_back(&s);
  }
  // Pictures of equal height stay in the order they were added, so the same album gives the same
  // sheet.
  std::ranges::stable_sort(order, [](auto* a, auto* b) { return a->height > b->height; });
  int height = 0;
  for (Sprite* s : order) {
    // The room includes the border on both sides: a picture 10 wide takes 14. The caller must give
    // a width at least that of the widest, or no place is found for it.
    const int w = s->width + 2 * EDGE, h = s->height + 2 * EDGE;
    int bestX = 0, bestY = INT_MAX;
    // A picture is tried just where a step begins. It rests on the highest part of the outline
    // below it, and of equally low places the leftmost wins.
    for (std::size_t i = 0; i + 1 < outline.size() && outline[i].x + w <= width; ++i) {
      int y = 0;
      for (std::size_t k = i; outline[k].x < outline[i].x + w; ++k) y = std::max(y, outline[k].y);
      if (y < bestY) bestX = outline[i].x, bestY = y;
    }
    s->x = bestX + EDGE;
    s->y = bestY + EDGE;
    height = std::max(height, bestY + h);
    int behind = 0;  // how high the outline goes on after the picture
    // Steps under the picture give way to two new ones, at its start and behind its end. In an
    // empty sheet 100 wide, a place of 30 by 20 turns (0,0) (100,0) into (0,20) (30,0) (100,0).
    std::vector<Step> next;
    for (const Step& step : outline) {
      if (step.x <= bestX + w) behind = step.y;
      if (step.x < bestX || step.x > bestX + w) next.push_back(step);
    }
    next.insert(std::ranges::find_if(next, [&](const Step& step) { return step.x > bestX; }),
                {{bestX, bestY + h}, {bestX + w, behind}});
    outline = std::move(next);
  }
  // Twins were left out of the order, so they take over the place once the first of their kind has
  // one.
  for (Sprite& s : sprites_) {
    if (s.twin) s.x = s.twin->x, s.y = s.twin->y;
  }
  return height;
}

void Album::arrange(int limit) {
  // A single picture fills the file without a border, and the limit isn't applied to it. joined()
  // tests for the same case and must go on agreeing with this.
  if (sprites_.size() == 1) {
    sprites_[0].x = sprites_[0].y = 0;
    width_ = sprites_[0].width;
    height_ = sprites_[0].height;
    return;
  }
  findTwins();
  double area = 0;
  int widest = 0;
  for (const Sprite& s : sprites_) {
    if (s.twin) continue;
    area += static_cast<double>(s.width + 2 * EDGE) * (s.height + 2 * EDGE);
    widest = std::max(widest, s.width + 2 * EDGE);
  }
  long smallest = LONG_MAX;
  // Tries widths from the side of a square of the same area upwards: for an area of 10000 that is
  // 100, 104 and so on to 160. The smallest sheet within the limit wins, the first one if several
  // are equal.
  for (const double room : {1., 1.04, 1.1, 1.2, 1.35, 1.6}) {
    const int width = std::clamp(static_cast<int>(std::sqrt(area) * room), widest, limit);
    const int height = heightAt(width);
    if (height > limit || static_cast<long>(width) * height >= smallest) continue;
    smallest = static_cast<long>(width) * height;
    width_ = width;
  }
  if (smallest == LONG_MAX) throw std::runtime_error("too many pictures for one file");
  // Run once more, because the places in the sprites are still those of the last width tried,
  // which need not be the best.
  height_ = heightAt(width_);
}

std::vector<unsigned> Album::joined() const {
  std::vector<unsigned> sheet(static_cast<std::size_t>(width_) * height_);
  const int edge = sprites_.size() == 1 ? 0 : EDGE;
  for (const Sprite& s : sprites_) {
    // Runs beyond the picture on each side, while the clamp below holds the source at its
    // outermost pixels, so these are repeated into the border. Twins paint the same pixels over
    // the same place, which changes nothing.
    for (int y = -edge; y < s.height + edge; ++y) {
      for (int x = -edge; x < s.width + edge; ++x) {
        const auto from = static_cast<std::size_t>(std::clamp(y, 0, s.height - 1)) * s.width +
                          static_cast<std::size_t>(std::clamp(x, 0, s.width - 1));
        sheet[static_cast<std::size_t>(s.y + y) * width_ + s.x + x] = s.pixels[from];
      }
    }
  }
  return sheet;
}

// Characters are not trimmed, so a picture's whole width is also how far the next character moves
// on.
void Album::writeFont(const std::string& file, const std::string& face, double size) {
  arrange(WIDEST);
  // Size 20 at scale 2 gives a line of 40 with its base at 32.
  const std::string height = std::to_string(size * scale_);
  std::string font = "<Font><info face=\"" + face + "\" size=\"" + height +
                     "\"/><common lineHeight=\"" + height + "\" base=\"" +
                     std::to_string(size * scale_ * .8) + "\"/><chars>";
  for (const Sprite& s : sprites_) {
    const std::string width = std::to_string(s.width);
    // The first five characters of the name are a prefix, and the rest is the character's id. A
    // shorter name makes substr throw.
    font += "<char id=\"" + s.drawing.name.substr(5) + "\" x=\"" + std::to_string(s.x) + "\" y=\"" +
            std::to_string(s.y) + "\" width=\"" + width + "\" height=\"" +
            std::to_string(s.height) + "\" xoffset=\"0\" yoffset=\"0\" xadvance=\"" + width +
            "\"/>";
  }
  font += "</chars></Font>";
  writeFile(file, BytePacket::compressBytes(png(joined(), width_, height_), font));
}

void Album::write(const std::string& file, const std::string& name, const std::string& more) {
  for (Sprite& s : sprites_) {
    // A picture with a slice keeps its margins, since the slice is measured on the whole picture.
    // Trimming changes sizes, so it has to come before arrange().
    if (s.drawing.slice == 0 && sprites_.size() > 1) trim(s);
  }
  arrange(WIDEST);
  std::string atlas = "<TextureAtlas imagePath=\"" + name + ".png\" scaleFactor=\"" +
                      std::to_string(scale_) + "\">";
  for (const Sprite& s : sprites_) {
    atlas += "<SubTexture name=\"" + escaped(s.drawing.name) + "\" x=\"" + std::to_string(s.x) +
             "\" y=\"" + std::to_string(s.y) + "\" width=\"" + std::to_string(s.width) +
             "\" height=\"" + std::to_string(s.height) + "\"";
    // A frame without width means that nothing was cut off, so the atlas doesn't mention one.
    if (s.frame.width) {
      atlas += " frameX=\"" + std::to_string(s.frame.x) + "\" frameY=\"" +
               std::to_string(s.frame.y) + "\" frameWidth=\"" + std::to_string(s.frame.width) +
               "\" frameHeight=\"" + std::to_string(s.frame.height) + "\"";
    }
    if (s.drawing.slice > 0) {
      atlas += " slice=\"" + std::to_string(static_cast<int>(std::ceil(s.drawing.slice * scale_))) +
               "\"";
    }
    atlas += "/>";
  }
  atlas += "</TextureAtlas>";
  // With further content, the atlas becomes one part of a larger description that repeats the
  // sheet's name and scale.
  if (!more.empty()) {
    atlas = "<SheetPacket imagePath=\"" + name + ".png\" scaleFactor=\"" + std::to_string(scale_) +
            "\">" + atlas + more + "</SheetPacket>";
  }
  const auto pixels = joined();
  // JPEG has no alpha, so one pixel that isn't opaque is enough for PNG, and so are the gaps
  // between pictures. Sheets up to 160000 pixels stay PNG as well. The atlas names a .png in both
  // cases.
  const bool isPhoto = pixels.size() > 400 * 400 && std::ranges::all_of(pixels, [](unsigned pixel) {
                         return pixel >> 24 == 255;
                       });
  writeFile(file,
            BytePacket::compressBytes(
                isPhoto ? jpeg(pixels, width_, height_) : png(pixels, width_, height_), atlas));
}

void Album::writeSheet(const std::string& file) {
  // Four times the usual limit, 16384 on a side. Nothing is trimmed here and no borders are
  // painted, so the ground shows between the pictures.
  arrange(4 * WIDEST);
  std::vector<unsigned> sheet(static_cast<std::size_t>(width_) * height_, 0xff54483a);
  for (const Sprite& s : sprites_) {
    for (int y = 0; y < s.height; ++y) {
      for (int x = 0; x < s.width; ++x) {
        const unsigned over = s.pixels[static_cast<std::size_t>(y) * s.width + x],
                       left = 255 - (over >> 24);
        unsigned& to = sheet[static_cast<std::size_t>(s.y + y) * width_ + s.x + x];
        unsigned mixed = 0xff000000;
        for (const int shift : {0, 8, 16}) {
          // The colour is already multiplied by alpha, so just the ground is weakened: 64 at alpha
          // 128 over 200 gives 64 + 200 * 127 / 255 = 163. The minimum keeps a sum above 255 from
          // spilling into the next channel.
          mixed |= std::min(255u, (over >> shift & 255) + (to >> shift & 255) * left / 255)
                   << shift;
        }
        to = mixed;
      }
    }
  }
  writeFile(file, png(sheet, width_, height_));
}
