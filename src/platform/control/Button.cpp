#include "platform/control/Button.h"

namespace {
constexpr float TEXT_MARGIN = 12;
}

void Button::initialize() {
  label_ = add(make<Label>());
  setUnit(true);
  on(TOUCHED, this, &Button::touched);
}

void Button::setSkin(State state, Ptr<Node> skin, Form form) {
  auto& present = skins_[place(state, form)];
  const auto old = std::exchange(present, std::move(skin));
  if (std::ranges::count(skins_, old) == 0) remove(old);
  insert(present, 0);
  invalidate();
}

void Button::setIcon(Ptr<Node> icon, Form form) {
  auto& present = icons_[static_cast<std::size_t>(form)];
  remove(present);
  present = add(icon);
  invalidate();
}

void Button::setIconPlace(Side side, Point offset) {
  iconSide_ = side;
  iconOffset_ = offset;
  invalidate();
}

void Button::setText(const std::string& text) {
  label_->setText(text);
  invalidate();
}

void Button::setTextFormat(const TextFormat& format) {
  label_->setFormat(format);
  invalidate();
}

void Button::setLabelOffset(Point offset) {
  labelOffset_ = offset;
  invalidate();
}

void Button::enabledChanged() {
  pressed_ = false;
  setState(isEnabled() ? State::Up : State::Disabled);
}

void Button::setSelected(bool selected) {
  written_ = true;
  if (std::exchange(selected_, selected) == selected) return;
  invalidate();
  raise(CHANGED);
}

void Button::setState(State state) {
  if (std::exchange(state_, state) == state) return;
  invalidate();
  stateChanged();
}

Ptr<Node> Button::hitInside(Point own) {
  if (const auto found = Control::hitInside(own)) return found;
  const Rect area = content();
  const Point middle{area.width / 2, area.height / 2};
  const bool near = std::abs(own.x - middle.x) * 2 < leastTouch_.x &&
                    std::abs(own.y - middle.y) * 2 < leastTouch_.y;
  return near ? std::static_pointer_cast<Node>(shared_from_this()) : nullptr;
}

void Button::touched(Touch& touch) {
  const auto self = shared_from_this();
  heard(touch);
  if (!isEnabled()) return;
  if (touch.phase() == Phase::Began) pressed_ = !(wary_ && touch.isSecondClick());
  if (!pressed_) return;  // it was switched on in the meantime
  const bool isHeld = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
  const bool isOver = touch.phase() != Phase::Cancelled && touch.isOver(*this);
  if (!isHeld) pressed_ = false;
  setState(isHeld && isOver ? State::Down : State::Up);
  if (touch.phase() == Phase::Ended && isOver) trigger();
}

void Button::tap() {
  if (isEnabled() && visible() && isOnStage()) trigger();
}

void Button::trigger() {
  written_ = false;
  raise(TRIGGERED);
  if (!toggle_ || written_) return;
  setSelected(!selected_);
  raise(PICKED);
}

Point Button::arrange(Point wish) {
  const auto skin = showSkin(), icon = showIcon();
  const Point natural = naturalSize(skins_[0] ? skins_[0].get() : skin.get(), icon.get());
  const Point size{wish.x < 0 ? natural.x : wish.x, wish.y < 0 ? natural.y : wish.y};
  if (skin) skin->setSize(size.x, size.y);
  arrangeContent(size, icon.get());
  return size;
}

Ptr<Node> Button::showSkin() {
  const Form form = selected_ ? Form::Selected : Form::Plain;
  Ptr<Node> shown = skins_[0];
  for (const std::size_t wanted :
       {place(State::Up, form), place(state_, Form::Plain), place(state_, form)}) {
    if (skins_[wanted]) shown = skins_[wanted];
  }
  for (const auto& skin : skins_) {
    if (skin) skin->setVisible(skin == shown);
  }
  return shown;
}

Ptr<Node> Button::showIcon() {
  const auto& shown = icons_[selected_ && icons_[1] ? 1 : 0];
  for (const auto& icon : icons_) {
    if (icon) icon->setVisible(icon == shown);
  }
  return shown;
}

// Without a skin it is as large as its icon and its text, side by side or one above the other.
Point Button::naturalSize(const Node* skin, const Node* icon) const {
  if (skin) return {skin->width(), skin->height()};
  const Point text = label_->text().empty() ? Point{}
                                            : Point{label_->width() + labelOffset_.x,
                                                    label_->height() + labelOffset_.y};
  if (!icon) return text;
  const bool isBeside = iconSide_ == Side::Left || iconSide_ == Side::Right;
  return isBeside ? Point{icon->width() + text.x, std::max(icon->height(), text.y)}
                  : Point{std::max(icon->width(), text.x), icon->height() + text.y};
}

// The icon at its side, the label in the middle of what is left, smaller if it must be.
void Button::arrangeContent(Point size, Node* icon) {
  Rect rest{0, 0, size.x, size.y};
  if (icon) {
    const float width = icon->width(), height = icon->height();
    Point at{(size.x - width) / 2, (size.y - height) / 2};
    const bool isAlone = label_->text().empty();
    if (!isAlone && iconSide_ == Side::Left) at.x = 0, rest = {width, 0, size.x - width, size.y};
    if (!isAlone && iconSide_ == Side::Right) at.x = size.x - width, rest.width -= width;
    if (!isAlone && iconSide_ == Side::Top) at.y = 0, rest = {0, height, size.x, size.y - height};
    if (!isAlone && iconSide_ == Side::Bottom) at.y = size.y - height, rest.height -= height;
    icon->setPosition(at + iconOffset_);
  }
  const bool isTight = !skins_[0];  // then the offsets are part of the size
  const float room = rest.width - 2 * TEXT_MARGIN, text = label_->content().width;
  label_->setScale(!isTight && text > room && room > 0 ? room / text : 1);
  const Point free{rest.width - label_->width(), rest.height - label_->height()};
  label_->setPosition({rest.x + (isTight ? free.x - labelOffset_.x : free.x) / 2 + labelOffset_.x,
                       rest.y + free.y / 2 + labelOffset_.y});
}
