// What a payment page holds on its left side: the edition's own way to buy gold.
#pragma once

#include "platform/display/Container.h"

class RechargePanel : public Container {
 public:
  virtual void onOpen() {}
  virtual void onClose() {}
};
