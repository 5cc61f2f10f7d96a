// The lord's court: who asks for a post under him, and who holds one.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/Answer.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Official.h"

class TabBar;

// Both lists have the same look, and the same two fields to show.
template <typename Record>
class OfficialRow : public GListItemRenderer<Record> {
 protected:
  void initialize() override;
  void show(Record* record) override;
  Ptr<GButton> addButton(const char* picture, float x, bool (*request)(const Long& uuid));

 private:
  Waiting acting_;  // until the list has come anew
  Ptr<GLabel> level_, name_;
};

class ApplyItem final : public OfficialRow<ApplyInfoData> {
 protected:
  void initialize() override;
};

class ManagerItem final : public OfficialRow<OfficialData> {
 protected:
  void initialize() override;
};

class PanelOfficePower final : public Dialog {
 public:
  PanelOfficePower();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override { OfficialCGMessage::CG_APPLY_LIST(); }

 private:
  void showList(bool isApplicants);

  Ptr<TabBar> tabs_;
  Ptr<GLabel> who_;
  Ptr<GList<ApplyItem>> applicants_;
  Ptr<GList<ManagerItem>> officials_;
};
