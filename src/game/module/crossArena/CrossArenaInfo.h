// One side of the coming battle.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Crossarenaclient.h"

class CrossArenaInfo final : public Container {
 public:
  // Public because the window that holds two cards needs it to place the right one against its
  // edge.
  static constexpr float WIDTH = 270;

  void setData(const ContestantInfoData& value);
  void freeData();

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> server_, player_;
  Ptr<SimpleLabel> score_, rank_;
};
