#include "game/common/managers/LoginManager.h"

#include <nlohmann/json.hpp>

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/AccountService.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Player.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/net/Http.h"

namespace {

constexpr int GUEST_NAMES = 5;  // tried before it is given up

constexpr Time LONGEST_WAIT = 15s;  // for the server to let the player in

Scope attempt;
Ptr<Activity> waiting;
std::string underWay;  // the account and server of the attempt
std::string boundName, boundPassword;

LoginModelLocator& account() { return LoginModelLocator::instance(); }
std::string text(const std::string& key) { return LocaleManager::getString(key + ".@text"); }

// Of a machine without network hardware: drawn once, then kept.
std::string ownNumber() {
  const std::string file = Files::in(Folder::Storage, "device");
  if (const auto known = Files::read(file); known && !known->empty()) return *known;
  std::string number;
  for (int i = 0; i < 32; ++i) number += "0123456789abcdef"[static_cast<int>(randomPart() * 16)];
  Files::write(file, number, Files::Access::PlayerOnly);
  return number;
}

// What the role that played before has left.
void forgetRole() {
  TimerManager::reset();
  PlayerModelLocator::instance().clear();
  ItemModelLocator::instance().clear();
}

}  // namespace

LoginManager::Identity LoginManager::identity_;

void LoginManager::initLoginData() {
  const auto& facts = Device::facts();
  const std::string system = lowerCase(facts.system);
  Identity me;
  me.deviceIdfa = "-1";
  me.deviceVersion = me.deviceModel = me.deviceOSVersion = system.substr(0, 32);
  if (SystemManager::isPC()) {
    const auto interfaces = Device::networkInterfaces();
    const std::string hardware = interfaces.empty() ? "" : interfaces[0].hardware;
    const bool real = hardware.find_first_not_of("0:") != std::string::npos;
    me.device = "pc";
    me.deviceType = "1";
    me.deviceUdid = md5(real ? hardware : ownNumber());
    me.ip = interfaces.empty() ? "127.0.0.1" : interfaces[0].address;
  } else if (SystemManager::isAndroid()) {
    me.device = "android";
    me.deviceType = "2";
    me.deviceModel = facts.model;
    me.deviceOSVersion = facts.version;
    me.deviceMac =
        Device::networkInterfaces().empty() ? "" : Device::networkInterfaces()[0].hardware;
    me.deviceUdid = md5(me.deviceMac.empty() ? ownNumber() : me.deviceMac);
    me.ip = "127.0.0.1";
  } else {
    const auto words = split(system, ' ');
    const bool isPad = words.size() > 3 && words[3].find("ipad") != std::string::npos;
    me.device = "ios";
    me.deviceType = "3";
    me.deviceModel = isPad ? "iPad" : "iPhone";
    if (words.size() > 3) me.deviceOSVersion = words[2];
    me.deviceUdid = md5(ownNumber());  // a shared one would be one account for everybody
    me.ip = "127.0.0.1";
  }
  identity_ = me;
}

void LoginManager::hideLoading() {
  if (waiting) waiting->over = true;
  ScreenManager::setLoadingState(false);
}

void LoginManager::doLogin(Road road) {
  if (account().userServer.empty()) {
    return TipManager::bubble(text("login.tipNoSelectService"));
  }
  const std::string wanted =
      account().userServer + "\n" + (road == Road::Cookie ? cookie_token : account().userName);
  if (std::exchange(underWay, wanted) == wanted && ScreenManager::isLoading()) return;
  attempt.end();
  if (MessageManager::instance().connected()) MessageManager::instance().close();
  ScreenManager::setLoadingState(true);
  const std::string url = account().userServer + "/media/config.xml";
  Log::fatal(nullptr, url);
  Http::get(attempt, {.url = url, .headers = {"Referer: " + url}, .isOutside = true},
            [road](const HttpResult& result) {
              const auto config = result ? Xml::read(result.body) : std::nullopt;
              if (!config) {
                Log::error(nullptr, "LoginManager:doLogin:loadError");
                underWay.clear();
                hideLoading();
                return TipManager::bubble(text("system.checkNetwork"));
              }
              GameConfig::parseServiceConfig(*config);
              MessageManager::instance().initialize(
                  GameConfig::loginAddress, GameConfig::loginPorts, [road] { sendLogin(road); });
            });
}

