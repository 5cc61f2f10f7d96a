// Purchases in an Android phone's own store. Each stays the player's there until the game's server
// has seen it and it was used up, so nothing that was paid is lost.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/KitCall.h"

class AndroidIABManager : public Adapter {
 public:
  static AndroidIABManager& getInstance() { return of<AndroidIABManager>(); }

  bool startBillingService(const Occasion& = {});
  bool purchaseItem(const Occasion& order);
  void loadPlayerInventory();  // what is still to be used up goes to the server
  bool exitSDK(const Occasion& = {});

 protected:
  void initialize() override;

 private:
  void take(const std::string& code, const std::string& level);

  bool isServiceReady_ = false;
};
