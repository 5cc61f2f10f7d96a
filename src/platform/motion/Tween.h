// Moves numbers over time.
//
//   tween(*window, {.x = 40, .alpha = 1}, 300ms);
//   tween(*window, {.scale = 1.2f}, 50ms, {.ease = Ease::backOut, .done = [this] { settle(); }});
//   co_await tweened(*window, {.alpha = 0}, 150ms);
#pragma once

#include <optional>

#include "platform/core/Sequence.h"
#include "platform/display/Node.h"

namespace Ease {
double linear(double part);
double out(double part);  // quadratic: what is used where nothing else is asked for
double in(double part);
double backIn(double part);
double backOut(double part);
double backInOut(double part);
double circularIn(double part);
double bounceInOut(double part);
}  // namespace Ease

// Where to; what is left out stays as it is.
struct Motion {
  std::optional<float> x = {}, y = {}, alpha = {}, scale = {}, scaleX = {}, scaleY = {},
                       rotation = {}, width = {}, height = {};
};

struct TweenOptions {
  Time delay{};
  double (*ease)(double) = Ease::out;
  std::function<void()> update = {}, done = {};
};

// It ends with the node. It takes over the properties that it shares with running ones of the same
// node; one that has none left ends without a word. `done` runs once, with the end values set, and
// never inside this call.
Ptr<Activity> tween(Node& node, const Motion& to, Time duration, TweenOptions options = {});

// Any number through a function, which is called at once and in each frame.
Ptr<Activity> tween(Scope& scope, double from, double to, Time duration,
                    std::function<void(double)> set, TweenOptions options = {});

// Leaves the values as they are; `done` is not called any more.
void stopTweens(Node& node);
bool isTweening(const Node& node);

class [[nodiscard]] TweenWait {
 public:
  TweenWait(Node& node, const Motion& to, Time duration, TweenOptions options)
      : node_(node), to_(to), duration_(duration), options_(std::move(options)) {}
  bool await_ready() const noexcept { return false; }
  void await_suspend(StepHandle handle);
  void await_resume() const noexcept {}

 private:
  Node& node_;
  Motion to_;
  Time duration_;
  TweenOptions options_;
};

// The same for sequences: waits for the end.
inline TweenWait tweened(Node& node, const Motion& to, Time duration, TweenOptions options = {}) {
  return {node, to, duration, std::move(options)};
}
