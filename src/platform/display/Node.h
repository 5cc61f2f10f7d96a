// Everything that is shown: a place in its parent, and what others want to know about it.
#pragma once

#include <optional>
#include <string>

#include "platform/core/Clock.h"
#include "platform/core/Event.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Canvas.h"
#include "platform/display/Geometry.h"

class Container;
class Touch;

inline constexpr Event<> ADDED_TO_STAGE{"addedToStage"};
inline constexpr Event<> REMOVED_FROM_STAGE{"removedFromStage"};
inline constexpr Event<Touch&> TOUCHED{"touched"};

// Sizes and places are in the parent's units. A point p lands at position + M(p - pivot).
class Node : public Owner {
 public:
  Node() = default;
  ~Node() override;

  float x() const { return position_.x; }
  float y() const { return position_.y; }
  Point position() const { return position_; }
  virtual void setPosition(Point position);
  virtual void setX(float x) { setPosition({x, position_.y}); }
  virtual void setY(float y) { setPosition({position_.x, y}); }

  // With all that it contains, in the parent's scale. Writing stretches; widgets lay out anew.
  virtual float width() const;
  virtual float height() const;
  virtual void setWidth(float width);
  virtual void setHeight(float height);
  void setSize(float width, float height) { setWidth(width), setHeight(height); }

  float scaleX() const { return scale_.x; }
  float scaleY() const { return scale_.y; }
  void setScaleX(float scale) { turn(scale_, {scale, scale_.y}); }
  void setScaleY(float scale) { turn(scale_, {scale_.x, scale}); }
  void setScale(float scale) { turn(scale_, {scale, scale}); }
  Point skew() const { return skew_; }
  void setSkew(Point radians) { turn(skew_, radians); }
  float rotation() const { return rotation_; }
  void setRotation(float radians) { turn(rotation_, radians); }  // clockwise
  Point pivot() const { return pivot_; }
  void setPivot(Point pivot) { turn(pivot_, pivot); }

  float alpha() const { return alpha_; }
  void setAlpha(float alpha) { set(alpha_, std::clamp(alpha, 0.f, 1.f)); }
  bool visible() const { return visible_; }
  virtual void setVisible(bool visible);

  // Without it, touches go through to what lies beneath.
  bool touchable() const { return touchable_; }
  void setTouchable(bool touchable) { touchable_ = touchable; }

  const std::string& name() const;
  virtual void setName(const std::string& name);

  // What lies outside is neither seen nor touched. In this node's own units.
  const std::optional<Rect>& clip() const;
  void setClip(std::optional<Rect> clip);

  // Only what lies in one of these areas is seen and touched; none of them may overlap. `joined`
  // makes them from rectangles and discs.
  void setMask(std::vector<Rect> areas);

  // What counts as this node's area where something is aligned by it, if not all that it shows.
  const std::optional<Rect>& viewPort() const;
  void setViewPort(std::optional<Rect> viewPort) { rare().viewPort = viewPort; }

  Effect effect() const;
  void setEffect(Effect effect);  // on its colours, with all that is in it
  void setGlow(std::optional<Glow> glow) { set(rare().glow, glow); }

  // What it looks like now, as a picture of its own: a bitmap as large as it is on the stage.
  Bitmap snapshot() const;

  Container* parent() const { return parent_; }
  void removeFromParent();
  bool isOnStage() const { return onStage_; }
  bool isInside(const Node& ancestor) const;  // or that node itself

  Rect bounds(const Node* space) const;  // in the units of another node, or of the stage
  Matrix toStage() const;
  Point toStage(Point own) const { return toStage() * own; }
  Point fromStage(Point stage) const { return toStage().inverse() * stage; }
  virtual Rect content() const = 0;  // what it covers in its own units

  // The topmost node at a point of the parent that a touch would begin on.
  Ptr<Node> hit(Point point);

  // Listens to an event of this node with a method or a function of the owner.
  template <typename... Args, typename Object, typename Function>
  Ptr<Activity> on(const Event<Args...>& event, Object* owner, Function function,
                   unsigned order = 0);

  // Tells the listeners of this node; `raiseUp` tells those of its ancestors after them.
  template <typename... Args>
  void raise(const Event<Args...>& event, std::type_identity_t<Args>... args);
  template <typename... Args>
  void raiseUp(const Event<Args...>& event, std::type_identity_t<Args>... args);

