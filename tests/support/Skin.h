// Plain but pleasant pictures, drawn on the spot: tests that look at controls need no edition.
#pragma once

#include "platform/control/Button.h"
#include "platform/display/Atlas.h"
#include "platform/display/SlicedPicture.h"

class Skin {
 public:
  static constexpr int SIZE = 256;

  Skin() {
    const Color gold = rgb(0xd9b25f), dark = rgb(0x2b1710);
    add("panel", {0, 0, 40, 40}, box(8, rgb(0x4a2a1e), rgb(0x301a12), rgb(0x8a6a3a)));
    add("up", {40, 0, 40, 40}, box(9, rgb(0x5f9140), rgb(0x34601f), gold));
    add("down", {80, 0, 40, 40}, box(9, rgb(0x2c521a), rgb(0x41702a), gold));
    add("off", {120, 0, 40, 40}, box(9, rgb(0x6a625a), rgb(0x4a443e), rgb(0x8d857a)));
    add("chosen", {160, 0, 40, 40}, box(9, rgb(0xb98a2c), rgb(0x80551a), rgb(0xffe9a8)));
    add("row", {200, 0, 40, 40}, box(5, rgb(0x5a3526), rgb(0x4d2c1f), rgb(0x6b4632)));
    add("groove", {0, 40, 20, 20}, box(9, rgb(0x170c08), rgb(0x2b1710), rgb(0x7a5c34)));
    add("fill", {20, 40, 20, 20}, box(9, rgb(0xffd86b), rgb(0xc9782a), rgb(0x6b3a12)));
    add("field", {40, 40, 20, 20}, box(4, rgb(0xf3e6c4), rgb(0xe6d3a4), rgb(0x7a5c34)));
    add("square", {60, 40, 24, 24}, box(5, dark, rgb(0x170c08), gold), 0);
    add("ticked", {90, 40, 24, 24}, tick(box(5, dark, rgb(0x170c08), gold)), 0);
    add("weave", {120, 40, 16, 16}, weave(), 0);
    for (int i = 0; i < 8; ++i) {
      add("coin" + std::to_string(i), {i * 32.f, 70, 32, 32}, coin(static_cast<float>(i)), 0);
    }
    add("scene", {0, 110, 128, 96}, scene(), 0);
    const Bitmap drawn = pixels_;
    atlas_ = make<Atlas>(make<Sheet>(drawn));
    for (const auto& [name, area, slice] : areas_) atlas_->add(name, area, 1, {}, slice);
  }

  Ptr<Atlas> atlas() const { return atlas_; }
  Ptr<SlicedPicture> picture(const std::string& name, float width, float height) const {
    const auto made = make<SlicedPicture>(atlas_->texture(name), Rect{});
    made->setSize(width, height);
    return made;
  }

  void dress(Button& button, float width, float height, const std::string& up = "up") const {
    using State = Button::State;
    button.setSkin(State::Up, picture(up, width, height));
    button.setSkin(State::Down, picture("down", width, height));
    button.setSkin(State::Disabled, picture("off", width, height));
    button.setSkin(State::Up, picture("chosen", width, height), Button::Form::Selected);
    button.setTextFormat({.size = 18, .color = rgb(0xfff3d0)});
  }

 private:
  struct Paint {
    Color color;
    float cover = 1;
  };
  using Painting = std::function<Paint(Point at, const Rect& area)>;
  struct Area {
    std::string name;
    Rect pixels;
    float slice;
  };

  static Color mix(Color from, Color to, float part) {
    const auto channel = [part](int a, int b) {
      return static_cast<std::uint8_t>(static_cast<float>(a) + static_cast<float>(b - a) * part);
    };
    return {channel(from.red, to.red), channel(from.green, to.green), channel(from.blue, to.blue)};
  }
  static float edge(float inside) { return std::clamp(inside + 0.5f, 0.f, 1.f); }

