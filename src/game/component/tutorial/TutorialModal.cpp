#include "game/component/tutorial/TutorialModal.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/SingletonFactory.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/tutorial/TutorialGraphics.h"
#include "game/component/tutorial/TutorialTip.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/display/Stage.h"

namespace {

constexpr Time LONGEST_LOCK = 30s, LONGEST_ABSENCE = 1s;

Container& top() { return LayerManager::getLayer(Layer::Top); }

// Whether a tap there reaches it. What lies in the top layer is the tutorial's own.
bool isReached(const Node& target, Point point) {
  if (target.isInside(top())) return true;
  for (const Layer layer : {Layer::Tip, Layer::Window, Layer::Ui, Layer::Screen}) {
    if (const auto hit = LayerManager::getLayer(layer).hit(point)) return hit->isInside(target);
  }
  return false;
}

// What is seen of it, in the top layer's units: nothing when it is hidden, cut off or covered.
Rect partInSight(const Node& target) {
  Box part = Box(target.bounds(&top())).cutTo(Box(StageManager::stageLayoutBounds()));
  for (const Node* node = &target; node; node = node->parent()) {
    if (!node->visible()) return {};
    if (!node->clip()) continue;
    const Matrix matrix = top().toStage().inverse() * node->toStage();
    part = part.cutTo(bounds(matrix * Box(*node->clip())));
  }
  const Rect seen = part.rect();
  if (seen.width < 1 || seen.height < 1) return {};
  for (const float across : {0.5f, 0.25f, 0.75f}) {  // its shape may leave the middle free
    for (const float down : {0.5f, 0.25f, 0.75f}) {
      const Point point{seen.x + across * seen.width, seen.y + down * seen.height};
      if (isReached(target, point)) return seen;
    }
  }
  return {};
}

}  // namespace

TutorialModal& TutorialModal::instance() { return singleton<TutorialModal>(); }

void TutorialModal::initialize() {
  NResponder::add(ApplicationCMD::ON_DISCONNECT, this, [this](const std::string&) { hide(); });
  NResponder::add(ResizeManager::RESIZED, this, &TutorialModal::clear);
}

void TutorialModal::lockStage() {
  if (!lock_) lock_ = StageManager::createStageModalBlocker(nullptr, rgb(0), 0);
  top().add(lock_);
  locking_.end();
  Loop::clock().after(locking_, LONGEST_LOCK, [this] {
    Log::error(nullptr, "[TutorialModal]no answer came, the stage is free again");
    unlockStage();
  });
}

void TutorialModal::unlockStage() {
  locking_.end();
  if (lock_) lock_->removeFromParent();
}

void TutorialModal::pointTarget(const Ptr<Node>& target, Pointing how) {
  clear();
  watch_ = make<Owner>();
  target_ = target;
  how_ = std::move(how);
  if (!target) return;
  follow();
  Loop::stageClock().eachStep(watch_->scope(), [this](Time) { follow(); });
  Loop::stageClock().every(watch_->scope(), 500ms, [this](int) {  // words come and go around it
    if (pointed_ != Rect()) tip_->makeWay();
  });
  target->on(REMOVED_FROM_STAGE, watch_.get(), [this] { hide(); });
  Loop::clock().after(watch_->scope(), 200ms, [this] {
    Stage::root().on(TOUCHED, watch_.get(), [this](Touch& touch) { heard(touch); });
  });
  Loop::clock().after(watch_->scope(), LONGEST_ABSENCE, [this] {
    const auto awaited = target_.lock();
    if (awaited && awaited->isOnStage()) return;
    watch_.reset();
    Log::fatal(nullptr, "[TutorialModal]pointTarget指向的UI未在舞台:" +
                            (awaited ? awaited->name() : std::string()));
  });
}

// It may move, as in a list, or be out of sight for a while.
void TutorialModal::follow() {
  const auto target = target_.lock();
  const Rect part = target && target->isOnStage() ? partInSight(*target) : Rect();
  if (part == pointed_) return;
  pointed_ = part;
  part == Rect() ? clear() : pointBounds(part, how_);
}

// The target was touched, or, without the dark, anything else.
void TutorialModal::heard(const Touch& touch) {
  if (touch.phase() != Phase::Ended || pointed_ == Rect()) return;
  if (!top().hit(top().parent()->fromStage(touch.position()))) hide();
}

void TutorialModal::pointBounds(Rect bounds, const Pointing& how) {
  how_ = how;
  bounds.x += how.offset.x;
  bounds.y += how.offset.y;
  if (dark_) dark_->removeFromParent();
  if (how.hasModal) darken(bounds, how.alpha);
  if (!tip_) tip_ = make<TutorialTip>();
  tip_->setTouchable(false);
  top().add(tip_);
  tip_->show(how, bounds);
  if (picture_ || how.picture.empty()) return;
  picture_ = make<TutorialGraphics>(how.picture);
  picture_->showGraphics();
}

void TutorialModal::darken(const Rect& around, float alpha) {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  const float left = std::clamp(around.x, 0.f, width), above = std::clamp(around.y, 0.f, height),
              right = std::clamp(around.x + around.width, left, width),
              below = std::clamp(around.y + around.height, above, height);
  if (right - left < 1 || below - above < 1) return;  // nothing could be touched
  dark_ = make<Container>();
  const auto cover = [&](const Rect& part) {
    dark_->add(make<ColorBox>(part.width, part.height, rgb(0, alpha)), {part.x, part.y});
  };
  cover({0, 0, width, above});
  cover({0, below, width, height - below});
  cover({0, above, left, below - above});
  cover({right, above, width - right, below - above});
  constexpr float RIM = 14;  // the frame's own glow, so that it covers nothing
  dark_
      ->add(image("itemBox_selected", {right - left + 2 * RIM, below - above + 2 * RIM}),
            {left - RIM, above - RIM})
      ->setTouchable(false);
  top().add(dark_);
}

bool TutorialModal::isPointingInto(const Node& node) const {
  const auto target = target_.lock();
  return watch_ && target && target->isInside(node);
}

void TutorialModal::hide() {
  watch_.reset();
  target_.reset();
  clear();
  unlockStage();
}

void TutorialModal::clear() {
  pointed_ = {};
  picture_.reset();
  if (dark_) dark_->removeFromParent();
  if (tip_) tip_->removeFromParent();
}
