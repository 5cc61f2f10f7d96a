// Collects what is seen, in painting order, as one flat list of textured quads.
#pragma once

#include <bit>
#include <cstdint>
#include <vector>

#include "platform/display/Color.h"
#include "platform/display/Geometry.h"

// What happens to the colours of a picture, vertex by vertex.
enum class Effect : std::uint8_t { None, Grey, Unsaturated, Silhouette };

// Light around an object and all that is in it.
struct Glow {
  Color color = rgb(0xffff00);
  float alpha = 1, blur = 5;  // in layout units
  bool operator==(const Glow&) const = default;
};

// The clip of a turned node, within those of its ancestors.
struct TurnedClip {
  Corners corners;
  const TurnedClip* outer = nullptr;
};

// What all that lies in a node is seen through. Few nodes change it.
struct Lens {
  Box clip;
  const TurnedClip* turned = nullptr;
  Effect effect = Effect::None;
  Color ink = {};  // of a silhouette
  bool operator==(const Lens&) const = default;
};

// Where a node stands on the stage, its ancestors included.
struct Place {
  Matrix matrix;
  float alpha;
  const Lens* lens;
};

// A part of a texture, in eighths of a pixel.
struct Texels {
  std::uint32_t texture = 0;
  std::uint16_t left = 0, top = 0, right = 0, bottom = 0;

  static Texels of(std::uint32_t texture, const Rect& pixels) {
    const auto eighths = [](float at) { return static_cast<std::uint16_t>(at * 8 + 0.5f); };
    return {texture, eighths(pixels.x), eighths(pixels.y), eighths(pixels.right()),
            eighths(pixels.bottom())};
  }
};

struct Vertex {
  Point at;
  std::uint16_t u, v;
  std::uint32_t colour;   // premultiplied
  std::uint32_t texture;  // its number, and the effect in the highest byte
};

using Quad = std::array<Vertex, 4>;

inline Box bounds(const Quad& q) { return bounds(Corners{q[0].at, q[1].at, q[2].at, q[3].at}); }

class Canvas {
 public:
  std::vector<Quad> quads;

  void draw(const Place& place, const Box& area, const Texels& texels, Color tint = {}) {
    const auto& [across, down, origin] = place.matrix;
    if (across.y != 0 || down.x != 0) return draw(place, place.matrix * area, texels, tint);
    const float left = area.left * across.x + origin.x, right = area.right * across.x + origin.x;
    const float top = area.top * down.y + origin.y, bottom = area.bottom * down.y + origin.y;
    draw(place, {{{left, top}, {right, top}, {right, bottom}, {left, bottom}}}, texels, tint);
  }

  // Inlined, because corners that go through memory stall the processor.
  [[gnu::always_inline]] void draw(const Place& place, const Corners& corners, const Texels& texels,
                                   Color tint = {}) {
    const Lens& lens = *place.lens;
    const Box box = bounds(corners);
    const bool isWhole = lens.clip.contains(box) && !lens.turned;
    if (!isWhole && !lens.clip.overlaps(box)) return;
    const bool inked = lens.effect == Effect::Silhouette;
    const std::uint32_t colour = premultiplied(inked ? lens.ink : tint, place.alpha);
    const std::uint32_t texture = texels.texture | static_cast<std::uint32_t>(lens.effect) << 24;
    Quad& quad = quads.emplace_back();  // filled in place: copying what was just written stalls
    quad[0] = {corners[0], texels.left, texels.top, colour, texture};
    quad[1] = {corners[1], texels.right, texels.top, colour, texture};
    quad[2] = {corners[2], texels.right, texels.bottom, colour, texture};
    quad[3] = {corners[3], texels.left, texels.bottom, colour, texture};
    if (!isWhole) cutLast(lens);
  }

 private:
  static std::uint32_t premultiplied(Color tint, float alpha) {
    if (std::bit_cast<std::uint32_t>(tint) == ~0u)
      return static_cast<std::uint32_t>(alpha * 255 + 0.5f) * 0x01010101u;
    const float part = alpha * tint.alpha / 255;
    const auto channel = [part](float value, int shift) {
      return static_cast<std::uint32_t>(value * part + 0.5f) << shift;
    };
    return channel(tint.red, 0) | channel(tint.green, 8) | channel(tint.blue, 16) |
           channel(255, 24);
  }

  void cutLast(const Lens& lens);
  template <typename Depth>
  void cut(Depth depth);

  std::vector<Vertex> shape_, rest_;  // while it cuts
};
