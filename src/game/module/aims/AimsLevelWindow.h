// Rewards for the player's level.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/aims/AimItem.h"

class AimsLevelWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { AimCGMessage::CG_AIM_LEVEL(); }
  void onClose() override;

 private:
  class AwardLevelItemRender;

  void fill(const List<AimInfoData>& aims);
  void update(int aimId, int getPrize);

  Aims level_{"AimsLevel.introLabel", &AimCGMessage::CG_AIM_LEVEL_REWARD,
              ApplicationCMD::GC_AIM_LEVEL_UPDATE};
  Ptr<GList<AwardLevelItemRender>> aims_;
};
