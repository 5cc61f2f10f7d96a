// Who has killed most today, and what the player's own kills bring him.
#pragma once

#include "game/component/common/Table.h"
#include "game/module/rank/RankWindow.h"
#include "game/net/protocol/Rank.h"

class KillDetailsPanel;

class KillWindow final : public RankWindow {
 protected:
  void initialize() override;

 private:
  Ptr<Table<KillRankData>> board_;
  Ptr<KillDetailsPanel> panel_;
};
