// Small pictures that spring up from a point and fall, as when a chest opens.
//
//   burst(*this, {460, 200}, {"capital_1", "4/redBoxSmall"});
#pragma once

#include <string>
#include <vector>

#include "platform/display/Container.h"

struct BurstLook {
  int count = 18;
  float size = 30;
  float height = 150;  // how high they spring
};

void burst(Container& where, Point from, const std::vector<std::string>& pictures,
           BurstLook look = {});
