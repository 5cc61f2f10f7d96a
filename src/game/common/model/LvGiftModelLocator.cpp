#include "game/common/model/LvGiftModelLocator.h"

#include "game/common/managers/TimerManager.h"
#include "game/constant/ClockType.h"

ClockID LvGiftModelLocator::clockOf(int bagID) { return {ClockType::CLOCK_LVGIFTTIME_BASE, bagID}; }

void LvGiftModelLocator::updateLevelClocks(const List<LimitBonusBagDataShort>& bags) {
  std::set<int> gone = std::exchange(bags_, {});
  for (const auto& bag : bags) {
    gone.erase(bag->bagID);
    bags_.insert(bag->bagID);
    TimerManager::addClock(clockOf(bag->bagID), std::max(bag->lastTime, 0));
  }
  for (const int bagID : gone) {
    TimerManager::addClock(clockOf(bagID), 0);
    TimerManager::removeClock(clockOf(bagID));
  }
}
