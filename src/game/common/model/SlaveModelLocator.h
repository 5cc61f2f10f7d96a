// The camp for captured heroes, and the own heroes who are captives elsewhere.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/common/clock/TimerClock.h"
#include "game/common/model/UserHeroData.h"
#include "game/net/protocol/Slave.h"
#include "platform/display/Color.h"

class SlaveModelLocator : public Model {
 public:
  static SlaveModelLocator& instance();

  int campLevel = 0, campFormula = 0;  // the item that builds it
  std::string campFormulaName, catchDesc;
  int workLevel = 0, workCost = 0;
  Color campColor, workColor;
  List<std::string> campLevelDesc, workLevelDesc;

  // The captives. Their clocks run before anybody hears of them.
  List<SlaveData> slaveList;
  static ClockID escapeClockOf(const SlaveData& slave);

  void checkOpenSlaveWindow();  // or asks to build it first

  // Runs while a captive flees and stands at 0 while he is held; none for who is free there.
  Ptr<TimerClock> getHeroEscapeClock(const UserHeroData& hero, WorldType world);
  void setEscapeTime(const Long& heroUUID, int seconds);

 private:
  void buildCamp();
  void listen(Scope& life);
  void updateSlave(const Ptr<SlaveData>& slave);
  void removeSlave(int id);
  void clear();

  std::optional<Scope> building_;  // until the server has answered
};
