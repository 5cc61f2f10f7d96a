// The camp for captured heroes, and the own heroes who are captives elsewhere.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/common/clock/TimerClock.h"
#include "game/common/model/UserHeroData.h"

class SlaveModelLocator : public Model {
 public:
  static SlaveModelLocator& instance();

  int campLevel = 0, campFormula = 0;  // the item that builds it

  void checkOpenSlaveWindow() const;                                   // or asks to build it first
  Ptr<TimerClock> getHeroEscapeClock(const UserHeroData& hero) const;  // of a captive who flees
  void setEscapeTime(const Long& heroUUID, int seconds);
};
