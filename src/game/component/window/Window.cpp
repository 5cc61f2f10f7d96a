#include "game/component/window/Window.h"

#include "game/common/resource/ResourceManager.h"
#include "platform/control/Control.h"
#include "platform/motion/Tween.h"

void Window::checkInitialize() {
  if (std::exchange(initialized_, true)) return;
  initialize();
}

void Window::prepareOpen(const std::any&, Call onPrepared) {
  checkInitialize();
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
  onHidden_ = std::move(onHidden);
  setData(std::move(data));
  if (!std::exchange(open_, true)) {
    stopTweens(*this);
    layer.add(self);
    validate();
    if (effect_ == Effect::Fade) {
      setAlpha(0);
      tween(*this, {.alpha = 1}, 250ms, {.done = std::exchange(onShown, nullptr)});
    }
    if (onShown) onShown();
  }
  onOpen();
}

void Window::hide() {
  open_ = false;
  if (!parent()) return;
  if (effect_ == Effect::None) return removed();
  stopTweens(*this);  // shown again meanwhile, it stays
  tween(*this, {.alpha = 0}, 150ms, {.done = [this] { removed(); }});
}

void Window::removed() {
  const auto self = shared_from_this();
  removeFromParent();
  whileShown_.end();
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

void Window::setBackGround(const std::string& url) {
  loading_.end();
  ResourceManager::loadPacket(loading_, url, [this](const Ptr<TexturePacket>& packet) {
    if (!background_) {
      background_ = make<Picture>();
      insert(background_, 0);
    }
    background_->setTexture(packet->texture);
    validate();
  });
}
