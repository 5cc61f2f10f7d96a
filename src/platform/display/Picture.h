// A texture, or a plain colour, on a rectangle.
#pragma once

#include "platform/display/Node.h"
#include "platform/display/Texture.h"

// A new texture keeps the place and a set size.
class Picture : public Node {
 public:
  explicit Picture(Ptr<const Texture> texture = nullptr) : texture_(std::move(texture)) {}

  const Ptr<const Texture>& texture() const { return texture_; }
  virtual void setTexture(Ptr<const Texture> texture);

  void setWidth(float width) override { set(width_, ownWidth(width)); }
  void setHeight(float height) override { set(height_, ownHeight(height)); }
  Color tint() const { return tint_; }
  void setTint(Color tint) { set(tint_, tint); }

  Rect content() const override;

 protected:
  void paint(const Place& place, Canvas& canvas) const override;

 private:
  Ptr<const Texture> texture_;
  float width_ = -1, height_ = -1;  // below 0: the texture's
  Color tint_;
};

class ColorBox final : public Node {
 public:
  ColorBox(float width, float height, Color color)
      : width_(width), height_(height), color_(color) {}

  void setWidth(float width) override { set(width_, ownWidth(width)); }
  void setHeight(float height) override { set(height_, ownHeight(height)); }
  void setColor(Color color) { set(color_, color); }
  Rect content() const override { return {0, 0, width_, height_}; }

 protected:
  void paint(const Place& place, Canvas& canvas) const override;

 private:
  float width_, height_;
  Color color_;
};
