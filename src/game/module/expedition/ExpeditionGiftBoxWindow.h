// What a chest on the expedition's road holds.
#pragma once

#include "game/component/window/Dialog.h"

class Bonus;

inline constexpr Event<int> CHEST_ASKED{"chestAsked"};  // for what is in it, by its stop

class ExpeditionGiftBoxWindow final : public Dialog {
 public:
  ExpeditionGiftBoxWindow();

 protected:
  void initialize() override;
  void onData() override;

 private:
  void receive();

  int barId_ = 0;
  Ptr<Bonus> bonuses_;
  Ptr<GButton> receive_;
};
