#include "platform/control/Button.h"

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

void Button::setLabelOffset(Point offset) {
  labelOffset_ = offset;
  invalidate();
}

void Button::setEnabled(bool enabled) {
  Control::setEnabled(enabled);
  setState(enabled ? State::Up : State::Disabled);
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
  const bool over = touch.isOver(*this);
  const bool held = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
  setState(held && over ? State::Down : State::Up);
  if (touch.phase() == Phase::Ended && over) trigger();
}

void Button::trigger() {
  written_ = false;
  raise(TRIGGERED);
  if (!toggle_ || written_) return;
  setSelected(!selected_);
  raise(PICKED);
}

Point Button::arrange(Point wish) {
  const Form form = selected_ ? Form::Selected : Form::Plain;
  Ptr<Node> shown = skins_[0];
  for (const std::size_t wanted :
       {place(State::Up, form), place(state_, Form::Plain), place(state_, form)}) {
    if (skins_[wanted]) shown = skins_[wanted];
  }
  for (const auto& skin : skins_) {
    if (skin) skin->setVisible(skin == shown);
  }
  const auto& base = skins_[0] ? skins_[0] : shown;
  const auto& icon = icons_[0];
  const float gap = icon && !label_->text().empty() ? label_->width() : 0;
  Point size = wish;
  if (size.x < 0) size.x = base ? base->width() : icon ? icon->width() + gap : label_->width();
  if (size.y < 0)
    size.y = base ? base->height() : std::max(icon ? icon->height() : 0, label_->height());
  if (shown) shown->setSize(size.x, size.y);
  arrangeContent(size);
  return size;
}

// The icon at its side, the label in the middle of what is left.
void Button::arrangeContent(Point size) {
  const auto& icon = icons_[selected_ && icons_[1] ? 1 : 0];
  for (const auto& other : icons_) {
    if (other) other->setVisible(other == icon);
  }
  Rect rest{0, 0, size.x, size.y};
  if (icon) {
    const float width = icon->width(), height = icon->height();
    Point at{(size.x - width) / 2, (size.y - height) / 2};
    const bool alone = label_->text().empty();
    if (!alone && iconSide_ == Side::Left) at.x = 0, rest = {width, 0, size.x - width, size.y};
    if (!alone && iconSide_ == Side::Right) at.x = size.x - width, rest.width -= width;
    if (!alone && iconSide_ == Side::Top) at.y = 0, rest = {0, height, size.x, size.y - height};
    if (!alone && iconSide_ == Side::Bottom) at.y = size.y - height, rest.height -= height;
    icon->setPosition(at + iconOffset_);
  }
  label_->setPosition(Point{rest.x + (rest.width - label_->width()) / 2,
                            rest.y + (rest.height - label_->height()) / 2} +
                      labelOffset_);
}
