// A field to type into, one or several lines high. It is part of the display tree like any other
// node, so nothing floats above dialogs.
#pragma once

#include "platform/control/Control.h"
#include "platform/display/Picture.h"
#include "platform/text/Keyboard.h"
#include "platform/text/Label.h"

inline constexpr Event<> FOCUS_IN{"focusIn"};
inline constexpr Event<> FOCUS_OUT{"focusOut"};
inline constexpr Event<> ENTERED{"entered"};  // the Enter key, in a field of one line
inline constexpr Event<int> FULL{"full"};     // no more characters than these fit in; rises
inline constexpr Event<> CURSOR_SHOWN{"cursorShown"};  // wherever it stands now

struct Margins {
  float left = 0, top = 0, right = 0, bottom = 0;
};

// CHANGED tells of typed, pasted and set text alike; a text that its handler writes raises no
// second one.
class TextInput : public Control {
 public:
  enum class Lines { One, Several };

  explicit TextInput(Lines lines = Lines::One) : several_(lines == Lines::Several) {}

  const std::string& text() const { return text_; }
  void setText(const std::string& text);
  RichText richText() const { return {text_, spans_}; }
  void setRichText(const RichText& text) { write(text, text.text.size()); }
  // Somebody has touched it to type, or typed, and not sent the line since, nor given it up.
  bool isBegun() const { return isBegun_ || !composed_.empty(); }
  void setPrompt(const std::string& prompt);  // shown while the field is empty
  void setFormat(const TextFormat& format);
  const TextFormat& format() const { return label_->format(); }

  // The field is as large as this picture, and touched with it. The text stands inside the margins.
  void setFrame(Ptr<Node> frame, Point size, const Margins& margins);
  void setMargins(const Margins& margins);
  const Margins& margins() const { return margins_; }

  void setVisible(bool visible) override;
  void setEditable(bool editable);
  bool isEditable() const { return editable_; }
  void setPassword(bool password);
  const SoftKeyboard& softKeyboard() const { return softKeyboard_; }
  void setSoftKeyboard(const SoftKeyboard& wanted) { softKeyboard_ = wanted; }
  // Both limit what is typed and pasted, not what code sets.
  void setMostCharacters(int units) { most_ = units; }                 // 0: no limit
  void setAllowed(const std::string& allowed) { allowed_ = allowed; }  // such as "0-9a-z", "^<>"

  // Places in the text count UTF-16 units.
  void select(std::size_t from, std::size_t to);
  std::size_t selectionFrom() const;
  std::size_t selectionTo() const;  // where the cursor is
  void selectAll();
  void replaceSelection(const std::string& text);
  const Label& label() const { return validate(), *label_; }
  Rect cursor() const { return validate(), cursor_->bounds(this); }
  void focus() {
    if (editable_) Keyboard::setFocus(this);
  }
  // As its form opens: not where a keyboard on the screen would cover the form.
  void focusAtOnce() {
    if (!Keyboard::device().hasSoftKeyboard) focus();
  }
  bool hasFocus() const { return Keyboard::focus() == this; }
  bool canBeReached() const;  // by a press, to type into it

 protected:
  void initialize() override;
  Point arrange(Point wish) override;
  void arranged() override;
  void leaveStage() override;

 private:
  friend class Keyboard;

  void press(const KeyPress& press);
  void type(const std::string& text);
  void compose(const std::string& text);
  void focusChanged(bool focused);
  void touched(Touch& touch);
  void shortcut(char letter);
  void move(std::size_t to, bool selecting);
  void moveToEdge(const KeyPress& press);
  void moveLine(int lines, bool selecting);
  void write(RichText text, std::size_t cursor);
  RichText shown() const;
  std::size_t shownByte(std::size_t byte) const;
  std::size_t byteAt(Point own) const;
  void showSelection(float wrap);
  void enter(const std::string& text);  // what is allowed of it

  Ptr<Node> frame_;
  Ptr<Container> room_;  // inside the frame
  Margins margins_;
  Ptr<Label> label_, prompt_;
  Ptr<ColorBox> cursor_;
  Ptr<Container> selection_;
  Scope blinking_;
  std::string text_, composed_, allowed_;
  std::vector<TextSpan> spans_;
  std::size_t anchor_ = 0, at_ = 0;  // bytes
  SoftKeyboard softKeyboard_;
  int most_ = 0;
  bool several_, editable_ = true, password_ = false, telling_ = false, isBegun_ = false;
};
