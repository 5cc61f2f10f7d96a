#include "game/component/window/Window.h"

#include "game/component/GIcon.h"
#include "platform/motion/Tween.h"

void Window::checkInitialize() {
  if (std::exchange(initialized_, true)) return;
  initialize();
}

void Window::prepareOpen(const std::any&, Call onPrepared) {
  checkInitialize();
  if (ask_) return ask_(onPrepared);
  if (onPrepared) onPrepared();
}

void Window::setData(std::any data) {
  data_ = std::move(data);
  onData();
}

void Window::setPlacement(Placement placement) {
  placed_ = true;
  const std::weak_ptr<Owner> self = weak_from_this();
  placement.placed = [this, self, placed = std::move(placement.placed)] {
    if (self.expired()) return;
    onResize();
    if (placed) placed();
  };
  ResizeManager::replace(std::static_pointer_cast<Node>(shared_from_this()), std::move(placement));
}

void Window::show(Container& layer, std::any data, Call onShown, Call onHidden) {
  const auto self = std::static_pointer_cast<Window>(shared_from_this());
  checkInitialize();
  if (!open_ && parent()) whileShown_.end();  // it is still fading out
  arriving_ = !open_;
  const auto isStillShown = [this, showing = ++showings_] {
    return isShown() && showing == showings_;
  };
  onHidden_ = std::move(onHidden);
  setData(std::move(data));
  if (!isStillShown()) return;
  arriving_ = false;
  if (!std::exchange(open_, true)) {
    stopTweens(*this);
    layer.add(self);
    validate();
    if (effect_ == Effect::Fade) {
      setAlpha(0);
      tween(*this, {.alpha = 1}, 250ms, {.done = std::exchange(onShown, nullptr)});
    }
    if (onShown && isStillShown()) onShown();
  }
  if (isStillShown()) onOpen();
}

void Window::hide() {
  const bool wasShown = isShown();
  open_ = arriving_ = false;
  if (!parent()) return wasShown ? removed() : void();
  if (effect_ == Effect::None) return removed();
  stopTweens(*this);  // shown again meanwhile, it stays
  tween(*this, {.alpha = 0}, 150ms, {.done = [this] { removed(); }});
}

void Window::removed() {
  const auto self = shared_from_this();
  removeFromParent();
  letGo();
  if (const auto hidden = std::exchange(onHidden_, nullptr)) hidden();
  onClose();
  onDispose();
}

void Window::validate() {
  for (const auto& child : children()) {
    if (const auto control = std::dynamic_pointer_cast<Control>(child)) control->validate();
  }
  if (placed_) ResizeManager::refresh(*this);
}

void Window::letGo() {
  whileShown_.end();
  if (background_) background_->giveBack();
}

void Window::setBackGround(const std::string& url) {
  if (!background_) {
    background_ = make<GIcon>();
    insert(background_, 0);
    background_->on(LOADED, this, &Window::validate);
  }
  background_->setSource(url);
}
