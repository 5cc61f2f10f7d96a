#include "game/module/income/IncomeTime.h"

#include "game/component/common/Countdown.h"

void IncomeTime::initialize() {
  add(image("zm_kuang_time"));
  add(countdown("black-22", {}, {.align = Align::Center, .maxWidth = 98}), {38, 3})
      ->setClock(clock_, [this] { setVisible(false); });
}

void IncomeTime::start(int seconds) {
  setVisible(seconds > 0);
  seconds > 0 ? void(TimerManager::addClock(clock_, seconds)) : TimerManager::stop(clock_);
}
