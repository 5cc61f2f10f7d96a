// The label of every view. Its position is the corner of a box in which the text is aligned, and in
// which it wraps when it is too wide.
#pragma once

#include "platform/display/Container.h"
#include "platform/text/Label.h"

enum class VAlign { Top, Center, Bottom };

class GLabel : public Label {
 public:
  explicit GLabel(TextFormat format = {}) : Label(std::move(format)) {}

  // Of the box; `position` then tells where the text itself stands.
  void setPosition(Point position) override;
  void setX(float x) override { setPosition({x, corner_.y}); }
  void setY(float y) override { setPosition({corner_.x, y}); }

  // The box: 0 is none. The text needs no room of its own in a box, so setting a width or a height
  // doesn't stretch it.
  void setMaxWidth(float width);
  void setMaxHeight(float height);
  void setWidth(float width) override { setMaxWidth(width); }
  void setHeight(float) override {}

  Align hAlign() const { return format().align; }
  void setHAlign(Align align) { setFormat(&TextFormat::align, align); }
  void setVAlign(VAlign align);
  void setShrinks(bool shrinks);  // rather than outgrow its box; one without a height has one line
  void setBalanced(bool balanced);  // lines of like length: no word is left alone on the last one

  Color color() const { return format().color; }
  void setColor(Color color) { setFormat(&TextFormat::color, color); }
  void setFontSize(float size) { setFormat(&TextFormat::size, size); }

 protected:
  void relaid() override;

 private:
  void shrink();
  void balance();

  Point corner_;
  float boxWidth_ = 0, boxHeight_ = 0;
  VAlign vAlign_ = VAlign::Center;
  bool shrinks_ = false, isBalanced_ = false, isFitting_ = false;
};

// Shows whole numbers as players of the language write large ones.
class NumberText : public GLabel {
 public:
  using GLabel::GLabel;

  int value() const { return value_; }
  void setText(const std::string& text) override;
  void setValue(int value);

 private:
  int value_ = 0;
};
