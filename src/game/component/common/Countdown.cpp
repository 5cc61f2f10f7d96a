#include "game/component/common/Countdown.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "platform/core/Loop.h"

void Countdown::setClock(const ClockID& id, std::function<void()> onComplete) {
  running_.end();
  clock_ = TimerManager::getClock(id, TimerManager::Missing::IsMade);
  clock_->started().add(running_, [this] { showTime(); });
  clock_->registCallBack(running_, std::move(onComplete), [this](double) { showTime(); });
}

void Countdown::start(int seconds, std::function<void()> onComplete) {
  clock_.reset();
  countSeconds(running_, seconds, [this, onComplete = std::move(onComplete)](int left) {
    left_ = left;
    showTime();
    if (left == 0 && onComplete) onComplete();
  });
}

void Countdown::setWords(const std::string& words) {
  words_ = words;
  if (clock_ || left_ > 0) showTime();
}

void Countdown::setHours(NumberFormatter::Hours hours) {
  hours_ = hours;
  if (clock_ || left_ > 0) showTime();
}

void Countdown::showTime() {
  const auto left = clock_ ? static_cast<std::int64_t>(clock_->leftTime()) : left_ * 1000LL;
  setText(StringUtil::substitute(
      words_, NumberFormatter::formatTime(left, NumberFormatter::Seconds::Shown, hours_)));
}

Ptr<Countdown> countdown(const std::string& styleName, const std::optional<ClockID>& clock,
                         const LabelLook& look) {
  const auto made = make<Countdown>(StyleManager::textFormat(styleName, look));
  made->setMaxWidth(look.maxWidth);
  if (clock) made->setClock(*clock);
  return made;
}

Ptr<Countdown> boxedCountdown(Container& where, Point position, const std::optional<ClockID>& clock,
                              float width) {
  where.add(image("zm_kuang_time", {width, 34}), position);
  const auto time =
      where.add(countdown("black-20", clock, {.color = ColorUtil::WHITE, .maxWidth = width - 44}),
                position + Point{38, 4});
  time->setShrinks(true);  // with hours
  return time;
}

void countSeconds(Scope& waiting, int seconds, std::function<void(int left)> show) {
  waiting.end();
  if (seconds > 0) {
    Loop::clock().every(waiting, 1s, [&waiting, show, left = seconds](int periods) mutable {
      left = std::max(0, left - periods);
      const auto tell = show;
      const int now = left;
      if (now == 0) waiting.end();
      tell(now);
    });
  }
  show(std::max(0, seconds));
}
