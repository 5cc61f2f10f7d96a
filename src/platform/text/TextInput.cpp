#include "platform/text/TextInput.h"

#include "platform/core/Loop.h"
#include "platform/data/Utf8.h"
#include "platform/display/Stage.h"
#include "platform/text/CharacterRule.h"
#include "platform/text/RichEditing.h"

namespace {

constexpr const char* DOT = "•";
constexpr std::size_t DOT_SIZE = 3;

std::size_t byteOf(const std::string& text, std::size_t units) {
  return cutToUtf16(text, units).size();
}

}  // namespace

void TextInput::initialize() {
  room_ = add(make<Container>());
  selection_ = room_->add(make<Container>());
  prompt_ = room_->add(make<Label>());
  label_ = room_->add(make<Label>());
  cursor_ = room_->add(make<ColorBox>(2.f, 20.f, Color{}));
  cursor_->setVisible(false);
  on(TOUCHED, this, &TextInput::touched);
}

void TextInput::setText(const std::string& text) {
  if (!telling_) isBegun_ = false;
  if (text == text_) return;
  const std::string shown = plainText(text);
  write({shown, {}}, telling_ ? byteOf(shown, selectionTo()) : shown.size());
}

void TextInput::setPrompt(const std::string& prompt) {
  prompt_->setText(prompt);
  invalidate();
}

void TextInput::setFormat(const TextFormat& format) {
  label_->setFormat(format);
  prompt_->setFormat(format);
  prompt_->setAlpha(0.5f);
  cursor_->setColor(format.color);
  invalidate();
}

void TextInput::setFrame(Ptr<Node> frame, Point size, const Margins& margins) {
  remove(std::exchange(frame_, frame));
  insert(frame, 0);
  Control::setWidth(size.x);
  Control::setHeight(size.y);
  setMargins(margins);
}

void TextInput::setMargins(const Margins& margins) {
  margins_ = margins;
  invalidate();
}

void TextInput::setVisible(bool visible) {
  Control::setVisible(visible);
  if (!visible && hasFocus()) Keyboard::setFocus(nullptr);
}

void TextInput::setEditable(bool editable) {
  editable_ = editable;
  if (!editable && hasFocus()) Keyboard::setFocus(nullptr);
}

void TextInput::setPassword(bool password) {
  password_ = password;
  invalidate();
}

void TextInput::select(std::size_t from, std::size_t to) {
  anchor_ = byteOf(text_, from);
  at_ = byteOf(text_, to);
  invalidate();
}

void TextInput::selectAll() {
  anchor_ = 0;
  at_ = text_.size();
  invalidate();
}

std::size_t TextInput::selectionFrom() const { return utf16Length(text_.substr(0, anchor_)); }
std::size_t TextInput::selectionTo() const { return utf16Length(text_.substr(0, at_)); }

bool TextInput::canBeReached() const {
  const Rect place = bounds(nullptr);
  const auto found = Stage::hit({place.x + place.width / 2, place.y + place.height / 2});
  return editable_ && isEnabled() && found && found->isInside(*this);
}

void TextInput::leaveStage() {
  if (hasFocus()) Keyboard::setFocus(nullptr);
  Control::leaveStage();
}

void TextInput::touched(Touch& touch) {
  const bool isHeld = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
  if (!isHeld || !isEnabled()) return;
  if (touch.phase() == Phase::Began && editable_) {
    focus();
    isBegun_ = hasFocus();
  }
  if (hasFocus()) move(byteAt(touch.in(*room_)), touch.phase() == Phase::Moved);
}

void TextInput::focusChanged(bool focused) {
  // What an input method has not decided yet already stands in the field. It stays, as after Enter:
  // without the gaps that part syllables.
  if (std::string undecided = std::exchange(composed_, {}); !undecided.empty()) {
    std::erase(undecided, ' ');
    enter(undecided);
  }
  blinking_.end();
  cursor_->setVisible(focused);
  if (focused) {
    Loop::stageClock().every(blinking_, 500ms,
                             [this](int) { cursor_->setVisible(!cursor_->visible()); });
  } else {
    anchor_ = at_;
    if (text_.empty()) isBegun_ = false;
  }
  invalidate();
  raise(focused ? FOCUS_IN : FOCUS_OUT);
}

