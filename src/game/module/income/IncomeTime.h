// How long a mode still lasts, seen only meanwhile.
#pragma once

#include "game/common/managers/TimerManager.h"
#include "platform/display/Container.h"

class IncomeTime final : public Container {
 public:
  explicit IncomeTime(int clock) : clock_(clock) {}

  void start(int seconds);

 protected:
  void initialize() override;

 private:
  int clock_;
};
