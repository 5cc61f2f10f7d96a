#include "game/common/Startup.h"

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "framework/resource/TexturePacket.h"
#include "framework/util/LoaderUtil.h"
#include "game/common/Game.h"
#include "game/common/GameConfig.h"
#include "game/common/Loading.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/FontManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/sdk/PlayedKits.h"
#include "game/common/sdk/Vendors.h"
#include "platform/core/Loop.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"
#include "platform/text/Label.h"

namespace {

StartupOptions options;
Scope life;  // as long as the program
Ptr<TexturePacket> art;

}  // namespace

void Startup::begin(StartupOptions wished) {
  options = std::move(wished);
  Log::initialize(options.trace, [](const std::string&) { errorHandler(); });
  Log::log(nullptr, "app startup");
  SystemManager::initialize(&Startup::loadConfig);
}

void Startup::loadConfig() {
  Log::log(nullptr, "load gameConfig");
  LoaderUtil::loadBinary(life, "media/gameConfig.xml", [](const auto& bytes) {
    auto config = bytes ? Xml::read(*bytes) : std::nullopt;
    if (!config) return fail("The game's files are missing: media/gameConfig.xml");
    for (const auto& [name, value] : options.settings) {
      std::erase_if(config->children, [&name](const Xml& child) { return child.name == name; });
      config->children.push_back({name, value, {}, {{"", value, {}, {}}}});
    }
    Log::log(nullptr, "load gameConfig complete");
    GameConfig::fromXML(*config);
    Vendors::readSettings(*config);
    playKits(config->childText("KitAddress"));
    const bool ownEdition = GameConfig::loginSdk == "public" && GameConfig::platform == 0;
    SystemManager::deactivateFrameRate =
        SystemManager::isPC() && ownEdition ? Device::frameRate() : 0.01;
    SystemManager::registDiviceState({.onDeactivate = [] { Log::log(nullptr, "onGameDeactivate"); },
                                      .onBack = &SystemManager::exit,
                                      .onActive = [] { Log::log(nullptr, "onGameActive"); }});
    ApplicationManager::loadAppData();
    FontManager::initialize();
    loadLang(&Startup::setupStage);
  });
}

void Startup::loadLang(std::function<void()> onLoaded) {
  Log::log(nullptr, "load lang file");
  const auto loaded = [onLoaded = std::move(onLoaded)](const std::optional<std::string>& bytes) {
    const auto texts = bytes ? Xml::read(*bytes) : std::nullopt;
    // Without new ones, those that are there go on serving.
    if (!texts && !onLoaded) return;
    if (!texts) return fail("The game's texts are missing.");
    Log::log(nullptr, "load lang file complete");
    LocaleManager::setLang(*texts);
    if (onLoaded) onLoaded();
  };
  LoaderUtil::loadBinary(life, ResourcePath::getLangPath(), loaded);
}

void Startup::setupStage() {
  Log::log(nullptr, "setup stage");
  StageManager::prepare(960, 640, 480, 320);
  StageManager::startup([] {
    TexturePacket::unCompressByURL(
        life, ResourcePath::getAtfPath("opening", ""), [](const auto& packet) {
          Log::log(nullptr, "setup stage complete");
          art = packet;
          DeviceWindow::setTitle(localText("common.gameName"));
          if (packet->textureAtlas && packet->textureAtlas->has("icon")) {
            DeviceWindow::setIcon(make<Picture>(packet->textureAtlas->texture("icon"))->snapshot());
          }
          const auto loading = Stage::overlay().add(make<Loading>());
          loading->start(packet, &Startup::enterGame, &SDKManager::startUp);
        });
  });
}

void Startup::enterGame() {
  Log::log(nullptr, "start game");
  if (art->textureAtlas) {
    ResourceManager::addTexture("Logo", art->textureAtlas->texture("Logo"));
    ResourceManager::addTexture("backGround", art->textureAtlas->texture("background"));
  }
  art = nullptr;
  Game::start(options.registViews);
  loadLang(nullptr);  // an update may have brought new ones
}

void Startup::errorHandler() {
  if (!Game::isInitialized()) return;
  WindowManager::setLoadingState(false);
  ScreenManager::setLoadingState(false);
  if (!ServiceManager::checkAppFuncOpen("openErrorAlert")) return;
  TipManager::ask(localText("system.errorExit"), [] {
    Log::log(nullptr, "退出");
    SystemManager::exit();
  });
}

void Startup::fail(const std::string& why) {
  Log::fatal(nullptr, why);
  failed_ = true;
  const auto text = Stage::overlay().add(make<Label>(TextFormat{.size = 24}), {40, 40});
  text->setText(why);
  Loop::clock().after(life, 6s, &Device::quit);
}