  // While it is on, and the node on the stage, `advance` is called once a frame.
  void setAnimated(bool animated);
  virtual void advance(Time) {}

  void draw(const Place& parent, Canvas& canvas) const {
    if (!visible_ || alpha_ <= 0) return;
    const Place place{parent.matrix * matrix_, parent.alpha * alpha_, parent.lens};
    if (rare_) return drawRare(place, canvas);
    paint(place, canvas);
  }

 protected:
  virtual void paint(const Place& place, Canvas& canvas) const = 0;
  virtual Ptr<Node> hitInside(Point own);  // the clip is tested already
  virtual void enterStage();
  virtual void leaveStage();

  // For nodes with a size of their own, what one in the parent's scale means; below 0 it mirrors.
  float ownWidth(float width);
  float ownHeight(float height);

  // Something that is seen differs: the next frame draws it.
  void changed() const {
    if (changedIn_ != frame_) tellParents();
  }

  template <typename T>
  void set(T& field, const T& value) {
    if (field == value) return;
    field = value;
    changed();
  }

 private:
  friend class Container;
  friend class Stage;

  // What few nodes have.
  struct Rare {
    std::string name;
    std::optional<Rect> clip, viewPort;
    std::vector<Rect> mask;
    Effect effect = Effect::None;
    std::optional<Glow> glow;
    std::vector<std::pair<const void*, Ptr<void>>> listeners;  // an event, and its callbacks
  };

  Rare& rare();
  void drawRare(const Place& place, Canvas& canvas) const;
  void drawClipped(const Place& place, Canvas& canvas) const;
  void drawEffects(const Place& place, Canvas& canvas) const;
  void drawGlow(Place place, Canvas& canvas) const;
  void place();
  void tellParents() const;

  // Whether it would look the same as in that frame, with all that is in it.
  bool isSameSince(std::uint32_t frame) const {
    return changedIn_ < frame && allChangedIn_ < frame;
  }

  template <typename T>
  void turn(T& field, const T& value) {
    if (field == value) return;
    field = value;
    place();
  }

  template <typename... Args>
  Ptr<Callbacks<const Args&...>> listeners(const Event<Args...>& event) const;

  static inline std::uint32_t frame_ = 1;         // that is drawn next
  static inline std::uint32_t allChangedIn_ = 1;  // a picture did, though no node

  Container* parent_ = nullptr;
  Matrix matrix_;
  float alpha_ = 1;
  bool visible_ = true, touchable_ = true, onStage_ = false, animated_ = false;
  std::unique_ptr<Rare> rare_;
  Point position_, scale_{1, 1}, skew_, pivot_;
  float rotation_ = 0;
  mutable std::uint32_t changedIn_ = 0;  // the last frame before which it did, or what is in it
};

template <typename... Args>
Ptr<Callbacks<const Args&...>> Node::listeners(const Event<Args...>& event) const {
  if (!rare_) return nullptr;
  for (const auto& [known, callbacks] : rare_->listeners) {
    if (known == &event) return std::static_pointer_cast<Callbacks<const Args&...>>(callbacks);
  }
  return nullptr;
}

template <typename... Args, typename Object, typename Function>
Ptr<Activity> Node::on(const Event<Args...>& event, Object* owner, Function function,
                       unsigned order) {
  auto callbacks = listeners(event);
  if (!callbacks) {
    callbacks = std::make_shared<Callbacks<const Args&...>>();
    rare().listeners.push_back({&event, callbacks});
  }
  if constexpr (std::is_member_function_pointer_v<Function>) {
    return on(event, owner, Method<Object, Function>{owner, function}, order);
  } else if constexpr (std::equality_comparable<Function>) {
    if (const auto known = callbacks->find(function)) return known;
    return callbacks->add(owner->scope(), function, order);
  } else {
    return callbacks->add(
        owner->scope(),
        [function](const Args&... args) { tell<sizeof...(Args)>(function, std::tie(args...)); },
        order);
  }
}

template <typename... Args>
void Node::raise(const Event<Args...>& event, std::type_identity_t<Args>... args) {
  if (const auto callbacks = listeners(event)) callbacks->call(args...);
}
