// Gold from the system's own store. The player pays there; the server checks the receipt and gives
// the gold. Until it has accepted one, the purchase stays open in the store, and its receipt goes
// out again at each entry into the game.
#pragma once

#include <optional>

#include "game/common/managers/AppStore.h"

class ManagerRecharge {
 public:
  static inline std::vector<std::string> forbidRechargeLocales;        // currencies that it refuses
  static inline std::optional<std::vector<StoreProduct>> rechargeArr;  // the dearest one last

  static bool isIOSRecharge();       // whether this edition sells through it
  static bool isOtherStore();        // one of those that sell beside the system's own
  static void requestPurchaseMsg();  // asks the server what it sells there
  static void listen();              // to the store, from now on
};
