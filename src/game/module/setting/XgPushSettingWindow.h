// Of what the player wants to be told while he is away.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Xingpush.h"

class CheckBox;
class HeroScene;

// One notice as a check box. A pick changes the notice itself, which the window reads when it
// closes.
class XgSettingItemRender final : public GListItemRenderer<XinGePushConfigInfoData> {
 protected:
  void initialize() override;
  void show(XinGePushConfigInfoData* notice) override;

 private:
  Ptr<CheckBox> box_;
};

class XgPushSettingWindow final : public Dialog {
 public:
  XgPushSettingWindow();

 protected:
  void initialize() override;
  // Asked again at each opening; the rows are filled only when GC_PLAYER_PUSH_CONFIG arrives.
  void onOpen() override { XingpushCGMessage::CG_REQUEST_PUSH_CONFIG(); }
  void onClose() override;

 private:
  Ptr<HeroScene> scene_;
  Ptr<GList<XgSettingItemRender>> notices_;
};
