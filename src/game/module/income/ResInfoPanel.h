// What makes up the output of the chosen resource, and what would raise it.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Area.h"

class IncomeChooser;
class IncomeTime;

class ResInfoPanel final : public Container {
 public:
  void updateIfm(int areaType);
  void updateView(const AreaGCMessage::GC_INCOME_MODE_LIST& list);

 protected:
  void initialize() override;

 private:
  void showOutput();
  void arrange();
  void showMode(const AreaGCMessage::GC_INCOME_MODE_LIST* list);

  int areaType_ = 0;
  Ptr<GIcon> icon_;
  Ptr<GLabel> headline_;
  Ptr<SimpleLabel> yield_, mode_, official_;
  Ptr<IncomeTime> time_;
  Ptr<Node> rule_;
  Ptr<IncomeChooser> chooser_;
};
