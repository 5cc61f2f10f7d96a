// Time that only the loop moves. Nobody else looks at a watch, so a test can step through hours.
#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>

#include "platform/core/Scope.h"

using Time = std::chrono::microseconds;
using namespace std::chrono_literals;

class Clock {
 public:
  Time now() const { return now_; }

  // No delay means the next step, so that a chain of them can't hold up a frame.
  Ptr<Activity> after(Scope& scope, Time delay, std::function<void()> call);

  // Calls with the number of periods that have passed, so that a pause loses none.
  Ptr<Activity> every(Scope& scope, Time period, std::function<void(int periods)> call);

  // Once in each step, with the time that it took.
  Ptr<Activity> eachStep(Scope& scope, std::function<void(Time passed)> call);

  // Each timer runs at its own time, in order, however long the step is.
  void step(Time passed);

  bool hasTimers() const { return !timers_.empty(); }
  Time nextTimer() const { return timers_.begin()->first; }

 private:
  Time now_{};
  Time stepEnd_{};
  std::multimap<Time, std::weak_ptr<Callback<>>> timers_;
  Callbacks<Time> steps_;
};
