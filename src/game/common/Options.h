// What the game is told on the command line.
#pragma once

#include <optional>

#include "game/common/Startup.h"

struct Options {
  StartupOptions startup;
  int width = 0, height = 0;

  // Nothing, and a word about it, when one can't be understood.
  static std::optional<Options> read(const std::vector<std::string>& words);
};
