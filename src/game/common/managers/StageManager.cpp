/*
 * Fits the game into its window. prepare stores the design size and the limits and has to come
 * before startup, which sets up the layers, runs resize at once and has it run again when the
 * stage changes. resize turns the window's size into a used area in pixels, a scale, and a layout
 * size in the game's own units, then places both display roots accordingly. Modal blockers follow
 * by listening for RESIZED.
 */
#include "game/common/managers/StageManager.h"

#include "framework/bus/NResponder.h"
#include "framework/managers/SystemManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ResizeManager.h"
#include "platform/device/Device.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

struct Limits {
  int width = 960, height = 640;
  int minWidth = 0, minHeight = 0;
  int maxWidth = StageManager::UNLIMITED, maxHeight = StageManager::UNLIMITED;
};

Limits limits;
Point corner;  // of the used part of the window
Scope resizing;

class StageModalBlocker final : public Container {
 public:
  StageModalBlocker(std::function<void()> onTouch, Color color, float alpha)
      : onTouch_(std::move(onTouch)),
        color_(rgb(color.red << 16 | color.green << 8 | color.blue, alpha)) {}

 protected:
  void initialize() override {
    veil_ = add(make<ColorBox>(0.f, 0.f, color_));
    cover();
    // The veil has a fixed size, so without this a larger window would leave part of the stage
    // uncovered.
    NResponder::add(ResizeManager::RESIZED, this, &StageModalBlocker::cover);
    on(TOUCHED, this, [this](Touch& touch) {
      // Acts when the finger lifts, so one tap calls once. An empty onTouch is allowed.
      if (touch.phase() == Phase::Ended && onTouch_) onTouch_();
    });
  }

 private:
  void cover() {
    veil_->setSize(static_cast<float>(StageManager::stageLayoutWidth),
                   static_cast<float>(StageManager::stageLayoutHeight));
  }

  std::function<void()> onTouch_;
  Color color_;
  Ptr<ColorBox> veil_;
};

}  // namespace

void StageManager::prepare(int width, int height, int minWidth, int minHeight, int maxWidth,
                           int maxHeight) {
  // Filled by position, so the order must match the fields of Limits. Width and height are
  // divisors later and must not be zero.
  limits = {width, height, minWidth, minHeight, maxWidth, maxHeight};
}

void StageManager::startup(std::function<void()> onReady) {
  LayerManager::initialize(Stage::game());
  // A second startup would otherwise leave two listeners, and each change would be worked out
  // twice.
  resizing.end();
  Stage::resized().add(resizing, &StageManager::resize);
  resize();
  if (onReady) Device::whenActive(resizing, std::move(onReady));
}

Rect StageManager::stageLayoutBounds() {
  return {0, 0, static_cast<float>(stageLayoutWidth), static_cast<float>(stageLayoutHeight)};
}

void StageManager::cover(Node& node, float width, float height) {
  const Rect stage = stageLayoutBounds();
  // The larger ratio fills both directions and lets the rest hang over evenly. A 960 by 640
  // picture on a 1200 by 640 stage gets scale 1.25, becomes 1200 by 800 and sits at (0, -80).
  const float scale = std::max(stage.width / width, stage.height / height);
  node.setScale(scale);
  node.setPosition({(stage.width - width * scale) / 2, (stage.height - height * scale) / 2});
}

Rect StageManager::screen() {
  // In pixels of the window, unlike stageLayoutBounds, which is in layout units and starts at
  // zero.
  return {corner.x, corner.y, static_cast<float>(fullScreenWidth),
          static_cast<float>(fullScreenHeight)};
}

void StageManager::resize() {
  const int deviceWidth = static_cast<int>(Stage::width());
  const int deviceHeight = static_cast<int>(Stage::height());
  // The upper limit is applied last, so it wins if the two contradict each other.
  fullScreenWidth = std::min(std::max(deviceWidth, limits.minWidth), limits.maxWidth);
  fullScreenHeight = std::min(std::max(deviceHeight, limits.minHeight), limits.maxHeight);
  // A phone turns, a window doesn't: what it is too high for a landscape stays empty.
  const bool isTooHigh = SystemManager::isPC() && fullScreenHeight > fullScreenWidth;
  // Multiplies first, because 640 / 960 alone would be 0 in whole numbers. A window 800 wide and
  // 1000 high uses 533 of its height.
  if (isTooHigh) fullScreenHeight = fullScreenWidth * limits.height / limits.width;
  const double across = 1. * fullScreenWidth / limits.width;
  const double down = 1. * fullScreenHeight / limits.height;
  double scale = std::min(across, down);
  // Up to 1280 pixels wide nothing is enlarged; the layout gets more room instead.
  if (fullScreenWidth <= 1280) scale = std::min(scale, 1.);
  // With both upper limits set, the used area keeps the design's proportions. At 1920 by 1080 and
  // a design of 960 by 640, the ratios are 2 and 1.6875, so the width shrinks to 1620.
  if (limits.maxWidth < UNLIMITED && limits.maxHeight < UNLIMITED) {
    if (across > down) {
      fullScreenWidth = static_cast<int>(limits.width * down);
    } else {
      fullScreenHeight = static_cast<int>(limits.height * across);
    }
  }
  scaleFactor = static_cast<float>(scale);
  // Without such limits the same window keeps its full width and gets a layout of 1137 by 640.
  stageLayoutWidth = static_cast<int>(fullScreenWidth / scale);
  stageLayoutHeight = static_cast<int>(fullScreenHeight / scale);

  // A window below the least size shows the middle; the shift rounds a negative rest down.
  corner = {static_cast<float>((deviceWidth - fullScreenWidth) >> 1),
            static_cast<float>((deviceHeight - fullScreenHeight) >> 1)};
  for (Container* root : {&Stage::game(), &Stage::overlay()}) {
    root->setScale(scaleFactor);
    root->setPosition(corner);
    // The bounds are in layout units, so the layout size has to be set by now. The clip keeps
    // drawings out of the empty part, and nullopt removes an earlier clip.
    root->setClip(isTooHigh ? std::optional(stageLayoutBounds()) : std::nullopt);
  }
  // Comes last, so that whoever lays out anew in answer reads the finished sizes.
  ResizeManager::refresh();
}

Ptr<Node> StageManager::createStageModalBlocker(std::function<void()> onTouch, Color color,
                                                float alpha) {
  return make<StageModalBlocker>(std::move(onTouch), color, alpha);
}
