// The dialogs about one match: both sides next to each other, red on the left.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Crosssupremeclient.h"

class SupremeInfoItem;

class SupremeDialogBase : public Dialog {
 public:
  using Panel = CrosssupremeclientGCMessage::GC_CROSS_SUPREME_CONTEST_PANEL;

  SupremeDialogBase();

 protected:
  void initialize() override;
  void onClose() override;

  bool showContestants(const List<SupremeContestantInfoData>& contestants);  // if there are two
  Ptr<GLabel> addLine(float y, Color color);                                 // in the middle
  void addBanners(Container& where, const char* left, const char* right) const;

  Ptr<Container> groupImagesContainer;
  Ptr<SupremeInfoItem> selfInfo, otherInfo;
  static constexpr float LEFT = 24, RIGHT = 381, BANNERS = 58, LOWER = 232;
};