void TextInput::press(const KeyPress& press) {
  if (!composed_.empty()) return;        // it is the input method's
  const auto self = shared_from_this();  // the listener may take the field away
  raise(KEY_DOWN, press);
  if (!hasFocus()) return;
  if (press.control && press.letter) return shortcut(press.letter);
  switch (press.key) {
    case Key::Backspace:
      if (anchor_ == at_) anchor_ = previousCharacter(text_, at_);
      return replaceSelection({});
    case Key::Delete:
      if (anchor_ == at_ && at_ < text_.size()) nextCharacter(text_, anchor_);
      return replaceSelection({});
    case Key::Left:
      if (anchor_ != at_ && !press.shift) return move(std::min(anchor_, at_), false);
      return move(previousCharacter(text_, at_), press.shift);
    case Key::Right: {
      if (anchor_ != at_ && !press.shift) return move(std::max(anchor_, at_), false);
      std::size_t next = at_;
      if (next < text_.size()) nextCharacter(text_, next);
      return move(next, press.shift);
    }
    case Key::Up:
      return moveLine(-1, press.shift);
    case Key::Down:
      return moveLine(1, press.shift);
    case Key::Home:
    case Key::End:
      return moveToEdge(press);
    case Key::Enter:
      if (several_) return replaceSelection("\n");
      if (press.repeated) return;
      isBegun_ = false;
      return raise(ENTERED);
    case Key::Tab:
      return Keyboard::moveFocus(press.shift ? Keyboard::Way::Back : Keyboard::Way::On);
    case Key::Escape:
      return Keyboard::setFocus(nullptr);
    default:
      return;
  }
}

void TextInput::shortcut(char letter) {
  const auto [from, to] = std::minmax(anchor_, at_);
  if (letter == 'a') return selectAll();
  if (letter == 'v') return enter(Keyboard::device().paste());
  if ((letter != 'c' && letter != 'x') || from == to || password_) return;
  Keyboard::device().copy(withCodes(richText(), from, to));
  if (letter == 'x') replaceSelection({});
}

void TextInput::type(const std::string& text) {
  composed_.clear();
  enter(text);
}

void TextInput::compose(const std::string& text) {
  composed_ = text;
  invalidate();
}

void TextInput::enter(const std::string& typed) {
  const std::string text = plainText(typed);
  std::string kept;
  for (std::size_t at = 0; at < text.size();) {
    const char32_t character = nextCharacter(text, at);
    const bool breaks = character == '\n';
    if (character < ' ' && !(breaks && several_)) continue;
    if (breaks || allows(allowed_, character)) kept += utf8(character);
  }
  if (most_ <= 0) return replaceSelection(kept);
  const auto [from, to] = std::minmax(anchor_, at_);
  const std::size_t used = utf16Length(text_) - utf16Length(text_.substr(from, to - from));
  const auto most = static_cast<std::size_t>(most_);
  const std::string fits(cutToUtf16(kept, most > used ? most - used : 0));
  const auto self = shared_from_this();
  replaceSelection(fits);
  if (fits.size() < kept.size()) raiseUp(FULL, most_);
}

void TextInput::replaceSelection(const std::string& text) {
  const auto [from, to] = std::minmax(anchor_, at_);
  if (from == to && text.empty()) return;
  isBegun_ = true;
  RichText changed = richText();
  replaceText(changed, from, to - from, text);
  write(std::move(changed), from + text.size());
}

void TextInput::write(RichText text, std::size_t cursor) {
  const bool changed = text.text != text_ || text.spans.size() != spans_.size();
  text_ = std::move(text.text);
  spans_ = std::move(text.spans);
  anchor_ = at_ = std::min(cursor, text_.size());
  invalidate();
  if (!changed || std::exchange(telling_, true)) return;
  const auto self = shared_from_this();
  raise(CHANGED);
  telling_ = false;
}

void TextInput::move(std::size_t to, bool selecting) {
  at_ = to;
  if (!selecting) anchor_ = to;
  cursor_->setVisible(hasFocus());
  invalidate();
}

void TextInput::moveLine(int lines, bool selecting) {
  if (!several_) return;
  const float height = cursor_->height();
  const Point cursor = cursor_->position();
  move(byteAt({cursor.x, cursor.y + height * (static_cast<float>(lines) + 0.5f)}), selecting);
}

// Of the line, or with control of the text. A line that goes on below ends before its last
// character: behind it the cursor stands below.
void TextInput::moveToEdge(const KeyPress& press) {
  std::size_t begin = 0, end = text_.size();
  if (several_ && !press.control) {
    for (const TextLine& line : label().lines()) {
      if (line.begin > at_) {
        if (line.begin == end) end = previousCharacter(text_, end);
        break;
      }
      begin = line.begin;
      end = line.end;
    }
  }
  move(press.key == Key::Home ? begin : end, press.shift);
}

