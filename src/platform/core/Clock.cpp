#include "platform/core/Clock.h"

#include "platform/core/Report.h"

Ptr<Activity> Clock::after(Scope& scope, Time delay, std::function<void()> call) {
  const auto timer = std::make_shared<Callback<>>(std::move(call));
  scope.add(timer);
  timers_.emplace(delay > Time{} ? now_ + delay : stepEnd_ + Time{1}, timer);
  return timer;
}

Ptr<Activity> Clock::every(Scope& scope, Time period, std::function<void(int)> call) {
  return eachStep(scope, [this, period = std::max(period, Time{1}), start = now_, told = 0L,
                          call = std::move(call)](Time) mutable {
    const long passed = (now_ - start) / period;
    if (passed == told) return;
    const int periods = static_cast<int>(passed - std::exchange(told, passed));
    call(periods);
  });
}

Ptr<Activity> Clock::eachStep(Scope& scope, std::function<void(Time)> call) {
  return steps_.add(scope, std::move(call));
}

void Clock::step(Time passed) {
  stepEnd_ += passed;
  while (!timers_.empty() && timers_.begin()->first <= stepEnd_) {
    const auto next = timers_.extract(timers_.begin());
    now_ = next.key();
    const auto timer = next.mapped().lock();
    if (!timer || timer->over) continue;
    timer->over = true;
    guarded(timer->call);
  }
  now_ = stepEnd_;
  steps_.each([passed](auto& callback) { guarded([&] { callback.call(passed); }); });
}
