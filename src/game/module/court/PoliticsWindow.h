// An affair of state, and the two proposals of which the player adopts one.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Politics.h"
#include "platform/control/Button.h"

class GButton;
class GIcon;
class GLabel;
class SimpleLabel;

// A null proposal is accepted input, not an error, so a card can be cleared with the same setData
// that fills it.
class PoliticsDetails final : public Button {
 public:
  void setData(const Ptr<PoliticesEventInfo>& proposal);  // none: empty, and off

 protected:
  void initialize() override;

 private:
  void adopt();

  Ptr<PoliticesEventInfo> proposal_;
  Ptr<GIcon> head_;
  Ptr<GLabel> name_, reward_;
  Ptr<GButton> adopt_;
};

class PoliticsWindow final : public TextureWindow {
 protected:
  void initialize() override;
  // The window keeps widgets but no copy of the affair, so each opening requests it again.
  void onOpen() override { PoliticsCGMessage::CG_REQUEST_EVENT_INFO(); }

 private:
  void show(const PoliticsGCMessage::GC_UPDATE_EVENT_INFO& affair);
  void showLoyalty(int loyalty, int maxLoyalty);
  static void tell(const List<BonusInfoData>& bonuses);

  Ptr<GIcon> picture_;
  Ptr<GLabel> name_;
  Ptr<SimpleLabel> affairs_, loyalty_;
  Ptr<GButton> gift_;
  // Two cards of one type, each with its own proposal and its own adopt button.
  Ptr<PoliticsDetails> left_, right_;
};
