#include "game/component/tip/GBubble.h"

#include <map>

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "platform/display/Picture.h"
#include "platform/motion/Tween.h"
#include "platform/text/Label.h"

namespace {

constexpr float GAP = 50, ICON_GAP = 10;

std::map<const void*, int>& rising() {  // by what they rise from
  static auto& rising = *new std::map<const void*, int>;
  return rising;
}

// One of them, until it has risen or is taken away.
class Rising {
 public:
  explicit Rising(const void* anchor) : anchor_(anchor) { ++rising()[anchor]; }
  Rising(const Rising&) = delete;
  Rising& operator=(const Rising&) = delete;
  ~Rising() {
    if (--rising()[anchor_] == 0) rising().erase(anchor_);
  }

 private:
  const void* anchor_;
};

Time part(Time duration, float rate) {
  return Time(static_cast<long>(static_cast<float>(duration.count()) * rate));
}

}  // namespace

void GBubble::show(Container& layer, const std::string& text, const Ptr<Node>& target,
                   const BubbleArgs& args, std::function<void()> onComplete) {
  if (target && !target->isOnStage()) return;
  const auto bubble = make<GBubble>();
  bubble->setTouchable(false);
  float x = 0;
  if (args.icon) {
    const auto icon = bubble->add(make<Picture>(args.icon));
    x = icon->width() + ICON_GAP;
  }
  TextFormat format{.font = FontManager::FONT_NAME_BLACK30_GLOW,
                    .size = args.size,
                    .color = args.color.value_or(rgb(0x99ff00)),
                    .bold = args.bold};
  const auto message = bubble->add(make<Label>(format));
  message->setMarkup(true);
  message->setText(text);
  message->setWrap(static_cast<float>(StageManager::stageLayoutWidth) * 0.8f);
  const float height = bubble->height();
  message->setPosition({x, std::floor((height - message->height()) / 2)});
  bubble->setPivot({bubble->width() / 2, height / 2});

  const auto whole = StageManager::stageLayoutBounds();
  const Rect from = target ? target->bounds(&layer) : Rect{0, 0, whole.width, whole.height};
  const void* anchor = target ? static_cast<const void*>(target.get()) : &layer;
  const int before = rising()[anchor];
  const float offset = args.offset.value_or(std::floor(from.height * 0.3f));
  bubble->setPosition(
      {from.x + from.width / 2, from.y + offset + static_cast<float>(before) * GAP});
  layer.add(bubble);
  start(bubble->scope(),
        bubble->rise(args, std::make_shared<Rising>(anchor), std::move(onComplete)));
}

Sequence GBubble::rise(BubbleArgs args, Ptr<void> counted, std::function<void()> onComplete) {
  const float start = y();
  if (args.isCrit) {
    setAlpha(0);
    co_await tweened(*this, {.alpha = 1, .scaleX = 1.3f, .scaleY = 1.3f},
                     part(200ms, args.durationRate));
    co_await tweened(*this, {.y = start - 10, .scaleX = 1.1f, .scaleY = 1.1f},
                     part(100ms, args.durationRate));
  }
  co_await tweened(*this, {.y = start - args.range}, part(1500ms, args.durationRate));
  counted.reset();
  removeFromParent();
  if (onComplete) onComplete();
}