  void add(const std::string& name, const Rect& area, const Painting& paint, float slice = 9) {
    for (int y = 0; y < static_cast<int>(area.height); ++y) {
      for (int x = 0; x < static_cast<int>(area.width); ++x) {
        const Point at{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
        const auto [color, cover] = paint(at, area);
        const auto part = [cover](int value, int shift) {
          return static_cast<std::uint32_t>(static_cast<float>(value) * cover + 0.5f) << shift;
        };
        pixels_.at(static_cast<int>(area.x) + x, static_cast<int>(area.y) + y) =
            part(color.red, 0) | part(color.green, 8) | part(color.blue, 16) | part(255, 24);
      }
    }
    areas_.push_back({name, area, slice});
  }

  // With round corners and a border, lighter above.
  static Painting box(float radius, Color top, Color bottom, Color border) {
    return [=](Point at, const Rect& area) -> Paint {
      const float across = std::abs(at.x - area.width / 2) - area.width / 2 + 1 + radius;
      const float down = std::abs(at.y - area.height / 2) - area.height / 2 + 1 + radius;
      const float inside = radius - std::hypot(std::max(across, 0.f), std::max(down, 0.f)) -
                           std::min(std::max(across, down), 0.f);
      const Color filled = mix(top, bottom, at.y / area.height);
      return {mix(border, filled, edge(inside - 1.5f)), edge(inside)};
    };
  }
  static Painting tick(const Painting& below) {
    return [below](Point at, const Rect& area) -> Paint {
      const Paint paint = below(at, area);
      const float way = at.x < 10 ? at.x - at.y + 6.5f : at.x + at.y - 26.5f;
      const float inside = at.x < 5 || at.x > 19 ? 0 : edge(2.2f - std::abs(way) * 0.7f);
      return {mix(paint.color, rgb(0x9be05a), inside), paint.cover};
    };
  }
  static Painting weave() {
    return [](Point at, const Rect&) -> Paint {
      const bool up = (static_cast<int>(at.x) / 8 + static_cast<int>(at.y) / 8) % 2;
      const float wave = std::abs(std::fmod(up ? at.x : at.y, 8.f) - 4) / 4;
      return {mix(rgb(0x8d5a2b), rgb(0x5f3717), wave)};
    };
  }
  static Painting coin(float turn) {
    const float width = std::max(std::abs(std::cos(turn * 0.3927f)), 0.12f);
    return [width](Point at, const Rect&) -> Paint {
      const Point from{(at.x - 16) / width, at.y - 16};
      const float far = std::hypot(from.x, from.y);
      const bool hole = std::max(std::abs(from.x), std::abs(from.y)) < 4;
      const Color metal = mix(rgb(0xffe08a), rgb(0xb87922), std::clamp(at.y / 32, 0.f, 1.f));
      return {far > 11 ? rgb(0x8a5a1a) : metal, hole ? 0 : edge((14 - far) * width)};
    };
  }
  // The sun behind hills.
  static Painting scene() {
    return [](Point at, const Rect&) -> Paint {
      Color color = mix(rgb(0x27406b), rgb(0xf2a35a), std::min(at.y / 70, 1.f));
      color = mix(color, rgb(0xffe9a8), edge(17 - std::hypot(at.x - 84, at.y - 42)));
      const Color hills[] = {rgb(0x7a5a78), rgb(0x4a4a63), rgb(0x23303a)};
      float foot = 56;
      for (const Color& hill : hills) {
        const float top = foot + 9 * std::sin(at.x / (foot / 4)) + 4 * std::sin(at.x / 5 + foot);
        color = mix(color, hill, edge(at.y - top));
        foot += 12;
      }
      return {color};
    };
  }

  Bitmap pixels_{SIZE, SIZE, std::vector<std::uint32_t>(SIZE* SIZE)};
  std::vector<Area> areas_;
  Ptr<Atlas> atlas_;
};
