// The officials of the realm, and what the player's own post brings.
#pragma once

#include "game/component/common/Table.h"
#include "game/module/rank/RankWindow.h"
#include "game/net/protocol/Rank.h"

class OfficialDetailsPanel;

class OfficialWindow final : public RankWindow {
 protected:
  void initialize() override;

 private:
  Ptr<Table<OfficialRankInfoData>> board_;
  Ptr<OfficialDetailsPanel> panel_;
};
