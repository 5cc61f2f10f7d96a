/*
 * Lets short messages rise over a layer. show() takes a bubble from the pool, fills it with say(),
 * places it and starts rise(), a coroutine that moves it and hands it back at the end. The map
 * behind rising() counts the bubbles still under way from each anchor, and a new one starts lower
 * by GAP for each of them.
 */
#include "game/component/tip/GBubble.h"

#include <map>

#include "framework/bus/NResponder.h"
#include "framework/util/ObjectPool.h"
#include "game/common/managers/FontManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr float GAP = 50, ICON_GAP = 10, MARGIN = 40;
constexpr Color NO_COLOR = rgb(0), PLAIN = rgb(0x99ff00);

// The address serves only as a key and is not followed, so the node may be gone before its
// bubbles.
std::map<const void*, int>& rising() {  // by what they rise from
  static auto& rising = *new std::map<const void*, int>;
  return rising;
}

// One of them, until it has risen or is taken away.
class Rising {
 public:
  explicit Rising(const void* anchor) : anchor_(anchor) { ++rising()[anchor]; }
  // A copy would count the same bubble down twice.
  Rising(const Rising&) = delete;
  Rising& operator=(const Rising&) = delete;
  ~Rising() {
    // An entry goes with its last bubble, so the map does not fill with old addresses.
    if (--rising()[anchor_] == 0) rising().erase(anchor_);
  }

 private:
  const void* anchor_;
};

Time part(Time duration, float rate) {
  return Time(static_cast<long>(static_cast<float>(duration.count()) * rate));
}

// Such as news of an order that goes to several heroes.
bool isSaidAlready(const std::string& text) {
  static auto& last = *new std::pair<std::string, Time>;
  const std::pair said{text, Loop::clock().now()};
  // Stores the new message and compares the former one in a single step. Only the last is kept, so
  // A, B, A at one moment are all shown.
  return std::exchange(last, said) == said;
}

}  // namespace

void GBubble::show(Container& layer, const std::string& text, const Ptr<Node>& target,
                   const BubbleArgs& args, std::function<void()> onComplete) {
  // A target off the stage has no place to rise from; onComplete is not called then.
  if (target && !target->isOnStage()) return;
  // A message with a callback is let through even if repeated, or its caller would wait in vain.
  if (!target && !args.icon && !onComplete && isSaidAlready(text)) return;
  const auto bubble = ObjectPool::getObject<GBubble>();
  bubble->say(text, args);
  const auto whole = StageManager::stageLayoutBounds();
  const Rect from = target ? target->bounds(&layer) : Rect{0, 0, whole.width, whole.height};
  const void* anchor = target ? static_cast<const void*>(target.get()) : &layer;
  // Read before the Rising below is made, so the bubble does not count itself. Over a target 200
  // high, with two before it, it starts 60 + 2 * 50 = 160 below the top.
  const int before = rising()[anchor];
  const float offset = args.offset.value_or(std::floor(from.height * 0.3f));
  Point at{from.x + from.width / 2, from.y + offset + static_cast<float>(before) * GAP};
  // The pivot is half the height, so the lower edge stays on the screen.
  if (!target) at.y = std::min(at.y, whole.height - bubble->pivot().y);  // it is read whole
  bubble->setPosition(at);
  layer.add(bubble);
  start(bubble->scope(),
        bubble->rise(args, std::make_shared<Rising>(anchor), std::move(onComplete)));
}

void GBubble::initialize() {
  setTouchable(false);
  ground_ = add(make<Picture>());  // it rises over pictures and other words
  message_ = add(make<Label>());
  message_->setMarkup(true);
}

void GBubble::say(const std::string& text, const BubbleArgs& args) {
  // A critical one ended its last use at 1.1.
  setScale(1);
  if (args.icon) icon_ = add(make<Picture>(args.icon));
  // Black stands for no colour here and gives PLAIN.
  message_->setFormat(
      {.font = FontManager::FONT_NAME_BLACK30_GLOW,
       .size = args.size,
       .color = args.color.value_or(NO_COLOR) == NO_COLOR ? PLAIN : *args.color,
       .bold = args.bold,
       .edge = args.rim ? std::optional(TextEdge{Coat::Outline, 2, *args.rim}) : std::nullopt});
  message_->setText(text);
  message_->setWrap(static_cast<float>(StageManager::stageLayoutWidth) * 0.8f);
  // The higher of words and icon sets the height; words 30 high beside an icon of 40 start at 5.
  const float inner = std::max(message_->height(), icon_ ? icon_->height() : 0);
  message_->setPosition(
      {icon_ ? icon_->width() + ICON_GAP : 0, std::floor((inner - message_->height()) / 2)});
  const Point size{message_->x() + message_->width(), inner};
  // The pivot in the middle makes it swell evenly to all sides.
  setPivot({size.x / 2, size.y / 2});
  // Thin ones rise from a battle's troops, many at once.
  const bool hasGround = args.bold && !text.empty();
  // No texture takes away the ground of an earlier use.
  ground_->setTexture(hasGround ? StyleManager::findTexture("namebg") : nullptr);
  ground_->setSize(size.x + 2 * MARGIN, size.y);
  ground_->setX(-MARGIN);
}

// The arguments come by value because the coroutine goes on after show() has returned, when
// references would be dead.
Sequence GBubble::rise(BubbleArgs args, Ptr<void> counted, std::function<void()> onComplete) {
  const float start = y();
  Scope screen;
  if (args.endsWithScreen) {
    NResponder::add(ApplicationCMD::SCREEN_ENTER_START, screen, [this] { removeFromParent(); });
  }
  if (args.isCrit) {
    co_await tweened(*this, {.scaleX = 1.3f, .scaleY = 1.3f}, part(200ms, args.durationRate));
    co_await tweened(*this, {.y = start - 10, .scaleX = 1.1f, .scaleY = 1.1f},
                     part(100ms, args.durationRate));
  }
  co_await tweened(*this, {.y = start - args.range}, part(1500ms, args.durationRate));
  // Frees the place before onComplete, so that a bubble shown from there does not stand lower. If
  // the rise is cut short, the count goes with the coroutine's frame.
  counted.reset();
  // Leaving the parent may drop the last other reference.
  const auto self = std::static_pointer_cast<GBubble>(shared_from_this());
  removeFromParent();
  if (onComplete) onComplete();
  // The icon belongs to one showing; left here, it would widen the next message.
  remove(std::exchange(icon_, nullptr));
  // Last, so that onComplete cannot be given this same bubble from the pool.
  ObjectPool::disposeObject(self);
}
