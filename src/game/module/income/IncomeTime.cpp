#include "game/module/income/IncomeTime.h"

#include "game/component/common/Countdown.h"

void IncomeTime::initialize() {
  boxedCountdown(*this, {})->setClock(clock_, [this] { setVisible(false); });
}

void IncomeTime::start(int seconds) {
  setVisible(seconds > 0);
  seconds > 0 ? void(TimerManager::addClock(clock_, seconds)) : TimerManager::stop(clock_);
}
