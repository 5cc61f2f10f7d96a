// Bad weather over one window: while it is open, once with its data and once without, every message
// arrives that the game can hear, with fields at their extremes.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Extremes.h"
#include "support/EmptyScreens.h"
#include "support/ServerPlayer.h"
#include "support/Talk.h"

class Storm {
 public:
  enum class Data { None, Told };

  // It says what it is about to do, such as "GC_PING", and leaves out what is not wanted.
  using Begins = std::function<bool(const std::string& what)>;

  Storm(unsigned seed, Begins begins);

  static std::vector<int> windows();
  void pass(int window, Data data);

 private:
  void logIn();
  bool answer();  // the server takes what the game has asked, if anything
  bool open(int window, Data data);
  void pressAll(int window);

  unsigned seed_;
  Begins begins_;
  ServerPlayer server_;
  Json role_;  // as it was before the first storm
  Extremes extremes_;
  std::optional<Talk> talk_;
  std::optional<EmptyScreens> otherScreens_;  // windows are in the city
};
