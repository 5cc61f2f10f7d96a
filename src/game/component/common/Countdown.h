// What is left of a clock, as "04:59". It belongs to its view.
//
//   time_ = add(countdown("black-22", ClockType::CLOCK_SHOP_UPDATE), {24, 20});
//   time_ = boxedCountdown(*this, {24, 20});
//   time_->start(seconds, [this] { hide(); });
#pragma once

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"

class Countdown final : public GLabel {
 public:
  using GLabel::GLabel;

  // In place of the former one; it may start later. `onComplete` runs at once when it is over.
  void setClock(const ClockID& id, std::function<void()> onComplete = nullptr);
  // For a wait that nobody else sees, in place of a clock.
  void start(int seconds, std::function<void()> onComplete = nullptr);
  int left() const { return left_; }            // seconds of that wait
  void setWords(const std::string& words);      // around the time, which stands at their "{0}"
  void setHours(NumberFormatter::Hours hours);  // "00:04:59"

 private:
  void showTime();

  Scope running_;
  Ptr<TimerClock> clock_;
  int left_ = 0;  // seconds, without a clock
  std::string words_ = "{0}";
  NumberFormatter::Hours hours_ = NumberFormatter::Hours::IfAny;
};

Ptr<Countdown> countdown(const std::string& styleName, const std::optional<ClockID>& clock = {},
                         const LabelLook& look = {});

// White, in a box that bears a clock.
Ptr<Countdown> boxedCountdown(Container& where, Point position,
                              const std::optional<ClockID>& clock = {}, float width = 140);

// For what isn't a time alone. Calls at once, then each second, and last with 0. What was counted
// in that scope before ends.
//
//   countSeconds(waiting_, seconds, [this](int left) { time_->setText(timeText(left)); });
void countSeconds(Scope& waiting, int seconds, std::function<void(int left)> show);
