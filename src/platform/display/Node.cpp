#include "platform/display/Node.h"

#include "platform/display/Container.h"
#include "platform/display/Painter.h"
#include "platform/display/Stage.h"

namespace {

// Through which only an area of a node is seen.
struct Window {
  Window(const Place& outside, const Rect& area)
      : lens(*outside.lens),
        clip{outside.matrix * Box(area), outside.lens->turned},
        place{outside.matrix, outside.alpha, &lens} {
    lens.clip = lens.clip.cutTo(::bounds(clip.corners));
    if (place.matrix.across.y != 0 || place.matrix.down.x != 0) lens.turned = &clip;
  }
  Window(const Window&) = delete;
  bool isOpen() const {
    return lens.clip.left < lens.clip.right && lens.clip.top < lens.clip.bottom;
  }

  Lens lens;
  TurnedClip clip;
  Place place;
};

}  // namespace

Node::~Node() = default;

void Node::setPosition(Point position) {
  if (position_ == position) return;
  position_ = position;
  matrix_.origin = position - matrix_.turned(pivot_);
  changed();
}

void Node::place() {
  const float first = rotation_ + skew_.y, second = rotation_ + skew_.x;
  matrix_.across = Point{std::cos(first), std::sin(first)} * scale_.x;
  matrix_.down = Point{-std::sin(second), std::cos(second)} * scale_.y;
  matrix_.origin = position_ - matrix_.turned(pivot_);
  changed();
}

float Node::width() const {
  const Box box = ::bounds(matrix_ * Box(content()));
  return box.right - box.left;
}

float Node::height() const {
  const Box box = ::bounds(matrix_ * Box(content()));
  return box.bottom - box.top;
}

void Node::setWidth(float width) {
  const float natural = content().width;
  if (natural > 0) setScaleX(width / natural);
}

void Node::setHeight(float height) {
  const float natural = content().height;
  if (natural > 0) setScaleY(height / natural);
}

float Node::ownWidth(float width) {
  if (width < 0) setScaleX(-std::abs(scale_.x));
  return std::abs(scale_.x == 0 ? width : width / scale_.x);
}

float Node::ownHeight(float height) {
  if (height < 0) setScaleY(-std::abs(scale_.y));
  return std::abs(scale_.y == 0 ? height : height / scale_.y);
}

void Node::setVisible(bool visible) {
  if (visible_ == visible) return;
  visible_ = true;  // hidden nodes report nothing, but this must be heard either way
  changed();
  visible_ = visible;
}

const std::string& Node::name() const {
  static const std::string none;
  return rare_ ? rare_->name : none;
}

void Node::setName(const std::string& name) { rare().name = name; }

const std::optional<Rect>& Node::clip() const {
  static const std::optional<Rect> none;
  return rare_ ? rare_->clip : none;
}

void Node::setClip(std::optional<Rect> clip) { set(rare().clip, clip); }

const std::optional<Rect>& Node::viewPort() const {
  static const std::optional<Rect> none;
  return rare_ ? rare_->viewPort : none;
}

Effect Node::effect() const { return rare_ ? rare_->effect : Effect::None; }

void Node::setEffect(Effect effect) { set(rare().effect, effect); }

Node::Rare& Node::rare() {
  if (!rare_) rare_ = std::make_unique<Rare>();
  return *rare_;
}

void Node::setMask(std::vector<Rect> areas) { set(rare().mask, areas); }

void Node::drawRare(const Place& place, Canvas& canvas) const {
  if (rare_->mask.empty()) return drawClipped(place, canvas);
  for (const Rect& area : rare_->mask) {
    const Window window(place, area);
    if (window.isOpen()) drawClipped(window.place, canvas);
  }
}

void Node::drawClipped(const Place& place, Canvas& canvas) const {
  if (!rare_->clip) return drawEffects(place, canvas);
  const Window window(place, *rare_->clip);
  if (window.isOpen()) drawEffects(window.place, canvas);
}

