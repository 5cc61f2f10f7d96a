// play SCRIPT PICTURES [--control=PORT] [game options...]
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "OtherGame.h"
#include "Player.h"
#include "framework/logger/Log.h"
#include "game/common/Options.h"
#include "game/common/Startup.h"
#include "game/module/Modules.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceWindow.h"
#include "platform/files/Files.h"

namespace {

constexpr const char* OTHER = "other";  // in place of a script

}  // namespace

int main(int count, char** arguments) {
  if (count < 3)
    return std::fputs("play SCRIPT PICTURES [--control=PORT] [game options...]\n", stderr), 2;
  namespace fs = std::filesystem;
  const bool isOther = arguments[1] == std::string(OTHER);
  const std::string script = fs::absolute(arguments[1]), pictures = fs::absolute(arguments[2]);
  fs::create_directories(pictures);
  std::vector<std::string> words(arguments + 3, arguments + count);
  std::vector<std::string> other{arguments[0], OTHER, pictures + "/" + OTHER};
  other.insert(other.end(), words.begin(), words.end());
  int controlPort = 8702;
  std::erase_if(words, [&](const std::string& word) {
    return std::sscanf(word.c_str(), "--control=%d", &controlPort) == 1;
  });
  auto options = Options::read(words);
  if (!options) return 2;
  other.push_back("--storage=" + Files::folder(Folder::Storage) + "-" + OTHER);
  if (isOther) Device::setNetworkInterfaces({{"other", "02:00:00:00:00:02", {}}});

  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  if (!DeviceWindow::open("play", options->width, options->height)) return 1;
  Scope listening;
  Log::keepAll();
  Log::written().add(listening, [](LogLevel level, const std::string& line) {
    if (level >= LogLevel::Warn) std::fprintf(stderr, "%s\n", line.c_str());
  });
  options->startup.registViews = &registModules;
  seedRandom(isOther ? 2 : 1);
  Startup::begin(options->startup);
  bool done = true;
  {
    Player player(pictures, controlPort, other);
    if (isOther) {
      OtherGame::obey([&](const std::string& line) { return player.run(line); });
    } else {
      done = player.play(script);
    }
  }
  DeviceWindow::close();
  return done ? 0 : 1;
}
