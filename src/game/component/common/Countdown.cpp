#include "game/component/common/Countdown.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"

void Countdown::setClock(const ClockID& id, std::function<void()> onComplete) {
  running_.end();
  clock_ = TimerManager::getClock(id, TimerManager::Missing::IsMade);
  clock_->started().add(running_, [this] { showTime(); });
  clock_->registCallBack(running_, std::move(onComplete), [this](double) { showTime(); });
}

void Countdown::setWords(const std::string& words) {
  words_ = words;
  if (clock_) showTime();
}

void Countdown::setHours(NumberFormatter::Hours hours) {
  hours_ = hours;
  if (clock_) showTime();
}

void Countdown::showTime() {
  const auto left = NumberFormatter::formatTime(static_cast<std::int64_t>(clock_->leftTime()),
                                                NumberFormatter::Seconds::Shown, hours_);
  setText(StringUtil::substitute(words_, left));
}

Ptr<Countdown> countdown(const std::string& styleName, const std::optional<ClockID>& clock,
                         const LabelLook& look) {
  const auto made = make<Countdown>(StyleManager::textFormat(styleName, look));
  made->setMaxWidth(look.maxWidth);
  if (clock) made->setClock(*clock);
  return made;
}

Ptr<Countdown> boxedCountdown(Container& where, Point position,
                              const std::optional<ClockID>& clock) {
  where.add(image("zm_kuang_time", {140, 34}), position);
  return where.add(countdown("black-20", clock, {.color = ColorUtil::WHITE}),
                   position + Point{38, 4});
}
