// What the maps between the servers have in common.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/common/world/WorldModel.h"

class CrossWorldModelLocator : public Model {
 public:
  static CrossWorldModelLocator& getInstance() { return singleton<CrossWorldModelLocator>(); }

  CrossWorldModelLocator();

  WorldMap entered = WorldMap::War;  // the one that the player opened last
  WorldModel& model() const { return WorldModel::of(entered); }

  bool activityOpen = false, roundOpen = false;  // the war's days, and one of its rounds
  int maxPhantomAmount = 0;  // how often phantom troops may still be borrowed in its battles

 private:
  Scope life_;
};
