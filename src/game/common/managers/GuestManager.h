// A made-up account for those who only want to look at the game.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Scope.h"

class GuestManager {
 public:
  static inline std::string guestName, guestPassword;

  // Calls back when the account is there; a later call takes the place of an earlier one.
  static void init(Scope& scope, std::function<void()> onComplete);
};
