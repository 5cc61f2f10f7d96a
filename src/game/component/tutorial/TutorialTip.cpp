#include "game/component/tutorial/TutorialTip.h"

#include <numbers>

#include "framework/logger/Log.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "platform/control/Button.h"
#include "platform/display/Movie.h"

namespace {

constexpr float ARROW = 50;  // its length
constexpr float ROW = 200;   // one as wide may be covered between its words

Container& top() { return LayerManager::getLayer(Layer::Top); }

// The higher, the nearer to the player: its layer, and its place there.
std::pair<int, std::size_t> heightOf(const Node& node) {
  for (const Node* part = &node; part->parent(); part = part->parent()) {
    for (const Layer layer : {Layer::Screen, Layer::Ui, Layer::Window}) {
      const Container& parts = LayerManager::getLayer(layer);
      if (part->parent() != &parts) continue;
      const auto place = std::ranges::find(parts.children(), part, &Ptr<Node>::get);
      return {static_cast<int>(layer), place - parts.children().begin()};
    }
  }
  return {};
}

bool isCovered(const Node& words) {
  const Rect area = words.bounds(top().parent());
  const Point middle{area.x + area.width / 2, area.y + area.height / 2};
  for (const Layer layer : {Layer::Window, Layer::Ui, Layer::Screen}) {
    if (const auto hit = LayerManager::getLayer(layer).hit(middle))
      return heightOf(*hit) > heightOf(words);
  }
  return false;
}

// What is read or pressed near the target.
void collectOthers(const Node& node, const Rect& target, const Box& near, std::vector<Box>& all) {
  if (!node.visible() || node.alpha() <= 0) return;
  const auto* label = dynamic_cast<const Label*>(&node);
  const Rect bounds = node.bounds(&top());
  const Point middle{target.x + target.width / 2, target.y + target.height / 2};
  const bool isButton =
      dynamic_cast<const Button*>(&node) && bounds.width < ROW && !bounds.contains(middle);
  if (label || isButton) {
    const Box area(bounds);
    const bool isSeen = !label || !label->text().empty();
    if (isSeen && area.overlaps(near) && !isCovered(node)) all.push_back(area);
  } else if (const auto* container = dynamic_cast<const Container*>(&node)) {
    for (const auto& child : container->children()) collectOthers(*child, target, near, all);
  }
}

float common(const Box& one, const Box& other) {
  return one.overlaps(other) ? one.cutTo(other).area() : 0;
}

}  // namespace

void TutorialTip::initialize() {
  arrow_ = add(make<Movie>(StyleManager::textures("Arrow"), 24.f));
  if (const auto first = arrow_->texture()) arrow_->setPivot({first->width() / 2, first->height()});
  box_ = add(make<Container>());
  back_ = box_->add(image("trialTip_bg", {183, 72}, {18, 18, 147, 36}));
  text_ = box_->add(
      label("black-22", "", {.color = rgb(0x3a2206), .align = Align::Center, .maxWidth = 150}),
      {17, 17});
  text_->setBalanced(true);
}

void TutorialTip::show(const Pointing& how, const Rect& target) {
  box_->setVisible(how.tip.has_value());
  text_->setText(how.tip.value_or(""));
  back_->setHeight(text_->height() + 34);
  box_->setPivot({back_->width() / 2, back_->height() / 2});
  side_ = how.direction;
  target_ = target;
  makeWay();
}

void TutorialTip::makeWay() {
  constexpr Pointer SIDES[] = {Pointer::Above, Pointer::Below, Pointer::Right, Pointer::Left};
  Box near(target_);
  for (const Pointer side : SIDES) {
    for (const Rect& part : standAt(side).covered) {
      if (part.width > 0) near = near.joinedWith(Box(part));
    }
  }
  std::vector<Box> others{Box(target_)};
  for (const Layer layer : {Layer::Screen, Layer::Ui, Layer::Window})
    collectOthers(LayerManager::getLayer(layer), target_, near, others);
  const Box stage(StageManager::stageLayoutBounds());
  constexpr float CUT_OFF = 4;  // worse than to cover something
  const auto harm = [&](const Stand& stand) {
    float sum = 0;
    for (const Rect& part : stand.covered) {
      sum += CUT_OFF * (Box(part).area() - common(Box(part), stage));
      for (const Box& each : others) sum += common(Box(part), each);
    }
    return sum;
  };
  constexpr float SLIGHT = 60;  // an edge that touches
  Stand best = standAt(side_);
  float least = harm(best) - SLIGHT;
  for (const Pointer side : SIDES) {
    const Stand stand = standAt(side);
    if (const float here = harm(stand); here < least) best = stand, least = here, side_ = side;
  }
  arrow_->setPosition(best.arrow);
  arrow_->setRotation(best.away.x * std::numbers::pi_v<float> / 2);
  arrow_->setScaleY(best.away.y > 0 ? -1.f : 1.f);
  box_->setPosition(best.box);
}

// The arrow's art points down at its tip.
TutorialTip::Stand TutorialTip::standAt(Pointer side) const {
  constexpr Point AWAY[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
  const auto index = static_cast<std::size_t>(side) - 1;
  if (index >= std::size(AWAY)) {
    Log::fatal(nullptr, "方向数据配置错误:" + textOf(static_cast<int>(side)));
    return standAt(Pointer::Right);
  }
  Stand stand{.away = AWAY[index]};
  const Point half{back_->width() / 2, back_->height() / 2};
  stand.arrow = {std::trunc(target_.x + target_.width * (1 + stand.away.x) / 2),
                 std::trunc(target_.y + target_.height * (1 + stand.away.y) / 2)};
  stand.box = {stand.arrow.x + stand.away.x * (ARROW + half.x),
               stand.arrow.y + stand.away.y * (ARROW + half.y)};
  // Pushed back onto the stage across the arrow only: along it, it would cover the target.
  const auto within = [](float at, float room, int stage) {
    return std::clamp(at, room, std::max(room, static_cast<float>(stage) - room));
  };
  if (stand.away.x == 0) stand.box.x = within(stand.box.x, half.x, StageManager::stageLayoutWidth);
  if (stand.away.y == 0) stand.box.y = within(stand.box.y, half.y, StageManager::stageLayoutHeight);
  const Point middle = stand.arrow + stand.away * (ARROW / 2);
  stand.covered[0] = {middle.x - ARROW / 2, middle.y - ARROW / 2, ARROW, ARROW};
  if (box_->visible())
    stand.covered[1] = {stand.box.x - half.x, stand.box.y - half.y, 2 * half.x, 2 * half.y};
  return stand;
}
