// A reward for recharging on one day, or on all days of a run.
#pragma once

#include "game/net/protocol/Shared.h"

namespace KeepRechargeState {
inline constexpr int OPEN = 0, REACHED = 1, CLAIMED = 2, MISSED = 3;
}

struct CRBonusMessageModelData : Model {
  Ptr<BonusInfoData> bonus;
  int state = KeepRechargeState::OPEN;
  std::string extraInfo;  // of the reward
};

struct KeepRechangeItemData : CRBonusMessageModelData {
  int day = 0;       // from 1 on; the last one, for the whole run, has how many came before as -7
  int dayIndex = 0;  // the run's current day
  bool isToday = false;

  bool isForAll() const { return day < 0; }
  int realDay() const { return day < 0 ? 1 - day : day; }
  std::string name() const;
  void setData(const KeepRechangeItemData& changed);  // its day stays
};
