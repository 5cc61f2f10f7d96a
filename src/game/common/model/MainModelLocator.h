// The player's own city, as other screens ask for it.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Area.h"

class MainModelLocator : public Model {
 public:
  static MainModelLocator& instance() { return singleton<MainModelLocator>(); }

  List<AreaInfoData> areaList;
  List<BuildingUpgradeQueueInfoData> queueList;  // what is being built
  int autoLeft = 0;                              // buildings that still follow by themselves
};
