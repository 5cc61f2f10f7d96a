// A text on the stage. Its size is known right after its text is set.
#pragma once

#include <optional>

#include "platform/display/Node.h"
#include "platform/text/Typesetter.h"

struct TextEdge {
  Coat coat = Coat::Outline;
  float width = 1;
  Color color;
  bool operator==(const TextEdge&) const = default;
};

struct TextFormat {
  std::string font = "LXGW WenKai";
  float size = 20;
  Color color;
  bool bold = false, italic = false, underline = false;
  Align align = Align::Left;
  float leading = 0;
  std::optional<TextEdge> edge;
  bool operator==(const TextFormat&) const = default;
};

class Label : public Node {
 public:
  explicit Label(TextFormat format = {}) : format_(std::move(format)) {}

  const std::string& text() const { return text_; }
  virtual void setText(const std::string& text);
  void setMarkup(bool markup);  // whether the text has tags

  const TextFormat& format() const { return format_; }
  void setFormat(const TextFormat& format);

  // A set width wraps the text; without one it is as wide as it gets.
  void setWidth(float width) override;
  Rect content() const override;

  std::string linkAt(Point own) const;

 protected:
  void paint(const Place& place, Canvas& canvas) const override;

 private:
  struct Print {
    Glyph* glyph;
    float x, y;
    Color color;
  };

  Paragraph paragraph() const;
  const TextLayout& layout() const;
  void print(float scale) const;
  void relay();

  std::string text_;
  TextFormat format_;
  float width_ = 0;
  bool markup_ = false;
  mutable std::optional<TextLayout> layout_;
  mutable std::vector<Print> prints_;
  mutable float scale_ = 0;
};
