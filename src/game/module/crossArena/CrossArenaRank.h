// Who leads the arena between servers, those around the player, and what his own rank brings.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Table.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Crossarenaclient.h"

class SimpleLabel;

class CrossArenaRank final : public TabWindow {
 public:
  static inline int rank = 1;  // the player's, as he was last told

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override { isTimeUp_ = false; }
  void onClose() override;

 private:
  void showRows(const List<ContestantInfoData>& contestants, int around);
  void showClaim(int rewardStat);
  void completeTimer();

  int panel_ = 0;
  bool isTimeUp_ = false;
  AwaitedPrize prize_;
  Ptr<Table<ContestantInfoData>> all_, around_;
  Ptr<SimpleLabel> ownRank_, reward_;
  Ptr<GButton> claim_;
};
