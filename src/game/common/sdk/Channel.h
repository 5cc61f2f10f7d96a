// What each distribution channel does at the moments that matter to it. What a row of the table
// leaves out is done by the adapter of those that are all alike.
#pragma once

#include "game/common/sdk/KitCall.h"

struct Channel {
  std::string key;
  int platformID = 20;        // as the game's server counts channels
  bool hasAccounts = true;    // of its own
  bool showsLoading = false;  // while the player signs in there

  Act startUp = nothing, init = nullptr, login = nullptr, pay = nullptr, createRole = nullptr,
      initGame = nothing, enterGame = nothing, logout = nullptr, exit = nullptr;

  static const std::vector<Channel>& all();
  static const Channel& of(const std::string& key);  // one that isn't known is like "public"
};
