// Raises the output of the area from which it is opened.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Area.h"

class IncomeChooser;
class IncomeTime;

class PanelInComeMode final : public Dialog {
 public:
  PanelInComeMode();

 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void fill(const AreaGCMessage::GC_INCOME_MODE_LIST& list);

  int areaType_ = 0;
  Ptr<SimpleLabel> mode_;
  Ptr<IncomeTime> time_;
  Ptr<IncomeChooser> chooser_;
};
