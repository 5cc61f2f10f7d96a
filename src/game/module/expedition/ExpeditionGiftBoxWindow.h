// What a chest on the expedition's road holds.
#pragma once

#include "game/component/window/Dialog.h"

class Bonus;

// For what is in it, by its stop, and what that looks like.
inline constexpr Event<int, std::vector<std::string>> CHEST_ASKED{"chestAsked"};

class ExpeditionGiftBoxWindow final : public Dialog {
 public:
  ExpeditionGiftBoxWindow();

 protected:
  void initialize() override;
  void onData() override;

 private:
  void receive();

  int barId_ = 0;
  std::vector<std::string> pictures_;
  Ptr<Bonus> bonuses_;
  Ptr<GButton> receive_;
};
