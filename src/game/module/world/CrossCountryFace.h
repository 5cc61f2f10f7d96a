// Above the map of the countries' quest: its name, which leads to its cities, and its time.
#pragma once

#include "platform/display/Container.h"

class CrossCountryFace final : public Container {
 protected:
  void initialize() override;
};
