#include "platform/control/Button.h"

void Button::initialize() {
  label_ = add(make<Label>());
  setUnit(true);
  on(TOUCHED, this, &Button::touched);
}

void Button::setSkin(State state, Ptr<Node> skin) {
  auto& present = skins_[static_cast<std::size_t>(state)];
  remove(present);
  present = std::move(skin);
  insert(present, 0);
  invalidate();
}

void Button::setText(const std::string& text) {
  label_->setText(text);
  invalidate();
}

void Button::setEnabled(bool enabled) {
  Control::setEnabled(enabled);
  setState(enabled ? State::Up : State::Disabled);
}

void Button::setState(State state) {
  if (std::exchange(state_, state) != state) invalidate();
}

void Button::touched(Touch& touch) {
  if (!isEnabled()) return;
  const bool over = touch.isOver(*this);
  const bool held = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
  setState(held && over ? State::Down : State::Up);
  if (touch.phase() == Phase::Ended && over) raise(TRIGGERED);
}

Point Button::arrange(Point wish) {
  const auto& own = skins_[static_cast<std::size_t>(state_)];
  const auto& shown = own ? own : skins_[0];
  for (const auto& skin : skins_) {
    if (skin) skin->setVisible(skin == shown);
  }
  Point size = wish;
  const auto& base = skins_[0] ? skins_[0] : shown;
  if (size.x < 0) size.x = base ? base->width() : label_->width();
  if (size.y < 0) size.y = base ? base->height() : label_->height();
  if (shown) shown->setSize(size.x, size.y);
  label_->setPosition({(size.x - label_->width()) / 2, (size.y - label_->height()) / 2});
  return size;
}
