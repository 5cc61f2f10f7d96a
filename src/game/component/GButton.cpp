#include "game/component/GButton.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float SWELLS_TO = 1.2f, LEAST_TOUCH = 50;
}

void GButton::initialize() {
  Button::initialize();
  setLeastTouch(LEAST_TOUCH, LEAST_TOUCH);
}

void GButton::setPosition(Point position) {
  corner_ = position;
  Button::setPosition(position + pivot());
}

// It grows around its middle, and keeps its corner when that moves.
void GButton::arranged() {
  const Rect area = content();
  const Point middle{area.width / 2, area.height / 2};
  if (middle == pivot()) return;
  setPivot(middle);
  setPosition(corner_);
}

void GButton::setSkin(State state, Ptr<Node> skin, Form form) {
  const bool isDefault = state == State::Up && form == Form::Plain && skin;
  Button::setSkin(state, std::move(skin), form);
  if (state == State::Disabled) showEnabled();
  if (!isDefault) return;
  validate();
  if (ResizeManager::hasResize(*this)) ResizeManager::refresh(*this);
}

void GButton::enabledChanged() {
  Button::enabledChanged();
  showEnabled();
}

void GButton::showEnabled() {
  const bool isGrey = !isEnabled() && !hasSkin(State::Disabled);
  isGrey ? ColorUtil::addDisplayObjectGrayFilter(*this)
         : ColorUtil::removeDisplayObjectGrayFilter(*this);
}

void GButton::setName(const std::string& name) {
  Button::setName(name);
  UIModelLocator::addUI(name, *this);
}

void GButton::setInitScale(float scale) {
  initScale_ = scale;
  setScale(scale);
}

void GButton::stateChanged() {
  if (hasSkin(State::Down)) return;
  if (state() == State::Down && swells_) {
    tween(*this, {.scale = SWELLS_TO * initScale_}, 50ms);
  } else if (state() == State::Up && (isTweening(*this) || scaleX() != initScale_)) {
    tween(*this, {.scale = initScale_}, 50ms);
  }
}

void GButton::heard(Touch& touch) {
  if (isEnabled() && touch.phase() == Phase::Began)
    SoundModelLocator::playSound(SoundType::SOUND_CLICK);
}
