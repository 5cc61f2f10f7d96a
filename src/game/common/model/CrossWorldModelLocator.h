// The world that several servers share, and whether there is war in it.
#pragma once

#include "game/common/model/WorldModelLocator.h"

class CrossWorldModelLocator : public WorldModelLocator {
 public:
  static CrossWorldModelLocator& getInstance() { return singleton<CrossWorldModelLocator>(); }

  bool activityOpen = false, roundOpen = false;  // the war's days, and one of its rounds
  int maxPhantomAmount = 0;  // how often phantom troops may still be borrowed in its battles
};
