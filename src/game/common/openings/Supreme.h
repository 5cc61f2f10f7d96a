#pragma once

#include <optional>
#include <string>

// How the tournament stands: for its screen, which hands it on to the tree.
struct SupremeOpening {
  std::string roundInfo;
  int enterTime = 0;  // seconds until the next phase
  bool onBattle = false;
  std::optional<std::string> desc;  // help, when there is new one
};
