// The map on which countries of two servers fight in rounds.
#pragma once

#include "game/module/world/WorldBase.h"

class CrossWorldScreen final : public WorldBase {
 public:
  CrossWorldScreen() : WorldBase(WorldMap::War) {}

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Scope spoils_;  // of the round that has just ended
};
