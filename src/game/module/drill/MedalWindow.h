// Who has won the most medals today, and what the player's own have earned.
#pragma once

#include "game/component/common/Table.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Achievement.h"

class MedalRewardPanel;

class MedalWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void fill(const AchievementGCMessage::GC_ACHIEVEMENT_PANEL& panel);

  Ptr<Table<AchievementRankData>> ranks_;
  Ptr<MedalRewardPanel> rewards_;
};
