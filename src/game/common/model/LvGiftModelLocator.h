// How long each gift bag is still on sale.
#pragma once

#include <set>

#include "framework/util/SingletonFactory.h"
#include "game/common/clock/TimerClock.h"
#include "game/net/protocol/Lvllimitsale.h"

class LvGiftModelLocator {
 public:
  static LvGiftModelLocator& instance() { return singleton<LvGiftModelLocator>(); }
  static ClockID clockOf(int bagID);

  // A bag that is no longer listed is over: whoever follows its clock is told.
  void updateLevelClocks(const List<LimitBonusBagDataShort>& bags);

 private:
  std::set<int> bags_;
};
