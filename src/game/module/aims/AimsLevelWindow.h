// Rewards for the player's level.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Aim.h"

class AimsLevelWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { AimCGMessage::CG_AIM_LEVEL(); }
  void onClose() override;

 private:
  class AwardLevelItemRender;

  void fill(const List<AimInfoData>& aims);
  void update(int aimId, int getPrize);

  Ptr<GList<AwardLevelItemRender>> aims_;
};