// What stands on the screen: with the undecided text at the cursor, or only dots.
RichText TextInput::shown() const {
  RichText shown = richText();
  if (!password_) {
    replaceText(shown, at_, 0, composed_);
    if (!composed_.empty()) {
      shown.spans.push_back({.begin = at_, .end = at_ + composed_.size(), .underline = true});
    }
    return shown;
  }
  shown = {};
  for (std::size_t at = 0; at < text_.size(); nextCharacter(text_, at)) shown.text += DOT;
  return shown;
}

std::size_t TextInput::shownByte(std::size_t byte) const {
  if (!password_) return byte > at_ ? byte + composed_.size() : byte;
  std::size_t dots = 0;
  for (std::size_t at = 0; at < byte; nextCharacter(text_, at)) ++dots;
  return dots * DOT_SIZE;
}

std::size_t TextInput::byteAt(Point own) const {
  const Point inside = own - label_->position();
  const float wrap = several_ ? content().width - margins_.left - margins_.right : 0;
  const std::size_t byte =
      Typesetter::byteAt(shown(), format(), wrap, inside, Typesetter::Nearest::Gap).value_or(0);
  if (!password_) return std::min(byte, text_.size());
  std::size_t at = 0;
  for (std::size_t dots = byte / DOT_SIZE; dots > 0 && at < text_.size(); --dots) {
    nextCharacter(text_, at);
  }
  return at;
}

Point TextInput::arrange(Point wish) {
  setUnit(spans_.empty());  // links are the label's
  if (spans_.empty() && composed_.empty()) {
    label_->setText(shown().text);
  } else {
    label_->setRichText(shown());
  }
  prompt_->setVisible(text_.empty() && composed_.empty());
  const float line = Typesetter::cursorAt({}, format(), 0, 0).height;
  const Point rim{margins_.left + margins_.right, margins_.top + margins_.bottom};
  const Point whole{wish.x < 0 ? 200 : wish.x, wish.y < 0 ? line + rim.y : wish.y};
  const Point size = whole - rim;
  if (frame_) frame_->setSize(whole.x, whole.y);
  room_->setPosition({margins_.left, margins_.top});
  room_->setClip(Rect{0, 0, size.x, size.y});
  for (const auto& label : {label_, prompt_}) label->setWidth(several_ ? size.x : 0);

  const float wrap = several_ ? size.x : 0;
  const std::size_t byte = shownByte(at_) + composed_.size();
  const Rect cursor = Typesetter::cursorAt(shown(), format(), wrap, byte);
  Point shift = label_->position();  // moves only as far as the cursor needs
  if (several_) {
    shift = {0, std::clamp(shift.y, cursor.height - cursor.bottom(), size.y - cursor.bottom())};
    if (label_->height() <= size.y) shift.y = 0;
  } else {
    const float room = size.x - 2;
    const auto aligned = [&](const Label& label) {
      const float free = room - label.width();
      return format().align == Align::Left ? 0 : format().align == Align::Right ? free : free / 2;
    };
    shift = {std::clamp(shift.x, -cursor.x, room - cursor.x), (size.y - line) / 2};
    if (label_->width() <= room) shift.x = aligned(*label_);
    prompt_->setPosition({std::max(aligned(*prompt_), 0.f), shift.y});
  }
  label_->setPosition(shift);
  cursor_->setSize(2, cursor.height);
  cursor_->setPosition({shift.x + cursor.x, shift.y + cursor.y});
  if (hasFocus()) Keyboard::device().showCursor(cursor_->bounds(nullptr));
  showSelection(wrap);
  return whole;
}

void TextInput::arranged() {
  if (hasFocus()) raise(CURSOR_SHOWN);
}

void TextInput::showSelection(float wrap) {
  selection_->removeAll();
  if (anchor_ == at_ || !hasFocus()) return;
  const auto [from, to] = std::minmax({shownByte(anchor_), shownByte(at_)});
  for (const TextLine& line : label_->lines()) {
    const std::size_t begin = std::max(from, line.begin), end = std::min(to, line.end);
    if (begin >= end) continue;
    const auto place = [&](std::size_t byte) {
      return Typesetter::cursorAt(shown(), format(), wrap, byte).x;
    };
    const float left = place(begin);
    const float right = end == line.end ? line.left + line.width : place(end);
    const Color color = rgb(0x4f8fd0, 0.5f);
    selection_->add(make<ColorBox>(right - left, line.height, color),
                    label_->position() + Point{left, line.top});
  }
}
