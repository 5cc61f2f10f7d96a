// How long the drilled troops keep their edge.
#pragma once

#include "game/component/common/Countdown.h"

class YanwuTimeUi final : public Container {
 protected:
  void initialize() override;

 private:
  void show(const std::string& buff);
};
