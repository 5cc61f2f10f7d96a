// Where gold is bought. The edition decides how, once.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/recharge/RechargePanel.h"

class RechargeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  Ptr<RechargePanel> panel_;
};
