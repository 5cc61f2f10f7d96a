// The two tabs of the aims: one counts logins, the other the role's level.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Aim.h"

class ScrollArea;
class AwardLoginItemRender;
class AwardLevelItemRender;

class AimsLoginWindow final : public TabWindow {
 public:
  static inline int loginTimes = 0;  // while it is open

 protected:
  void initialize() override;
  void onOpen() override { AimCGMessage::CG_AIM_SIGN(); }
  void onClose() override;

 private:
  void fill(int signTimes, const std::string& desc, const List<AimInfoData>& aims);

  Ptr<GList<AwardLoginItemRender>> aims_;
  Ptr<GLabel> desc_;
  Ptr<ScrollArea> area_;
};

class AimsLevelWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { AimCGMessage::CG_AIM_LEVEL(); }
  void onClose() override;

 private:
  Ptr<GList<AwardLevelItemRender>> aims_;
};
