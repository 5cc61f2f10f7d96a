#include "platform/control/ScrollArea.h"

#include "platform/core/Loop.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"

namespace {
constexpr float CLAIMS_AFTER = 10;  // layout units
constexpr float LEAST_THUMB = 50;
constexpr float NOTCH = 80;  // of the wheel
constexpr Time NOTCH_TIME = 120ms;
}  // namespace

void ScrollArea::initialize() {
  inside_ = add(make<Container>());
  thumb_ = add(make<ScrollThumb>());
  thumb_->setAlpha(0);
  thumb_->on(TOUCHED, this, &ScrollArea::pull);
  on(TOUCHED, this, &ScrollArea::touched);
  on(WHEEL_TURNED, this, &ScrollArea::turnWheel);
  on(POINTED_AT, this, &ScrollArea::showThumb);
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

void ScrollArea::setBar(Bar bar) {
  bar_ = bar;
  stopTweens(*thumb_);
  thumb_->setAlpha(bar == Bar::Fixed ? 1.f : 0.f);
  invalidate();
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

// What is inside may have grown without a word.
void ScrollArea::refresh() {
  if (contentSize() != content_) invalidate();
  validate();
}

Point ScrollArea::scrollLimit() const {
  const_cast<ScrollArea*>(this)->refresh();
  return {across_.limit(), down_.limit()};
}

Point ScrollArea::arrange(Point wish) {
  content_ = contentSize();
  size_ = {wish.x < 0 ? content_.x : wish.x, wish.y < 0 ? content_.y : wish.y};
  setClip(Rect{0, 0, size_.x, size_.y});
  across_.setLimit(allowsAcross_ == Scrolls::Never ? 0 : content_.x - size_.x);
  down_.setLimit(allowsDown_ == Scrolls::Never ? 0 : content_.y - size_.y);
  moveContent();
  placeThumb();
  return size_;
}

void ScrollArea::setScrollPosition(Point position) { scrollTo(position, {}); }

void ScrollArea::scrollTo(Point position, Time duration) {
  refresh();
  across_.glideTo(position.x, duration);
  down_.glideTo(position.y, duration);
  setAnimated(true);
  if (duration > Time{}) return;
  moveContent();
  tellScrolled();
}

// In whole pixels, or texts would be blurred.
void ScrollArea::moveContent() {
  const Matrix matrix = toStage();
  const auto whole = [](float position, float scale) {
    return scale > 0 ? -std::round(position * scale) / scale : -position;
  };
  inside_->setPosition(
      {whole(across_.position(), matrix.across.x), whole(down_.position(), matrix.down.y)});
}

void ScrollArea::tellScrolled() {
  if (std::exchange(told_, inside_->position()) == inside_->position()) return;
  scrolled();
  placeThumb();
  showArrows();
  showThumb();
  raise(SCROLLED);
}

void ScrollArea::showThumb() {
  if (bar_ != Bar::Floating || !thumb_->visible()) return;
  stopTweens(*thumb_);
  thumb_->setAlpha(1);
  if (!pulling_) tween(*thumb_, {.alpha = 0}, 300ms, {.delay = 700ms});
}

void ScrollArea::placeThumb() {
  const bool isNeeded = bar_ != Bar::None && down_.limit() > 0 && thumb_->skin();
  thumb_->setVisible(isNeeded);
  if (!isNeeded) return;
  const float share = size_.y * size_.y / (down_.limit() + size_.y);
  const float height = std::max(std::min(LEAST_THUMB, size_.y / 2), share);
  const float part = std::clamp(down_.position() / down_.limit(), 0.f, 1.f);
  thumb_->setHeight(height);
  thumb_->setPosition({size_.x - thumb_->width(), (size_.y - height) * part});
}

void ScrollArea::arranged() {
  arranged_ = true;
  across_.setStep(paged_ ? pageSize().x : 0);
  down_.setStep(paged_ ? pageSize().y : 0);
  tellScrolled();
  showArrows();
}

void ScrollArea::setPaged(bool paged) {
  paged_ = paged;
  invalidate();
}

int ScrollArea::pageCount() const {
  const float limit = std::max(scrollLimit().x, scrollLimit().y), step = pageStep();
  return step > 0 ? static_cast<int>(std::ceil(limit / step - 0.01f)) + 1 : 1;
}

int ScrollArea::page() const {
  if (!arranged_) return -1;
  const Scroller& scroller = paging();
  const bool isLast = scroller.position() >= scroller.limit() - 0.5f;
  return isLast ? pageCount() - 1 : static_cast<int>(std::lround(scroller.position() / pageStep()));
}

void ScrollArea::showPage(int page, Time duration) {
  refresh();
  const float at = static_cast<float>(std::clamp(page, 0, pageCount() - 1)) * pageStep();
  scrollTo(scrollsAcross() ? Point{at, 0} : Point{0, at}, duration);
}

void ScrollArea::setArrows(Ptr<Button> back, Ptr<Button> on) {
  back_ = std::move(back);
  on_ = std::move(on);
  back_->on(TRIGGERED, this, [this] { showPage(page() - 1); });
  on_->on(TRIGGERED, this, [this] { showPage(page() + 1); });
  invalidate();
}

void ScrollArea::showArrows() {
  if (!back_) return;
  const Scroller& scroller = paging();
  back_->setVisible(scroller.position() > 0.5f);
  on_->setVisible(scroller.position() < scroller.limit() - 0.5f);
}

void ScrollArea::touched(Touch& touch) {
  if (touch.phase() == Phase::Began && isEnabled()) {
    refresh();
    if (across_.isMoving() || down_.isMoving()) touch.claim(*this);  // it only stops them
    across_.press();
    down_.press();
    pressed_ = touch.in(*this);
    sampled_ = Loop::clock().now();
    dragging_ = false;
  } else if (touch.phase() == Phase::Moved) {
    drag(touch);
  } else if (touch.phase() != Phase::Began) {
    dragging_ = false;  // the last frame took the last sample
    across_.release();
    down_.release();
    setAnimated(true);
  }
}

void ScrollArea::drag(Touch& touch) {
  if (!isEnabled()) return;
  const Point way = pressed_ - touch.in(*this);
  if (!dragging_) {
    const bool sideways = std::abs(way.x) > std::abs(way.y);
    const float far = sideways ? way.x : way.y;
    if (std::abs(far) <= CLAIMS_AFTER || !(sideways ? scrollsAcross() : scrollsDown())) {
      sampled_ = Loop::clock().now();
      return;
    }
    dragging_ = true;
    setAnimated(true);
    (sideways ? pressed_.x : pressed_.y) -= std::copysign(CLAIMS_AFTER, far);  // without a jump
    touch.claim(*this);
    return drag(touch);
  }
  if (scrollsAcross()) across_.drag(way.x);
  if (scrollsDown()) down_.drag(way.y);
  moveContent();
  tellScrolled();
}

void ScrollArea::pull(Touch& touch) {
  const float at = touch.in(*this).y, way = size_.y - thumb_->height();
  if (touch.phase() == Phase::Began) {
    touch.claim(*thumb_);  // what is inside doesn't follow the finger
    pulledBy_ = at - thumb_->y();
  }
  pulling_ = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
  if (pulling_ && way > 0) {
    setScrollPosition({across_.position(), (at - pulledBy_) / way * down_.limit()});
  }
  showThumb();
}

// By a page where there are pages. At its end the area around it may still move.
void ScrollArea::turnWheel(WheelTurn& turn) {
  if (turn.taken || !isEnabled()) return;
  refresh();
  const bool sideways = scrollsAcross() && (turn.notches.x != 0 || !scrollsDown());
  const float notches = sideways && turn.notches.x != 0 ? turn.notches.x : turn.notches.y;
  Scroller& scroller = sideways ? across_ : down_;
  if (notches == 0 || !(sideways ? scrollsAcross() : scrollsDown())) return;
  const float view = sideways ? size_.x : size_.y;
  const float way = paged_ ? std::copysign(pageStep(), notches) : notches * std::min(NOTCH, view);
  const float goal = std::clamp(scroller.goal() + way, 0.f, scroller.limit());
  if (goal == scroller.goal()) return;
  turn.taken = true;
  if (paged_ && scroller.isMoving()) return;  // one after the other
  scroller.glideTo(goal, paged_ ? 300ms : NOTCH_TIME);
  setAnimated(true);
}

// Also while the finger rests: it may let go then.
void ScrollArea::sample() {
  const Time now = Loop::clock().now(), passed = now - std::exchange(sampled_, now);
  across_.sample(passed);
  down_.sample(passed);
}

void ScrollArea::advance(Time passed) {
  if (dragging_) return sample();
  across_.advance(passed);
  down_.advance(passed);
  if (!across_.isMoving() && !down_.isMoving()) setAnimated(false);
  moveContent();
  tellScrolled();
}
