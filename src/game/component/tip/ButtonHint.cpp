/*
 * Shows a hint beside a wordless button on which the mouse rests. listen() ties one Hinter to the
 * stage; point() finds the button and starts the wait, show() puts up the tip, and place() keeps
 * it beside the button. pointed_ remembers the button without keeping it alive, and watch_ lends
 * its scope to the timers and the listener of one hint, so hide() ends them together by resetting
 * it.
 */
#include "game/component/tip/ButtonHint.h"

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/component/tip/TipRenderer.h"
#include "platform/control/Button.h"
#include "platform/core/Loop.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

constexpr Time REST = 400ms, GLANCE = 100ms, LONGEST = 6s;
constexpr float GAP = 4, SIDE = 110;

// Climbs from the node that was hit to the nearest button around it, so that a picture inside a
// button counts as the button. Null if there is none.
Ptr<Button> buttonAt(Point position) {
  const auto hit = Stage::hit(position);
  for (Node* node = hit.get(); node; node = node->parent()) {
    if (const auto button = dynamic_cast<Button*>(node)) {
      return std::static_pointer_cast<Button>(button->shared_from_this());
    }
  }
  return nullptr;
}

// One hint at a time, for the button under the mouse. After a touch it waits for the next button.
class Hinter final : public Owner {
 public:
  void point() {
    const auto button = buttonAt(Stage::touches().pointer());
    // Moves within one button do not start the wait again. As hide() leaves pointed_ alone, a hint
    // that went after its six seconds stays away too until the mouse has been elsewhere.
    if (button == pointed_.lock()) return;
    hide();
    pointed_ = button;
    const std::string text = button ? ButtonHint::of(*button) : "";
    if (text.empty()) return;
    watch_ = make<Owner>();
    Loop::clock().after(watch_->scope(), REST, [this, text] { show(text); });
  }

  void hide() {
    watch_.reset();
    tip_->hide();
  }

 private:
  void show(const std::string& text) {
    const auto button = pointed_.lock();
    // The mouse may have gone on since it was last told of.
    if (!button || button != buttonAt(Stage::touches().pointer())) return point();
    tip_->show(LayerManager::getLayer(Layer::Tip), text);
    place();
    // Bound to watch_ and not to the hinter, so that listeners do not pile up on a button that is
    // pointed at often.
    button->on(REMOVED_FROM_STAGE, watch_.get(), [this] { hide(); });
    Loop::clock().every(watch_->scope(), GLANCE, [this](int) { place(); });
    Loop::clock().after(watch_->scope(), LONGEST, [this] { hide(); });
  }

  // Buttons move and windows open above them while the mouse rests.
  void place() {
    const auto button = pointed_.lock();
    if (!button || button != buttonAt(Stage::touches().pointer())) return point();
    tip_->setPosition(beside(button->bounds(&LayerManager::getLayer(Layer::Tip))));
  }

  // Below it, or above where the screen ends. Along its sides buttons stand in columns.
  Point beside(const Rect& button) const {
    const Rect own = tip_->viewPort().value_or(tip_->content()),
               stage = StageManager::stageLayoutBounds();
    const float across = button.x + button.width / 2;
    Point at{across - own.width / 2, button.bottom() + GAP};
    // A button at x 60 and 80 wide has its middle at 100, less than SIDE from the edge, so the tip
    // starts to its right at 60 + 80 + 4 = 144.
    if (across < SIDE || across > stage.width - SIDE) {
      at = {across < SIDE ? button.right() + GAP : button.x - GAP - own.width,
            button.y + (button.height - own.height) / 2};
    } else if (at.y + own.height > stage.height) {
      // On a stage 640 high, a button at y 600 and 50 high would put a tip of 40 at 654, past the
      // end; it goes to 600 - 4 - 40 = 556.
      at.y = button.y - GAP - own.height;
    }
    // The visible part of the tip need not begin at its origin, so its own corner is taken off.
    return at - Point{own.x, own.y};
  }

  Ptr<SimpleTipRenderer> tip_ = make<SimpleTipRenderer>(Point{300, 40});
  std::weak_ptr<Button> pointed_;
  Ptr<Owner> watch_;  // while it waits or is seen
};

}  // namespace

std::string ButtonHint::pictureOf(const Button& button) {
  // In a skin made of several parts the last child, which is drawn on top, gives the name.
  const auto parts = std::dynamic_pointer_cast<Container>(button.skin());
  const auto picture = std::dynamic_pointer_cast<Picture>(
      parts && !parts->children().empty() ? parts->children().back() : button.skin());
  const std::string name = picture && picture->texture() ? picture->texture()->id : "";
  // "shop_up" becomes "shop"; a name without that ending stays whole.
  return name.substr(0, name.size() - (name.ends_with("_up") ? 3 : 0));
}

std::string ButtonHint::of(const Button& button) {
  const std::string picture = pictureOf(button);
  if (picture.empty() || !button.text().empty()) return {};
  return LocaleManager::getString("hint." + picture + ".@text", LocaleManager::Missing::IsExpected);
}

void ButtonHint::listen() {
  // Made once and never destroyed. The listeners below are added at each call, so listen() is to
  // be called once.
  static const auto& hinter = *new Ptr<Hinter>(make<Hinter>());
  Stage::root().on(POINTED_AT, hinter.get(), &Hinter::point);
  Stage::root().on(TOUCHED, hinter.get(), [](Touch& touch) {
    if (touch.phase() == Phase::Began) hinter->hide();
  });
}
