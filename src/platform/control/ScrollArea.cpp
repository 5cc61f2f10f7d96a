#include "platform/control/ScrollArea.h"

#include "platform/core/Loop.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float CLAIMS_AFTER = 10;  // layout units
}

void ScrollArea::initialize() {
  inside_ = add(make<Container>());
  on(TOUCHED, this, &ScrollArea::touched);
}

void ScrollArea::setScrolling(Scrolls across, Scrolls down) {
  allowsAcross_ = across;
  allowsDown_ = down;
  invalidate();
}

void ScrollArea::setElastic(bool elastic) {
  across_.setElastic(elastic);
  down_.setElastic(elastic);
}

void ScrollArea::setBar(Bar bar, Ptr<Node> thumb) {
  remove(thumb_);
  bar_ = bar;
  thumb_ = add(thumb);
  if (!thumb_) return;
  thumb_->setTouchable(false);
  thumb_->setAlpha(0);
}

Point ScrollArea::contentSize() const {
  const Rect all = inside_->content();
  return {all.right(), all.bottom()};
}

bool ScrollArea::scrollsAcross() const {
  return allowsAcross_ == Scrolls::Always ||
         (allowsAcross_ == Scrolls::WhenLarger && across_.limit() > 0);
}
bool ScrollArea::scrollsDown() const {
  return allowsDown_ == Scrolls::Always ||
         (allowsDown_ == Scrolls::WhenLarger && down_.limit() > 0);
}

Point ScrollArea::scrollLimit() const {
  validate();
  return {across_.limit(), down_.limit()};
}

Point ScrollArea::arrange(Point wish) {
  const Point content = contentSize();
  size_ = {wish.x < 0 ? content.x : wish.x, wish.y < 0 ? content.y : wish.y};
  setClip(Rect{0, 0, size_.x, size_.y});
  across_.setLimit(allowsAcross_ == Scrolls::Never ? 0 : content.x - size_.x);
  down_.setLimit(allowsDown_ == Scrolls::Never ? 0 : content.y - size_.y);
  inside_->setPosition({std::round(-across_.position()), std::round(-down_.position())});
  placeThumb();
  return size_;
}

void ScrollArea::setScrollPosition(Point position) {
  validate();
  across_.setPosition(position.x);
  down_.setPosition(position.y);
  moveContent();
}

void ScrollArea::scrollTo(Point position, Time duration) {
  validate();
  across_.glideTo(position.x, duration);
  down_.glideTo(position.y, duration);
  if (duration <= Time{}) return moveContent();
  setAnimated(true);
}

void ScrollArea::moveContent() {
  const Point position{std::round(-across_.position()), std::round(-down_.position())};
  if (inside_->position() == position) return;
  inside_->setPosition(position);
  scrolled();
  placeThumb();
  if (thumb_ && bar_ == Bar::Floating) {
    stopTweens(*thumb_);
    thumb_->setAlpha(1);
    tween(*thumb_, {.alpha = 0}, 300ms, {.delay = 700ms});
  }
  raise(SCROLLED);
}

void ScrollArea::placeThumb() {
  if (!thumb_) return;
  const float all = down_.limit() + size_.y;
  thumb_->setVisible(down_.limit() > 0);
  if (down_.limit() <= 0) return;
  const float height = std::max(20.f, size_.y * size_.y / all);
  const float part = std::clamp(down_.position() / down_.limit(), 0.f, 1.f);
  thumb_->setHeight(height);
  thumb_->setPosition({size_.x - thumb_->width(), (size_.y - height) * part});
}

void ScrollArea::touched(Touch& touch) {
  if (!isEnabled()) return;
  const Point now = touch.in(*this);
  const Time time = Loop::clock().now();
  if (touch.phase() == Phase::Began) {
    across_.press();
    down_.press();
    pressed_ = last_ = now;
    lastTime_ = time;
    dragging_ = false;
    return;
  }
  if (touch.phase() == Phase::Moved && !dragging_) {
    const Point way{std::abs(now.x - pressed_.x), std::abs(now.y - pressed_.y)};
    const bool sideways = way.x > way.y;
    dragging_ =
        std::max(way.x, way.y) > CLAIMS_AFTER && (sideways ? scrollsAcross() : scrollsDown());
    if (dragging_) touch.claim(*this);
  }
  if (!dragging_) return;
  if (touch.phase() == Phase::Moved) {
    const Point way = last_ - now;
    if (scrollsAcross()) across_.drag(way.x, time - lastTime_);
    if (scrollsDown()) down_.drag(way.y, time - lastTime_);
    last_ = now;
    lastTime_ = time;
    return moveContent();
  }
  dragging_ = false;
  across_.release();
  down_.release();
  draggingEnded();
  setAnimated(true);
}

void ScrollArea::advance(Time passed) {
  across_.advance(passed);
  down_.advance(passed);
  if (!across_.isMoving() && !down_.isMoving()) setAnimated(false);
  moveContent();
}
