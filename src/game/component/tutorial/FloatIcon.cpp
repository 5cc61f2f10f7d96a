#include "game/component/tutorial/FloatIcon.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/component/common/InTurn.h"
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
  const auto place = [known = target.weak_from_this(), last = target.toStage(Point{})]() mutable {
    const auto target = std::static_pointer_cast<const Node>(known.lock());
    return last = target ? target->toStage(Point{}) : last;
  };
  start(place, std::move(onComplete), container, tip);
}

void FloatIcon::floatPosition(Point position, Done onComplete, Container& container,
                              const std::string& tip) {
  start([position, &container] { return container.toStage(position); }, std::move(onComplete),
        container, tip);
}

void FloatIcon::dismiss() {
  if (const auto icon = std::exchange(shown(), {}).lock()) icon->removeFromParent();
}

void FloatIcon::start(std::function<Point()> destination, Done onComplete, Container& container,
                      const std::string& tip) {
  destination_ = std::move(destination);
  onComplete_ = std::move(onComplete);
  tip_ = tip;
  const auto self = std::static_pointer_cast<Node>(shared_from_this());
  shown() = self;
  showInTurn(self, [this, place = std::weak_ptr(container.shared_from_this())] {
    const auto container = std::static_pointer_cast<Container>(place.lock());
    const auto self = shown().lock();
    if (!container || self.get() != this) return;  // dismissed before its turn
    container->add(self);
    registCallBack([this] { present(); });
    Loop::clock().after(scope(), LONGEST_LOAD, [this] {
      if (!presented_) land();
    });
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
  if (!parent()) return;
  if (flying_) return fly();  // to where the place is now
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
  const Point end = parent()->fromStage(destination_());
  tween(*this, {.x = end.x, .y = end.y}, 600ms, {.done = [this] { land(); }});
}

void FloatIcon::land() {
  const auto self = shared_from_this();
  TutorialModal::instance().unlockStage();
  removeFromParent();
  if (const auto done = std::exchange(onComplete_, nullptr)) done();
}