void Node::drawEffects(const Place& place, Canvas& canvas) const {
  if (place.lens->effect == Effect::Silhouette) return paint(place, canvas);
  if (rare_->glow) drawGlow(place, canvas);
  if (rare_->effect == Effect::None) return paint(place, canvas);
  Lens lens = *place.lens;
  lens.effect = rare_->effect;
  paint({place.matrix, place.alpha, &lens}, canvas);
}

// Its silhouette, faint and many times, strewn evenly around its place.
void Node::drawGlow(Place place, Canvas& canvas) const {
  constexpr int TIMES = 32;
  constexpr float GOLDEN_ANGLE = 2.39996f;
  const auto& [color, alpha, blur] = *rare_->glow;
  const Point origin = place.matrix.origin;
  const float radius = blur * std::hypot(place.matrix.across.x, place.matrix.across.y);
  Lens lens = *place.lens;
  lens.effect = Effect::Silhouette;
  lens.ink = color;
  place.lens = &lens;
  place.alpha *= alpha * 0.12f;
  for (int i = 0; i < TIMES; ++i) {
    const float number = static_cast<float>(i), angle = number * GOLDEN_ANGLE;
    place.matrix.origin = origin + Point{std::cos(angle), std::sin(angle)} *
                                       (radius * std::sqrt((number + 0.5f) / TIMES));
    paint(place, canvas);
  }
}

Bitmap Node::snapshot() const {
  const Rect area = bounds(nullptr);
  Matrix matrix = toStage();
  matrix.origin = matrix.origin - Point{std::floor(area.x), std::floor(area.y)};
  const int width = static_cast<int>(std::ceil(area.width)),
            height = static_cast<int>(std::ceil(area.height));
  if (width <= 0 || height <= 0 || !isPictureSize(width, height)) return {};
  return Painter::snapshot(*this, matrix * matrix_.inverse(), width, height);
}

void Node::removeFromParent() {
  if (parent_) parent_->remove(std::static_pointer_cast<Node>(shared_from_this()));
}

bool Node::isInside(const Node& ancestor) const {
  const Node* node = this;
  while (node && node != &ancestor) node = node->parent_;
  return node;
}

Matrix Node::toStage() const {
  Matrix matrix = matrix_;
  for (const Node* node = parent_; node; node = node->parent_) matrix = node->matrix_ * matrix;
  return matrix;
}

Rect Node::bounds(const Node* space) const {
  const Matrix matrix = space ? space->toStage().inverse() * toStage() : toStage();
  return ::bounds(matrix * Box(content())).rect();
}

Ptr<Node> Node::hit(Point point) {
  if (!visible_ || !touchable_) return nullptr;
  const Point own = matrix_.inverse() * point;
  if (clip() && !clip()->contains(own)) return nullptr;
  if (rare_ && !rare_->mask.empty() &&
      std::ranges::none_of(rare_->mask, [&](const Rect& area) { return area.contains(own); })) {
    return nullptr;
  }
  return hitInside(own);
}

Ptr<Node> Node::hitInside(Point own) {
  if (!content().contains(own)) return nullptr;
  return std::static_pointer_cast<Node>(shared_from_this());
}

void Node::setAnimated(bool animated) {
  if (animated_ == animated) return;
  animated_ = animated;
  if (onStage_) animated ? Stage::startAdvancing(*this) : Stage::stopAdvancing(*this);
}

void Node::enterStage() {
  onStage_ = true;
  if (animated_) Stage::startAdvancing(*this);
  raise(ADDED_TO_STAGE);
}

void Node::leaveStage() {
  onStage_ = false;
  if (animated_) Stage::stopAdvancing(*this);
  Stage::touches().left(*this);
  raise(REMOVED_FROM_STAGE);
}

// Not those who hide it: they report when they are shown.
void Node::tellParents() const {
  for (const Node* node = this; node && node->visible_ && node->changedIn_ != frame_;
       node = node->parent_) {
    node->changedIn_ = frame_;
  }
}
