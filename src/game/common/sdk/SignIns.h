// Hears from the kits who has signed in, each in its own form, and what became of a payment.
#pragma once

#include "game/common/sdk/Adapter.h"

class SignIns : public Adapter {
 protected:
  void initialize() override;

 private:
  void hearPps();
  void hearQidian();
};
