// What is left of a clock, as "04:59". It belongs to its view.
//
//   time_ = add(countdown("black-22", ClockType::CLOCK_SHOP_UPDATE), {24, 20});
#pragma once

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"

class Countdown final : public GLabel {
 public:
  using GLabel::GLabel;

  // In place of the former one; it may start later. `onComplete` runs at once when it is over.
  void setClock(const ClockID& id, std::function<void()> onComplete = nullptr);
  void setWords(const std::string& words);      // around the time, which stands at their "{0}"
  void setHours(NumberFormatter::Hours hours);  // "00:04:59"

 private:
  void showTime();

  Scope running_;
  Ptr<TimerClock> clock_;
  std::string words_ = "{0}";
  NumberFormatter::Hours hours_ = NumberFormatter::Hours::IfAny;
};

Ptr<Countdown> countdown(const std::string& styleName, const std::optional<ClockID>& clock = {},
                         const LabelLook& look = {});

// White, in a box that bears a clock.
Ptr<Countdown> boxedCountdown(Container& where, Point position,
                              const std::optional<ClockID>& clock = {});
