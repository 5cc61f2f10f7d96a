// The player's own city, as other screens ask for it.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Area.h"

class MainModelLocator : public Model {
 public:
  MainModelLocator();
  static MainModelLocator& instance() { return singleton<MainModelLocator>(); }

  List<AreaInfoData> areaList;
  List<BuildingUpgradeQueueInfoData> queueList;  // what is being built
  int autoLeft = 0;                              // buildings that still follow by themselves
  bool hasPalaces = false;                       // the server has told of them

  bool hasArea(int areaType) const;  // once all five are known

 private:
  Scope life_;
};
