// The countries of all servers by what they have won.
#pragma once

#include "game/component/common/Table.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Crossquest.h"

class CrossCountryScoreWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override { scores_->reset(); }

 private:
  Ptr<Table<CrossQuestScoreRankMessageModelData>> scores_;
  Ptr<GLabel> rules_;
};
