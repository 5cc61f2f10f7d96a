// Who has won most: against other players, or against their cities.
#pragma once

#include "game/component/common/Table.h"
#include "game/module/rank/RankWindow.h"
#include "game/net/protocol/Rank.h"

class CommonRankPanel;

class CommonRankWindow : public RankWindow {
 protected:
  struct Heads {
    const char *rank, *level, *name, *wins;
  };
  CommonRankWindow(int rankType, std::string texts, Heads heads)
      : type_(rankType), texts_(std::move(texts)), heads_(heads) {}

  void initialize() override;

 private:
  int type_;
  std::string texts_;  // their group
  Heads heads_;
  Ptr<Table<CommonRankData>> board_;
  Ptr<CommonRankPanel> panel_;
};

class AttackCityWindow final : public CommonRankWindow {
 public:
  AttackCityWindow()
      : CommonRankWindow(
            0, "attackCity.",
            {"attackCity.rank", "attackCity.level", "attackCity.name", "attackCity.winningNum"}) {}
};

class PlayerKillingWindow final : public CommonRankWindow {
 public:
  PlayerKillingWindow()
      : CommonRankWindow(1, "playerKilling.",
                         {"playerKilling.rank", "playerKilling.level", "playerKilling.name",
                          "playerKilling.winningNum"}) {}
};
