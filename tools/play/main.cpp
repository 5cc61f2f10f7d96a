// play SCRIPT PICTURES [--control=PORT] [game options...]
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "Player.h"
#include "framework/logger/Log.h"
#include "game/common/Options.h"
#include "game/common/Startup.h"
#include "game/module/Modules.h"
#include "platform/data/Text.h"
#include "platform/device/DeviceWindow.h"

int main(int count, char** arguments) {
  if (count < 3)
    return std::fputs("play SCRIPT PICTURES [--control=PORT] [game options...]\n", stderr), 2;
  namespace fs = std::filesystem;
  const std::string script = fs::absolute(arguments[1]), pictures = fs::absolute(arguments[2]);
  fs::create_directories(pictures);
  std::vector<std::string> words(arguments + 3, arguments + count);
  int controlPort = 8702;
  std::erase_if(words, [&](const std::string& word) {
    return std::sscanf(word.c_str(), "--control=%d", &controlPort) == 1;
  });
  auto options = Options::read(words);
  if (!options) return 2;
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (!DeviceWindow::open("play", options->width, options->height)) return 1;
  options->startup.trace = Log::Trace::Terminal;
  options->startup.registViews = &registModules;
  seedRandom(1);
  Startup::begin(options->startup);
  const bool done = Player(pictures, controlPort).play(script);
  DeviceWindow::close();
  return done ? 0 : 1;
}
