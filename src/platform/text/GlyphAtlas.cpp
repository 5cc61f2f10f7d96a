#include "platform/text/GlyphAtlas.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "platform/display/Gpu.h"
#include "platform/display/Stage.h"

namespace {

// Ink reaches `spread` pixels further and fades over the last `fade` of them. FreeType's own
// stroker takes ten times as long.
std::vector<std::uint8_t> widen(const std::vector<std::uint8_t>& picture, int width, float spread,
                                float fade) {
  std::vector<std::uint8_t> wide(picture.size());
  const int size = static_cast<int>(picture.size()), reach = static_cast<int>(std::ceil(spread));
  for (int y = -reach; y <= reach; ++y) {
    for (int x = -reach; x <= reach; ++x) {
      const float distance = std::hypot(static_cast<float>(x), static_cast<float>(y));
      const int strength =
          static_cast<int>(256 * std::clamp((spread + 0.5f - distance) / fade, 0.f, 1.f));
      const int shift = y * width + x;
      const std::uint8_t* from = picture.data() + std::max(0, -shift);
      std::uint8_t* to = wide.data() + std::max(0, shift);
      for (int i = 0; strength && i < size - std::abs(shift); ++i) {
        to[i] = std::max(to[i], static_cast<std::uint8_t>(from[i] * strength >> 8));
      }
    }
  }
  return wide;
}

}  // namespace

std::size_t GlyphHash::operator()(const GlyphKey& key) const {
  const std::size_t look = std::size_t{key.size} << 32 | std::size_t{key.spread} << 16 |
                           std::size_t(key.coat) << 1 | std::size_t{key.bold};
  std::size_t mixed = (reinterpret_cast<std::size_t>(key.face) ^ key.index) * 0x9E3779B97F4A7C15u;
  mixed = (mixed ^ mixed >> 32 ^ look) * 0x9E3779B97F4A7C15u;
  return mixed ^ mixed >> 32;
}

GlyphAtlas& GlyphAtlas::instance() {
  static GlyphAtlas& atlas = *new GlyphAtlas;
  return atlas;
}

GlyphAtlas::GlyphAtlas() { FT_Init_FreeType(&library_); }

FontFace GlyphAtlas::face(const std::string& file, int index) {
  FontFace& face = faces_[file + '#' + std::to_string(index)];
  if (!face) FT_New_Face(library_, file.c_str(), index, &face);
  return face;
}

Glyph* GlyphAtlas::find(const GlyphKey& key) {
  const auto entry = glyphs_.try_emplace(key).first;
  entry->second.key = &entry->first;
  return &entry->second;
}

Texels GlyphAtlas::show(Glyph& glyph) {
  glyph.lastFrame = frame_;
  if (Gpu::isLost(texture_)) {
    texture_ = Gpu::addGlyphs(WIDTH, height());
    for (Row& row : rows_) row.changed = true;
  }
  if (!glyph.inTexture) draw(glyph);
  const auto eighths = [](int at) { return static_cast<std::uint16_t>(at * 8); };
  return {texture_, eighths(glyph.u), eighths(glyph.v), eighths(glyph.u + glyph.width),
          eighths(glyph.v + glyph.height)};
}

void GlyphAtlas::upload() {
  if (Gpu::find(texture_).height < height()) {
    Gpu::heighten(texture_, height());
    for (Row& row : rows_) row.changed = true;
  }
  for (Row& row : rows_) {
    if (!std::exchange(row.changed, false)) continue;
    Gpu::write(texture_, row.top, row.height, &pixels_[static_cast<std::size_t>(row.top) * WIDTH]);
  }
}

void GlyphAtlas::endFrame() {
  static std::uint32_t earlier = Gpu::NOTHING;  // until the next frame the last may be drawn again
  Gpu::remove(std::exchange(earlier, Gpu::NOTHING));
  if (used_ > HEIGHT * 3 / 4) earlier = texture_, dropUnseen();
  ++frame_;
}

void GlyphAtlas::draw(Glyph& glyph) {
  const GlyphKey& key = *glyph.key;
  if (!key.face) {
    glyph.width = glyph.height = 2;
    return place(glyph, std::vector<std::uint8_t>(4, 255).data(), 2);
  }
  const FT_GlyphSlot slot = key.face->glyph;
  FT_Set_Char_Size(key.face, 0, key.size, 72, 72);
  // Hinting would triple the time for a Han character and change its shape from scale to scale.
  if (FT_Load_Glyph(key.face, key.index, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return;
  if (key.bold) FT_Outline_Embolden(&slot->outline, key.size / 24);
  FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL);

  const float spread = key.spread / 64.f;
  const int border = static_cast<int>(std::ceil(spread));
  const int width = static_cast<int>(slot->bitmap.width) + 2 * border;
  const int height = static_cast<int>(slot->bitmap.rows) + 2 * border;
  std::vector<std::uint8_t> picture(static_cast<std::size_t>(width) * height);
  for (int y = 0; y < static_cast<int>(slot->bitmap.rows); ++y) {
    std::copy_n(slot->bitmap.buffer + y * slot->bitmap.pitch, slot->bitmap.width,
                picture.begin() + (y + border) * width + border);
  }
  if (key.coat != Coat::Fill) {
    picture = widen(picture, width, spread, key.coat == Coat::Glow ? spread : 1);
  }
  glyph.left = static_cast<float>(slot->bitmap_left - border);
  glyph.top = static_cast<float>(slot->bitmap_top + border);
  glyph.width = static_cast<std::uint16_t>(width);
  glyph.height = static_cast<std::uint16_t>(height);
  place(glyph, picture.data(), width);
}

// Glyphs of like height share a row; an empty pixel between them keeps neighbours out when a label
// is enlarged.
void GlyphAtlas::place(Glyph& glyph, const std::uint8_t* picture, int stride) {
  const int height = (glyph.height + 4) & ~3;
  auto row = std::ranges::find_if(rows_, [&](const Row& candidate) {
    return candidate.height == height && candidate.right + glyph.width < WIDTH;
  });
  if (row == rows_.end()) {
    if (used_ + height > HEIGHT || glyph.width >= WIDTH) {
      glyph.width = glyph.height = 0;  // an empty place in this frame; the next one finds room
      return;
    }
    row = rows_.insert(row, {used_, height, 0, true});
    used_ += height;
    pixels_.resize(static_cast<std::size_t>(WIDTH) * this->height());
  }
  glyph.u = static_cast<std::uint16_t>(row->right);
  glyph.v = static_cast<std::uint16_t>(row->top);
  for (int y = 0; y < glyph.height; ++y) {
    std::copy_n(picture + y * stride, glyph.width,
                pixels_.begin() + (glyph.v + y) * WIDTH + glyph.u);
  }
  row->right += glyph.width + 1;
  row->changed = true;
  glyph.inTexture = true;
}

void GlyphAtlas::dropUnseen() {
  const auto old = std::exchange(pixels_, {});
  rows_.clear();
  used_ = 0;
  for (auto& [key, glyph] : glyphs_) {
    if (!std::exchange(glyph.inTexture, false) || glyph.lastFrame != frame_) continue;
    place(glyph, &old[static_cast<std::size_t>(glyph.v) * WIDTH + glyph.u], WIDTH);
  }
  texture_ = Gpu::addGlyphs(WIDTH, height());  // other pixels, another number
  Stage::refresh();
}
