// The line-ups from which the player begins the battle himself.
#pragma once

#include "game/module/battle/lineup/BattleBeginBase.h"

class BattleBeginNormal : public BattleBeginBase {
 protected:
  void initComponents() override;
  void setData() override;
  virtual void fight();
  virtual void cancel();

  Ptr<GButton> fight_;
};

class BattleBeginTower final : public BattleBeginNormal {
  void setData() override;
  void cancel() override;
};

class BattleBeginArena final : public BattleBeginNormal {
  void initComponents() override;
  void setData() override;
  void fight() override;
  void cancel() override;
};
