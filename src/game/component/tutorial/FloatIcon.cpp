#include "game/component/tutorial/FloatIcon.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/component/tutorial/TutorialModal.h"
#include "platform/core/Loop.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Time LONGEST_LOAD = 3s;  // then it goes on without a picture

std::weak_ptr<Node>& shown() {
  static auto& shown = *new std::weak_ptr<Node>;
  return shown;
}

}  // namespace

Ptr<FloatIcon> FloatIcon::create(Ptr<const Texture> texture, Point size) {
  const auto icon = make<FloatIcon>(size, Memory::Kept);
  icon->setSource(std::move(texture));
  return icon;
}

Ptr<FloatIcon> FloatIcon::create(const std::string& url, Point size) {
  const auto icon = make<FloatIcon>(size, Memory::Kept);
  icon->setSource(url);
  return icon;
}

void FloatIcon::floatTarget(const Node& target, Done onComplete, Space space,
                            const std::string& tip) {
  const bool isBeside = space == Space::Parent && target.parent();
  Container& container = isBeside ? *target.parent() : LayerManager::getLayer(Layer::Top);
  const Point corner = target.toStage(Point{});
  floatPosition(container.fromStage(corner), std::move(onComplete), container, tip);
}

void FloatIcon::dismiss() {
  if (const auto icon = shown().lock()) icon->removeFromParent();
}

void FloatIcon::floatPosition(Point position, Done onComplete, Container& container,
                              const std::string& tip) {
  destination_ = position;
  onComplete_ = std::move(onComplete);
  tip_ = tip;
  shown() = std::static_pointer_cast<Node>(shared_from_this());
  container.add(shown().lock());
  registCallBack([this] { present(); });
  Loop::clock().after(scope(), LONGEST_LOAD, [this] {
    if (!presented_) land();
  });
}

void FloatIcon::present() {
  if (std::exchange(presented_, true)) return;
  setGlow(Glow{});
  NResponder::add(ResizeManager::RESIZED, this, &FloatIcon::center);
  on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() == Phase::Ended && !flying_) fly();
  });
  center();
}

void FloatIcon::center() {
  if (flying_ || !parent()) return;
  const Rect screen = StageManager::screen();
  const float scale = StageManager::scaleFactor;
  setPosition(parent()->fromStage({screen.x + std::trunc((screen.width - width() * scale) / 2),
                                   screen.y + std::trunc((screen.height - height() * scale) / 2)}));
  TutorialModal::instance().unlockStage();
  TutorialModal::instance().pointTarget(
      std::static_pointer_cast<Node>(shared_from_this()),
      {.tip = tip_, .direction = Pointer::Above, .hasModal = true, .alpha = 0.5f});
}

void FloatIcon::fly() {
  flying_ = true;
  TutorialModal::instance().hide();
  TutorialModal::instance().lockStage();
  tween(*this, {.x = destination_.x, .y = destination_.y}, 600ms, {.done = [this] { land(); }});
}

void FloatIcon::land() {
  const auto self = shared_from_this();
  TutorialModal::instance().unlockStage();
  removeFromParent();
  if (const auto done = std::exchange(onComplete_, nullptr)) done();
}
