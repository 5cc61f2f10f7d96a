// The king's word to his country, which whoever may writes anew.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Official.h"

class HeroScene;
class NativeText;
class ScrollText;

class CountryNoticeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { OfficialCGMessage::CG_REQUEST_COUNTRY_ANNOUNCEMENT(); }
  void onClose() override { edit(false); }

 private:
  void show(const OfficialGCMessage::GC_COUNTRY_ANNOUNCEMENT& notice);
  void showKing(const OfficialGCMessage::GC_COUNTRY_ANNOUNCEMENT& notice);
  void edit(bool edits);
  void publish();

  std::string contents_;
  bool canSend_ = false;
  Ptr<HeroScene> king_;
  Ptr<ScrollText> text_;
  Ptr<GLabel> signature_, left_;
  Ptr<NativeText> input_;
  Ptr<GButton> edit_, cancel_, publish_;
};
