// Rewards for as many days as the player has come.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Aim.h"

class HeroScene;
class ScrollText;

class AimsLoginWindow final : public TabWindow {
 public:
  static inline int loginTimes = 0;  // while it is open

 protected:
  void initialize() override;
  void onOpen() override { AimCGMessage::CG_AIM_SIGN(); }
  void onClose() override;

 private:
  class AwardLoginItemRender;

  void fill(int signTimes, const std::string& desc, const List<AimInfoData>& aims);
  void update(int aimId, int getPrize);

  Ptr<HeroScene> scene_;
  Ptr<ScrollText> desc_;
  Ptr<GList<AwardLoginItemRender>> aims_;
};
