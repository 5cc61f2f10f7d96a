// One of the player's resources: how much there is, and how much there can be.
#pragma once

#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"

struct ResInfo {
  int areaType = 0, value = 0, most = 0;
};

class ResInfoItem final : public SimpleListItem<ResInfo> {
 public:
  ResInfoItem() : SimpleListItem({492, 74}) {}

 protected:
  void initialize() override;
  void show(ResInfo* info) override;

 private:
  Ptr<GIcon> icon_;
  Ptr<GLabel> name_;
  Ptr<SimpleLabel> value_, most_;
};
