#include "game/module/login/LoginScreen.h"

#include "framework/util/LoaderUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/device/Device.h"

namespace {

ServiceModelLocator& service() { return ServiceModelLocator::getInstance(); }
LoginModelLocator& account() { return LoginModelLocator::instance(); }
std::string text(const std::string& key) {
  return LocaleManager::getString("login." + key + ".@text");
}

void openUpdate() {
  std::string url = service().appData ? service().appData->text("updateUrl") : "";
  if (url.empty()) url = ServiceManager::getGlobalValueByName("updateUrl");
  Device::browse(url);
  SystemManager::exit();
}

}  // namespace

LoginScreen::LoginScreen() { setTextures("quickLogin", "2", Memory::GivenBack); }

void LoginScreen::initialize() {
  backdrop_ = add(make<Picture>(ResourceManager::getTexture("backGround")));
  panel = add(make<Container>());
  panel->setViewPort(Rect{0, 0, 960, 640});
  ResizeManager::add(panel, {Anchor::Center});
  if (const auto logo = panel->add(make<Picture>(ResourceManager::getTexture("Logo")))) {
    logo->setPosition({(960 - logo->width()) / 2, 30});
  }
  const auto server = addBox({300, 372}, [this] { openServers(); });
  serverLabel_ =
      server->add(label("black-24", "", {.align = Align::Center, .maxWidth = 220}), {10, 14});
  server->add(label("black-20", text("clickService"), {.color = rgb(0x9fd8a8)}), {236, 17});
  build();
  LoginManager::initLoginData();
  always(SELECT_SERVER, &LoginScreen::serverPicked);
  LoaderUtil::loadBinary(scope(), ResourcePath::getMobileSettingPath("setting"),
                         [this](const auto& bytes) { settingsLoaded(bytes.value_or("")); });
  NResponder::dispatch(ApplicationCMD::LOADING_STATE, 2, "", nullptr);
}

void LoginScreen::onResize() {
  const auto& picture = backdrop_->texture();
  if (picture) StageManager::cover(*backdrop_, picture->width(), picture->height());
}

Ptr<Container> LoginScreen::addBox(Point position, std::function<void()> onTap) {
  const auto box = panel->add(make<Container>(), position);
  box->add(image("dl-shurukuang"));
  box->setUnit(true);
  box->on(TOUCHED, this, [box = box.get(), onTap = std::move(onTap)](Touch& touch) {
    const bool held = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
    box->setAlpha(held ? 0.6f : 1);
    if (touch.phase() == Phase::Ended && touch.isOver(*box)) onTap();
  });
  return box;
}

void LoginScreen::settingsLoaded(const std::string& bytes) {
  const auto settings = Xml::read(bytes);
  ApplicationManager::appFName = settings ? settings->childText("fName") : "";
  auto& model = service();
  model.checkData = ServiceManager::getCheckDataByVersion(ApplicationManager::appVersionName);
  model.isCheckVersion = model.checkData && model.checkData->text("isCheck") == "1";
  if (model.isCheckVersion) {
    account().userServer = model.checkData->text("checkServerUrl", account().userServer);
    account().userServerId.clear();
  }
  model.serverData =
      ServiceManager::getServerDataByUrl(account().userServer, account().userServerId);
  model.isQuickLogin =
      !model.isCheckVersion && ServiceManager::getGlobalValueByName("vamtoLoginOffen") != "0";
  showServer();
  showAccount();
  if (!offerUpdate()) return;
  LoginManager::startReport();
  LoginManager::haveUserPlatform = SDKManager::initSDK();
  isSettled = true;
  settled();
}

bool LoginScreen::offerUpdate() {
  auto& model = service();
  if (!model.appData) return true;
  if (model.appData->has("rechargeType"))
    model.rechargeType = model.appData->integer("rechargeType");
  const int latest = ApplicationManager::getVersionValue(model.appData->text("version"));
  if (latest <= ApplicationManager::appVersion) return true;
  const bool forced = model.appData->text("forceUpdate") != "0";
  TipManager::alert(AlertType::ALERT_ERROR, ServiceManager::getGlobalValueByName("updateInfo"),
                    {.callBack =
                         [this, forced] {
                           openUpdate();
                           if (forced) offerUpdate();  // where the system doesn't end the game
                         }},
                    {}, forced ? TipManager::Refuse::None : TipManager::Refuse::Offered);
  return !forced;
}

void LoginScreen::showServer() {
  const auto& server = service().serverData;
  serverLabel_->setText(server ? server->text("serverName") : text("tipNullService"));
}

void LoginScreen::serverPicked(const Data& server) {
  service().serverData = server;
  account().userServer = server.text("url");
  account().userServerId = server.text("id");
  showServer();
}

void LoginScreen::openServers() {
  const bool fixed = LoginManager::isQuickUser() ||
                     (!LoginManager::haveUserPlatform && LoginManager::isNoAccountQuickUser());
  if (service().serverData && fixed) return TipManager::bubble(text("tipCannotClick"));
  WindowManager::setCurrentWindow(WindowType::DIALOG_SERVERS);
}

void LoginScreen::onOpen() {
  for (const World world : {World::Home, World::Cross}) {
    WorldModelLocator::instance(world).needRefreshWorld = true;
  }
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::officalToken, false);
  SoundModelLocator::playMusic(SoundType::MUSIC_LOGIN);
  showAccount();
}
