// The real edition's pictures and texts, where `tools/edition` has made them.
#pragma once

#include <filesystem>

#include "framework/util/NumberFormatter.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/FontManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "platform/data/Xml.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Stage.h"
#include "platform/files/Files.h"
#include "support/ProjectFile.h"
#include "support/Until.h"

// False when there are none. Pictures of the stage go to build/pictures.
inline bool usePacks(const std::string& language) {
  Scope waiting;
  static std::string drawn;  // the language of the packs
  const bool isOther = std::exchange(drawn, language) != language;
  Files::setFolder(Folder::App, projectFile("build/edition"));
  auto config = Xml::read(Files::read("media/gameConfig.xml").value_or(""));
  if (!config) return false;
  std::erase_if(config->children, [](const Xml& child) { return child.name == "Language"; });
  config->children.push_back({"Language", language, {}, {{"", language, {}, {}}}});
  GameConfig::fromXML(*config);
  FontManager::initialize();
  NumberFormatter::locale = language;
  const auto texts = Xml::read(Files::read(ResourcePath::getLangPath()).value_or(""));
  if (!texts) return false;
  LocaleManager::setLang(*texts);
  double loaded = 0;
  for (const char* pack : {"global", "font", "gameWorld"}) {
    auto files = ResourcePath::getTextureDictionary(pack);
    const std::string id = pack == std::string("gameWorld") ? "4" : pack;
    if (id == "global") files.push_back(ResourcePath::getTextureDictionary("highTexture").front());
    const auto known = ResourceManager::getTextureResource(id);
    if (known && isOther) known->enqueue(files);
    ResourceManager::loadResource(waiting, id, files,
                                  [&loaded](double part) { loaded += part == 1; });
  }
  const bool isThere = until([&] { return loaded >= 3; }, 1ms, 60s);  // on a busy machine
  StyleManager::initialize();
  return isThere;
}

inline void savePicture(const std::string& name) {
  for (int i = 0; i < 20; ++i) DeviceWindow::step();
  const std::string folder = projectFile("build/pictures");
  std::filesystem::create_directories(folder);
  savePng(Stage::picture(), folder + "/" + name + ".png");
}
