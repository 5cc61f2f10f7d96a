#include "game/component/tutorial/TutorialModal.h"

#include <numbers>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/SingletonFactory.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/tutorial/TutorialGraphics.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/display/Movie.h"
#include "platform/display/Stage.h"

namespace {

constexpr float ARROW = 50;  // its length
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

// An arrow, and a box beside it.
class TutorialTip final : public Container {
 public:
  void show(const Pointing& how, const Rect& bounds) {
    box_->setVisible(how.tip.has_value());
    text_->setText(how.tip.value_or(""));
    back_->setHeight(text_->height() + 34);
    const Point half{back_->width() / 2, back_->height() / 2};
    box_->setPivot(half);
    const float across = std::trunc(bounds.x + bounds.width / 2),
                down = std::trunc(bounds.y + bounds.height / 2);
    switch (how.direction) {
      case Pointer::Right:
        return place({std::trunc(bounds.x + bounds.width), down}, {1, 0}, half);
      case Pointer::Left:
        return place({std::trunc(bounds.x), down}, {-1, 0}, half);
      case Pointer::Below:
        return place({across, std::trunc(bounds.y + bounds.height)}, {0, 1}, half);
      case Pointer::Above:
        return place({across, std::trunc(bounds.y)}, {0, -1}, half);
    }
    Log::fatal(nullptr, "方向数据配置错误:" + textOf(static_cast<int>(how.direction)));
  }

 protected:
  void initialize() override {
    arrow_ = add(make<Movie>(StyleManager::textures("Arrow"), 24.f));
    if (const auto first = arrow_->texture())
      arrow_->setPivot({first->width() / 2, first->height()});
    box_ = add(make<Container>());
    back_ = box_->add(image("trialTip_bg", {183, 72}, {18, 18, 147, 36}));
    text_ = box_->add(
        label("black-22", "", {.color = rgb(0x3a2206), .align = Align::Center, .maxWidth = 150}),
        {17, 17});
    text_->setBalanced(true);
  }

 private:
  // The arrow's art points down at its tip.
  void place(Point anchor, Point away, Point half) {
    arrow_->setPosition(anchor);
    arrow_->setRotation(away.x * std::numbers::pi_v<float> / 2);
    arrow_->setScaleY(away.y > 0 ? -1.f : 1.f);
    // Pushed back onto the stage across the arrow only: along it, it would cover the target.
    const auto within = [](float at, float room, int stage) {
      return std::clamp(at, room, std::max(room, static_cast<float>(stage) - room));
    };
    Point at{anchor.x + away.x * (ARROW + half.x), anchor.y + away.y * (ARROW + half.y)};
    if (away.x == 0) at.x = within(at.x, half.x, StageManager::stageLayoutWidth);
    if (away.y == 0) at.y = within(at.y, half.y, StageManager::stageLayoutHeight);
    box_->setPosition(at);
  }

  Ptr<Movie> arrow_;
  Ptr<Container> box_;
  Ptr<Node> back_;
  Ptr<GLabel> text_;
};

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
  constexpr float RIM = 6;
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
