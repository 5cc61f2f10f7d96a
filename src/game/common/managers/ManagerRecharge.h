// Gold from the system's own store.
#pragma once

#include <string>
#include <vector>

class ManagerRecharge {
 public:
  static inline std::vector<std::string> forbidRechargeLocales;  // currencies that it refuses

  static bool isIOSRecharge();       // whether this edition sells through it
  static void requestPurchaseMsg();  // asks the server what it sells there
};
