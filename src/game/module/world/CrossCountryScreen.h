// The map on which countries of several servers fight over the cities of a quest.
#pragma once

#include "game/module/world/WorldBase.h"

class CrossCountryScreen final : public WorldBase {
 public:
  CrossCountryScreen() : WorldBase(WorldMap::Quest) {}

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
};
