// Rewards for as many days as the player has come.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/aims/AimItem.h"

class HeroScene;
class ScrollText;

class AimsLoginWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { AimCGMessage::CG_AIM_SIGN(); }
  void onClose() override;

 private:
  void fill(int signTimes, const std::string& desc, const List<AimInfoData>& aims);
  void update(int aimId, int getPrize);

  Ptr<HeroScene> scene_;
  Ptr<ScrollText> desc_;
  Aims days_{"AimsLogin.loginLabel", &AimCGMessage::CG_AIM_SIGN_REWARD,
             ApplicationCMD::GC_AIM_SIGN_UPDATE};
  Ptr<GList<AimItem>> aims_;
};
