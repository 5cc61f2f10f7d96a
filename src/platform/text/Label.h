// A text on the stage. Its size is known right after its text is set.
#pragma once

#include <optional>

#include "platform/display/Node.h"
#include "platform/text/Typesetter.h"

// Told with what follows "event:" in the address of a link that was tapped.
inline constexpr Event<std::string> LINK{"link"};

class Label : public Node {
 public:
  explicit Label(TextFormat format = {}) : format_(std::move(format)) {}

  const std::string& text() const { return text_; }
  virtual void setText(const std::string& text);
  void setMarkup(bool markup);      // whether the text has tags
  void setRichText(RichText text);  // one that has been read already

  const TextFormat& format() const { return format_; }
  void setFormat(const TextFormat& format);
  template <typename Value>
  void setFormat(Value TextFormat::*part, std::type_identity_t<Value> value);

  // Either a box of a set width, in which lines wrap and are aligned; or lines that only wrap when
  // they would be wider than this. 0 takes it back.
  void setWidth(float width) override;
  void setWrap(float width);

  Rect content() const override;
  const std::vector<TextLine>& lines() const { return layout().lines; }
  const std::vector<Rect>& rooms() const { return layout().rooms; }

 protected:
  void paint(const Place& place, Canvas& canvas) const override;
  virtual void relaid() {}  // whatever differs may have changed its size

 private:
  struct Print {
    Glyph* glyph;
    float x, y;
    Color color;
  };

  RichText richText() const;
  const TextLayout& layout() const;
  void relay();
  void print(float scale) const;
  void paintStamps(const Place& place, Canvas& canvas) const;
  void touched(Touch& touch);
  std::string linkAt(Point own) const;

  std::string text_;
  std::vector<TextSpan> spans_;  // of a text without tags
  TextFormat format_;
  float width_ = 0, wrap_ = 0;
  bool markup_ = false;
  mutable std::optional<TextLayout> layout_;
  mutable std::vector<Print> prints_;
  mutable float printed_ = 0, seen_ = 0;  // the scales of the glyphs, and of the last frame
};

template <typename Value>
void Label::setFormat(Value TextFormat::*part, std::type_identity_t<Value> value) {
  TextFormat format = format_;
  format.*part = std::move(value);
  setFormat(format);
}
