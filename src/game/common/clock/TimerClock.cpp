#include "game/common/clock/TimerClock.h"

#include "framework/util/NumberFormatter.h"

void TimerClock::registCallBack(Scope& listener, std::function<void()> onComplete,
                                std::function<void(double)> onProgress) {
  const auto completion = onComplete ? completed_.add(listener, onComplete) : nullptr;
  if (onProgress) {
    progressed_.add(listener, onProgress);
    onProgress(progress());
  }
  if (completion && !completion->over && progress() == 1) onComplete();
}

void TimerClock::start(double seconds, int repeatCount, double totalSeconds, double speedFactor) {
  if (running_) stop();
  const double cycle = totalSeconds > 0 ? totalSeconds : seconds;
  totalTime_ = cycle * 1000;
  setPassedTime((cycle - seconds) * 1000);
  speedFactor_ = speedFactor;
  repeatCount_ = repeatCount;
  currentCount_ = 1;
  interval_ = static_cast<int>(std::min<double>(updateDelay_, totalTime_));
  running_ = totalTime_ > 0;
  started_.call();
  if (totalTime_ <= 0) completed_.call();
}

void TimerClock::stop() {
  running_ = false;
  counter_ = 0;
  passedTime_ = 0;
  currentCount_ = 1;
}

void TimerClock::reset() {
  stop();
  totalTime_ = 0;
  progressed_.call(progress());
}

void TimerClock::dispose() {
  stop();
  const auto end = [](auto& callback) { callback.over = true; };
  started_.each(end);
  progressed_.each(end);
  completed_.each(end);
}

void TimerClock::update(double milliseconds, const std::function<void()>& onComplete) {
  if (!running_) return;
  const double passed = milliseconds * speedFactor_;
  setPassedTime(passedTime_ + passed);
  counter_ = static_cast<std::int64_t>(static_cast<double>(counter_) + passed);
  if (counter_ <= interval_) return;
  counter_ -= interval_;
  interval_ = static_cast<int>(std::min<double>(interval_, leftTime()));
  progressed_.call(progress());
  if (!running_ || passedTime_ < totalTime_) return;
  if (++currentCount_ <= repeatCount_) {
    passedTime_ -= totalTime_;
    return;
  }
  running_ = false;
  completed_.call();
  if (onComplete) onComplete();
}

std::string TimerClock::leftTimeFormat() const {
  return NumberFormatter::formatTime(static_cast<std::int64_t>(leftTime()));
}
