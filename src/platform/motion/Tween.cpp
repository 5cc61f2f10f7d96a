#include "platform/motion/Tween.h"

#include <cmath>
#include <numbers>

#include "platform/core/Loop.h"
#include "platform/core/Report.h"

namespace {

constexpr double OVERSHOOT = 1.70158;

double halves(double part, double (*in)(double), double (*out)(double)) {
  return part < 0.5 ? in(part * 2) / 2 : 0.5 + out(part * 2 - 1) / 2;
}

double back(double part, double overshoot) {
  return part * part * ((overshoot + 1) * part - overshoot);
}

double bounceOut(double part) {
  constexpr double STEP = 1 / 2.75;
  constexpr double BOUNCES[][3] = {
      {1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {3, 2.625, 0.984375}};
  for (const auto& [end, middle, height] : BOUNCES) {
    if (part >= end * STEP) continue;
    const double from = part - middle * STEP;
    return 7.5625 * from * from + height;
  }
  return 1;
}
double bounceIn(double part) { return 1 - bounceOut(1 - part); }

enum class Property { X, Y, Alpha, ScaleX, ScaleY, Rotation, Width, Height };

float read(const Node& node, Property property) {
  switch (property) {
    case Property::X:
      return node.x();
    case Property::Y:
      return node.y();
    case Property::Alpha:
      return node.alpha();
    case Property::ScaleX:
      return node.scaleX();
    case Property::ScaleY:
      return node.scaleY();
    case Property::Rotation:
      return node.rotation();
    case Property::Width:
      return node.width();
    case Property::Height:
      return node.height();
  }
  return 0;
}

void write(Node& node, Property property, float value) {
  switch (property) {
    case Property::X:
      return node.setX(value);
    case Property::Y:
      return node.setY(value);
    case Property::Alpha:
      return node.setAlpha(value);
    case Property::ScaleX:
      return node.setScaleX(value);
    case Property::ScaleY:
      return node.setScaleY(value);
    case Property::Rotation:
      return node.setRotation(value);
    case Property::Width:
      return node.setWidth(value);
    case Property::Height:
      return node.setHeight(value);
  }
}

struct Channel {
  Property property;
  float from, to;
};

struct Tween : Activity {
  Node* node = nullptr;
  std::vector<Channel> channels;
  std::function<void(double)> set;
  double from = 0, to = 0;
  Time start{}, duration{};
  TweenOptions options;
  bool begun = false;

  void step(Time now) {
    if (now < start) return;
    const bool ends = now >= start + duration;
    const double part =
        ends ? 1
             : static_cast<double>((now - start).count()) / static_cast<double>(duration.count());
    move(ends ? 1 : options.ease(part));
    if (over) return;
    if (options.update) options.update();
    if (!ends || over) return;
    over = true;
    if (options.done) options.done();
  }

  void move(double eased) {
    if (!std::exchange(begun, true)) {
      for (Channel& channel : channels) channel.from = read(*node, channel.property);
    }
    for (const Channel& channel : std::vector(channels)) {
      const auto value = static_cast<float>(channel.from + (channel.to - channel.from) * eased);
      write(*node, channel.property, value);
    }
    if (set) set(from + (to - from) * eased);
  }
};

struct Tweens {
  std::vector<std::weak_ptr<Tween>> running;
  Scope clock;
  Ptr<Activity> ticker;

  static Tweens& instance() {
    static Tweens& tweens = *new Tweens;
    return tweens;
  }

  void add(const Ptr<Tween>& tween) {
    running.push_back(tween);
    if (!ticker) ticker = Loop::stageClock().eachStep(clock, [this](Time) { step(); });
  }

  void step() {
    const auto all = running;
    for (const auto& known : all) {
      const auto tween = known.lock();
      if (tween && !tween->over) guarded([&] { tween->step(Loop::stageClock().now()); });
    }
    std::erase_if(running, [](const auto& known) {
      const auto tween = known.lock();
      return !tween || tween->over;
    });
    if (!running.empty()) return;
    if (ticker) ticker->over = true;
    ticker = nullptr;
  }

  template <typename Visit>
  void each(const Node& node, Visit visit) const {
    for (const auto& known : running) {
      const auto tween = known.lock();
      if (tween && !tween->over && tween->node == &node) visit(*tween);
    }
  }
};

std::vector<Channel> channelsOf(const Motion& to) {
  std::vector<Channel> channels;
  const auto add = [&](Property property, const std::optional<float>& value) {
    if (value) channels.push_back({property, 0, *value});
  };
  add(Property::X, to.x);
  add(Property::Y, to.y);
  add(Property::Alpha, to.alpha);
  add(Property::ScaleX, to.scaleX ? to.scaleX : to.scale);
  add(Property::ScaleY, to.scaleY ? to.scaleY : to.scale);
  add(Property::Rotation, to.rotation);
  add(Property::Width, to.width);
  add(Property::Height, to.height);
  return channels;
}

}  // namespace

double Ease::linear(double part) { return part; }
double Ease::out(double part) { return 1 - (1 - part) * (1 - part); }
double Ease::in(double part) { return part * part; }
double Ease::backIn(double part) { return back(part, OVERSHOOT); }
double Ease::backOut(double part) { return 1 - backIn(1 - part); }
double Ease::backInOut(double part) {
  constexpr double MORE = OVERSHOOT * 1.525;
  return halves(
      part, [](double p) { return back(p, MORE); }, [](double p) { return 1 - back(1 - p, MORE); });
}
double Ease::circularIn(double part) { return 1 - std::sqrt(1 - part * part); }
double Ease::bounceInOut(double part) { return halves(part, bounceIn, bounceOut); }

Ptr<Activity> tween(Node& node, const Motion& to, Time duration, TweenOptions options) {
  const auto made = std::make_shared<Tween>();
  made->node = &node;
  made->channels = channelsOf(to);
  made->start = Loop::stageClock().now() + options.delay;
  made->duration = duration;
  made->options = std::move(options);
  Tweens::instance().each(node, [&](Tween& other) {
    std::erase_if(other.channels, [&](const Channel& channel) {
      return std::ranges::count(made->channels, channel.property, &Channel::property) > 0;
    });
    if (other.channels.empty()) other.over = true;
  });
  node.scope().add(made);
  Tweens::instance().add(made);
  if (duration <= Time{} && made->options.delay <= Time{}) made->move(1);
  return made;
}

Ptr<Activity> tween(Scope& scope, double from, double to, Time duration,
                    std::function<void(double)> set, TweenOptions options) {
  const auto made = std::make_shared<Tween>();
  made->from = from;
  made->to = to;
  made->set = std::move(set);
  made->start = Loop::stageClock().now() + options.delay;
  made->duration = duration;
  made->options = std::move(options);
  scope.add(made);
  Tweens::instance().add(made);
  if (made->options.delay <= Time{}) made->move(duration > Time{} ? 0 : 1);
  return made;
}

void stopTweens(Node& node) {
  Tweens::instance().each(node, [](Tween& tween) { tween.over = true; });
}

bool isTweening(const Node& node) {
  bool found = false;
  Tweens::instance().each(node, [&](Tween&) { found = true; });
  return found;
}

void TweenWait::await_suspend(StepHandle handle) {
  auto& step = handle.promise();
  options_.done = [&step] { step.wake(); };
  step.waiting.add(tween(node_, to_, duration_, std::move(options_)));
}
