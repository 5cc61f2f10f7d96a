#include "game/module/login/LoginScreen.h"

#include "framework/util/LoaderUtil.h"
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
#include "game/constant/WindowType.h"
#include "platform/device/Device.h"
#include "platform/files/Secrets.h"

namespace {

ServiceModelLocator& service() { return ServiceModelLocator::getInstance(); }
LoginModelLocator& account() { return LoginModelLocator::instance(); }
std::string text(const std::string& key) { return localText("login." + key); }

void openUpdate() {
  const std::string own = service().appData->text("updateUrl");
  Device::browse(own.empty() ? service().globalData.text("updateUrl") : own);
  SystemManager::exit();
}

}  // namespace

LoginScreen::LoginScreen() { setTextures("quickLogin", "2", Memory::GivenBack); }

void LoginScreen::initialize() {
  NResponder::dispatch(ApplicationCMD::LOADING_STATE, LoadingState::OVER, "", nullptr);
  backdrop_ = add(make<Picture>(ResourceManager::getTexture("backGround")));
  panel = add(make<Container>());
  panel->setViewPort(Rect{0, 0, 960, 640});
  ResizeManager::add(panel, {Anchor::Center});
  if (const auto logo = panel->add(make<Picture>(ResourceManager::getTexture("Logo")))) {
    logo->setPosition({(960 - logo->width()) / 2, 30});
  }
  serverBox = addBox({300, 367}, [this] { openServers(); });
  serverLabel_ =
      serverBox->add(label("black-24", "", {.align = Align::Right, .maxWidth = 192}), {10, 6});
  serverLabel_->setMaxHeight(46);
  serverLabel_->setShrinks(true);
  serverBox->add(label("black-20", text("clickService"), {.color = rgb(0x9fd8a8)}), {214, 17});
  build();
  LoginManager::initLoginData();
  always(ApplicationCMD::SELECT_SERVER, &LoginScreen::serverPicked);
  account().recallSecrets();
  Secrets::arrived().add(scope(), [this] {
    account().recallSecrets();
    showAccount();
  });
  LoaderUtil::loadBinary(scope(), ResourcePath::getMobileSettingPath("setting"),
                         [this](const auto& bytes) { settingsLoaded(bytes.value_or("")); });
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
  showAccount();
  auto& model = service();
  model.checkData = ServiceManager::getCheckDataByVersion(ApplicationManager::appVersionName);
  model.isCheckVersion = model.checkData && model.checkData->text("isCheck") == "1";
  if (model.isCheckVersion) {
    account().userServer = model.checkData->text("checkServerUrl", account().userServer);
    account().userServerId.clear();
  }
  model.serverData =
      ServiceManager::getServerDataByUrl(account().userServer, account().userServerId);
  // Whoever comes back to the game gets the account as it is stored.
  if (!Device::isActive()) SystemManager::saveModel(account());
  model.isQuickLogin =
      !model.isCheckVersion && ServiceManager::getGlobalValueByName("vamtoLoginOffen") != "0";
  model.isAutoLogin = ServiceManager::getGlobalValueByName("autoLoginOfften") != "0";
  showServer();
  showChannels();
  if (!offerUpdate()) return;
  LoginManager::startReport();
  if (model.isCheckVersion) openForReview();
  LoginManager::haveUserPlatform = SDKManager::initSDK();
  isComplete_ = true;
}

bool LoginScreen::offerUpdate() {
  auto& model = service();
  if (!model.appData) return true;
  if (model.appData->has("rechargeType"))
    model.rechargeType = model.appData->integer("rechargeType");
  const int latest = ApplicationManager::getVersionValue(model.appData->text("version"));
  if (latest <= ApplicationManager::appVersion) return true;
  const std::string news = ServiceManager::getGlobalValueByName("updateInfo");
  if (model.appData->text("forceUpdate") == "0") return TipManager::ask(news, openUpdate), true;
  TipManager::tell(news, [this] {
    openUpdate();
    offerUpdate();  // where the system doesn't end the game
  });
  return false;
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
  for (const WorldMap map : {WorldMap::Home, WorldMap::War, WorldMap::Quest}) {
    WorldModel::of(map).needRefreshWorld = true;
  }
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::officalToken, false);
  SoundModelLocator::playMusic(SoundType::MUSIC_LOGIN);
  showAccount();
  if (isComplete_ && service().isCheckVersion) openForReview();
}
