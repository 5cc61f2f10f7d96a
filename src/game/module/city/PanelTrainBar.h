// What the area yields, in the colour of its income mode. A touch offers better ones.
#pragma once

#include "game/common/managers/StyleManager.h"

class PanelTrainBar final : public Container {
 public:
  void setAreaType(int areaType);
  void updateIcMode(int incomeMode);

 protected:
  void initialize() override;

 private:
  int areaType_ = 0;
  Ptr<Picture> fill_;
  Ptr<GLabel> output_;
};
