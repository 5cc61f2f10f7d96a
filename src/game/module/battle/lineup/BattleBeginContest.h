// The line-ups of contests between servers: their time decides when the battle begins.
#pragma once

#include "game/common/clock/TimerClock.h"
#include "game/module/battle/lineup/BattleBeginBase.h"

class Countdown;

class BattleBeginContest : public BattleBeginBase {
 protected:
  void initComponents() override;
  void onOpen() override;
  void onClose() override;
  void begin(const ClockID& clock, int seconds);
  void save();

  virtual void inform() = 0;
  virtual bool send(const List<Long>& heros) = 0;
  virtual void timeIsUp() = 0;
  void setOwn(bool isOwn);  // or he only watches others fight

 private:
  bool isClosing() const;  // too late to change anything

  Ptr<TimerClock> clock_;
  Scope watching_;
  Ptr<Container> wait_;
  Ptr<GLabel> caption_;
  Ptr<Countdown> time_;
  Ptr<GButton> save_;
};

class BattleBeginCrossArena final : public BattleBeginContest {
  void initComponents() override;
  void setData() override;
  void inform() override;
  bool send(const List<Long>& heros) override;
  void timeIsUp() override;
  void leave();
};

class BattleBeginSupreme final : public BattleBeginContest {
  void initComponents() override;
  void setData() override;
  void inform() override;
  bool send(const List<Long>& heros) override;
  void timeIsUp() override;

  Ptr<Node> red_, blue_;
};
