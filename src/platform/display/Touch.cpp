#include "platform/display/Touch.h"

#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/display/Container.h"
#include "platform/display/Stage.h"
#include "platform/text/Keyboard.h"

namespace {
constexpr Time DOUBLE_CLICK = 500ms;
constexpr float SAME_PLACE = 1 / 16.f;  // of the stage's height: a thumb is broad
}  // namespace

bool Touch::isOver(const Node& node) const {
  const auto found = Stage::hit(position_);
  return found && found->isInside(node);
}

void Touch::tell(Phase phase) {
  phase_ = phase;
  stopped_ = false;
  const auto chain = chain_;  // fixed at the start: a listener may take the panel off, or claim
  for (const auto& node : chain) {
    if (std::ranges::find(chain_, node) == chain_.end()) continue;
    guarded([&] { node->raise(TOUCHED, *this); });
    if (phase == Phase::Ended && isOver(*node)) guarded([&] { node->raise(TAPPED, *this); });
    if (stopped_) break;
  }
}

void Touch::claim(Node& node) {
  std::vector<Ptr<Node>> losers;
  for (const auto& heard : chain_) {
    if (heard.get() != &node) losers.push_back(heard);
  }
  if (losers.size() == chain_.size()) return;
  std::erase_if(chain_, [&](const auto& heard) { return heard.get() != &node; });
  Touch lost;
  lost.phase_ = Phase::Cancelled;
  lost.start_ = start_;
  lost.position_ = position_;
  lost.chain_ = losers;
  for (const auto& loser : losers) guarded([&] { loser->raise(TOUCHED, lost); });
}

void TouchScreen::press(Point position) {
  if (isDown()) return;
  const Time now = Loop::clock().now(), passed = now - std::exchange(pressed_, now);
  const Point way = position - std::exchange(lastPlace_, position);
  touch_ = {};
  touch_.start_ = touch_.position_ = position;
  touch_.second_ = passed < DOUBLE_CLICK && std::hypot(way.x, way.y) < SAME_PLACE * Stage::height();
  const auto target = Stage::hit(position);
  for (Node* node = target ? target.get() : &Stage::root(); node; node = node->parent()) {
    touch_.chain_.push_back(std::static_pointer_cast<Node>(node->shared_from_this()));
  }
  Keyboard::touched(target.get());
  tell(Phase::Began);
}

void TouchScreen::move(Point position) {
  pointer_ = position;
  if (!isDown() || touch_.position_ == position) return;
  touch_.position_ = position;
  tell(Phase::Moved);
}

void TouchScreen::release(Point position) {
  if (!isDown()) return;
  touch_.position_ = position;
  end(Phase::Ended);
}

void TouchScreen::cancel() {
  if (isDown()) end(Phase::Cancelled);
}

void TouchScreen::cancel(const Node& inside) {
  if (isDown() && touch_.target()->isInside(inside)) cancel();
}

void TouchScreen::point(Point position) {
  pointer_ = position;
  if (isDown()) return;
  const auto found = Stage::hit(position);
  (found ? *found : Stage::root()).raiseUp(POINTED_AT);
}

void TouchScreen::turnWheel(Point position, Point notches) {
  WheelTurn turn{notches};
  if (const auto found = isDown() ? nullptr : Stage::hit(position)) {
    found->raiseUp(WHEEL_TURNED, turn);
  }
}

// A listener may move the target to another parent, such as a layer for what is dragged.
void TouchScreen::tell(Phase phase) {
  telling_ = true;
  touch_.tell(phase);
  telling_ = false;
  if (isDown() && !touch_.target()->isOnStage()) cancel();
}

void TouchScreen::left(const Node& node) {
  if (!telling_ && touch_.target() == &node) cancel();
}

void TouchScreen::end(Phase phase) {
  Touch last = std::exchange(touch_, {});  // a listener may press again
  last.tell(phase);
}
