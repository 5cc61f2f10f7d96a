#include "game/common/Options.h"

#include <cstdio>

#include "game/common/managers/LoginManager.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/files/Secrets.h"

namespace {

constexpr auto HELP = R"(The game takes these options:
  --edition=FOLDER     where the folder media/ is; here, unless it is said
  --storage=FOLDER     where the game keeps what it saves
  --device=KIND        pc, android or ios: what the game takes this machine for
  --size=WxH           of the window; else it opens as it was left
  --NAME=VALUE         replaces a setting of media/gameConfig.xml, such as --Language=en_US
Two play on one machine when the second has a storage of its own: --storage=build/second
)";

}  // namespace

std::optional<Options> Options::read(const std::vector<std::string>& words) {
  Options options;
  for (const std::string& word : words) {
    const auto equals = word.find('=');
    const std::string value = equals == std::string::npos ? "" : word.substr(equals + 1);
    bool good = word.starts_with("--") && equals != std::string::npos;
    const std::string name = good ? word.substr(2, equals - 2) : "";
    if (name == "edition") {
      Files::setFolder(Folder::App, value);
    } else if (name == "storage") {
      Files::setFolder(Folder::Storage, value);
      Secrets::useFileOnly();  // the desktop keeps one password for all folders
      LoginManager::hasOwnStorage = true;
    } else if (name == "device") {
      good = Device::pretend(value);
    } else if (name == "size") {
      good = std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height) == 2 &&
             options.width > 0 && options.height > 0;
    } else {
      options.startup.settings[name] = value;
    }
    if (good) continue;
    std::fputs(HELP, stderr);
    return std::nullopt;
  }
  return options;
}