void LoginManager::sendLogin(Road road) {
  underWay.clear();
  forgetRole();
  const bool cookie = road == Road::Cookie;
  if (cookie) {
    NResponder::dispatch(ApplicationCMD::HIDE_LOGIN_DIALOG);
  } else {
    account().isFacebook = false;
  }
  const std::string name = cookie ? "" : account().userName;
  const std::string password = cookie ? "" : account().userPassword;
  const std::string token = cookie ? cookie_token : "";
  const Identity& me = identity_;
  const std::string model = SystemManager::isIOS() ? me.deviceVersion : me.deviceModel;
  const auto& version = ApplicationManager::appVersionName;
  if (ServiceManager::getValueFromAppOrGlobal("useLoginV2")) {
    const nlohmann::json extras{{"platform", SDKManager::platformID},
                                {"sessionID", SDKManager::session},
                                {"deviceMAC", me.deviceMac},
                                {"deviceIDFA", me.deviceIdfa}};
    PlayerCGMessage::CG_PLAYER_LOGIN_V2(
        name, password, token, !token.empty(), integerOf(me.deviceType), model, me.deviceOSVersion,
        me.deviceUdid, version, GameConfig::language, extras.dump());
  } else {
    PlayerCGMessage::CG_PLAYER_LOGIN(name, password, token, !token.empty(),
                                     integerOf(me.deviceType), model, me.deviceOSVersion,
                                     me.deviceUdid, version, GameConfig::language);
  }
  account().addServer();
  SystemManager::saveModel(account());
  waiting = Loop::clock().after(MessageManager::session(), LONGEST_WAIT, [] {
    hideLoading();
    TipManager::bubble(text("system.checkNetwork"));
  });
}

bool LoginManager::isNoAccountQuickUser() {
  return !account().userName.empty() && account().userName == account().quickUserName &&
         account().userPassword == account().quickUserPassword && !account().isFacebook;
}

bool LoginManager::isQuickUser() {
  const std::string& channel = GameConfig::loginSdk;
  const bool own = channel == "public" || channel == "facebook" || channel == "publicvn" ||
                   channel == "publicth";
  return own && !account().userName.empty() && account().userName == account().quickUserName &&
         account().userPassword == account().quickUserPassword;
}

void LoginManager::checkQuickUser(const std::string& title, std::function<void()> callBack) {
  if (!isQuickUser()) {
    if (callBack) callBack();
    return;
  }
  TipManager::alert(AlertType::ALERT_ERROR, title,
                    {.label = text("login.continueGame"), .callBack = std::move(callBack)},
                    {.label = text("login.quickbinding"), .callBack = [] {
                       WindowManager::setCurrentWindow(WindowType::DIALOG_CREATE_ACCOUNT);
                     }});
}

void LoginManager::bindAccount(const std::string& userName, const std::string& password) {
  if (!userName.empty()) {
    boundName = userName;
    boundPassword = password;
  }
  const bool facebook = account().isFacebook;
  PlayerCGMessage::CG_QUICKER_BIND(account().quickUserName, account().quickUserPassword,
                                   facebook ? account().fbToken : boundName,
                                   facebook ? "" : boundPassword, integerOf(identity_.deviceType),
                                   identity_.device, identity_.deviceVersion, identity_.deviceUdid,
                                   ApplicationManager::appVersionName, GameConfig::language);
}

void LoginManager::bindAccountResult(int success, const std::string& message) {
  Log::log(nullptr, "bind:" + message);
  const bool facebook = account().isFacebook;
  if (success == 1) {
    account().isQuickUser = false;
    account().userName = facebook ? "" : boundName;
    account().userPassword = facebook ? "" : boundPassword;
    SystemManager::saveModel(account());
    return TipManager::bubble(text("system.accountBindSucceed"));
  }
  if (facebook) {
    SDKManager::logoutFacebook();
    account().isFacebook = false;
    account().platformUid.clear();
    account().fbToken.clear();
  }
  account().userName = account().quickUserName;
  account().userPassword = account().quickUserPassword;
  WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
  TipManager::bubble(text("system.accountBindFailed"));
}

void LoginManager::loginByFacebook(const std::string& token) {
  cookie_token = account().fbToken = token;
  account().isFacebook = true;
  if (!account().isQuickUser || !MessageManager::instance().connected())
    return doLogin(Road::Cookie);
  hideLoading();
  bindAccount();
  WindowManager::hideAllWindow();
}

void LoginManager::createGuest(
    Scope& scope, std::function<void(const std::string&, const std::string&)> onComplete) {
  std::string password;
  for (int i = 0; i < 13; ++i) password += static_cast<char>('0' + secureNumber(10));
  tryGuest(scope, Loop::date(), password, GUEST_NAMES, std::move(onComplete));
}

void LoginManager::tryGuest(
    Scope& scope, std::int64_t time, const std::string& password, int tries,
    std::function<void(const std::string&, const std::string&)> onComplete) {
  const std::string name = "guest" + std::to_string(time);
  AccountService::checkUserName(name, [=, &scope](const std::string& why) {
    if (why.empty()) {
      return AccountService::createAccount(name, password, [=] { onComplete(name, password); });
    }
    if (tries <= 1) return TipManager::bubble(why);
    tryGuest(scope, time + 1, password, tries - 1, onComplete);
  });
}
