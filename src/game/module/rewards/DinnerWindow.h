// A feast gives all heroes who are not in battle their troops back.
#pragma once

#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/window/Dialog.h"

class DinnerItem;

class DinnerWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void seatHeroes();
  void showTimes();
  void feast();

  std::vector<Ptr<DinnerItem>> seats_;
  Ptr<SimpleLabel> times_;
  Ptr<Countdown> recovery_;
  Ptr<GButton> start_;
  bool isRecovering_ = false;
};
