/*
 * Takes a player from a chosen server to a login sent over the game's connection. doLogin fetches
 * and parses the server's config, MessageManager connects to the address and ports found there,
 * startLogin sends the credentials, and awaitServer limits the wait for an answer. The steps share
 * the scope of the attempt, the name of what is under way and the timer. initLoginData has to run
 * before, since sendLogin reads the device fields that it fills.
 */
#include "game/common/managers/LoginManager.h"

#include <nlohmann/json.hpp>

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/sdk/Keychain.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/Patience.h"
#include "game/constant/SDKType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Player.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/net/Http.h"

namespace {

using Json = nlohmann::json;

// Holds the request for the config; ending it keeps an older answer from starting a login.
Scope attempt;
Ptr<Activity> waiting;
std::string underWay;  // the account and server of the attempt

LoginModelLocator& account() { return LoginModelLocator::instance(); }

// Of a machine without network hardware, or of a storage of its own: drawn once, then kept.
std::string ownNumber() {
  const std::string file = Files::in(Folder::Storage, "device");
  // An empty file counts as none; otherwise devices with such a file would all share the hash of
  // an empty text.
  if (const auto known = Files::read(file); known && !known->empty()) return *known;
  std::string number;
  for (int i = 0; i < 32; ++i) number += "0123456789abcdef"[secureNumber(16)];
  Files::write(file, number, Files::Access::PlayerOnly);
  return number;
}

// The system tells itself as "iphone os 17.2 ipad14,1".
void describeAppleDevice(const std::string& system) {
  const auto words = split(system, ' ');
  // In the example, word 2 is "17.2" and word 3 is "ipad14,1". With fewer than four words the
  // model falls back to iPhone and the version stays empty.
  const bool isKnown = words.size() > 3;
  const bool isPad = isKnown && words[3].find("ipad") != std::string::npos;
  LoginManager::deviceModel = isPad ? "iPad" : "iPhone";
  LoginManager::deviceOSVersion = isKnown ? words[2] : "";
  if (ServiceManager::getGlobalValueByName("stateTD") == "1") {
    // Replaces the "-1" that initLoginData has set, so this must run after that and before
    // deviceUdid is chosen.
    LoginManager::deviceIdfa = Keychain::getDeviceIDFA();
  }
}

struct Credentials {
  std::string name, password, token;
};

void sendLogin(const Credentials& login) {
  const auto& [name, password, token] = login;
  const int type = integerOf(LoginManager::deviceType);
  // On iOS deviceModel says no more than iPad or iPhone, so the system text kept in deviceVersion
  // is sent instead.
  const std::string& model =
      SystemManager::isIOS() ? LoginManager::deviceVersion : LoginManager::deviceModel;
  const std::string& system = LoginManager::deviceOSVersion;
  const std::string& version = ApplicationManager::appVersionName;
  // The first form of the message has no place for the platform, the session, the hardware address
  // and the advertising id; the second carries them as JSON.
  if (!ServiceManager::getValueFromAppOrGlobal("useLoginV2")) {
    PlayerCGMessage::CG_PLAYER_LOGIN(name, password, token, !token.empty(), type, model, system,
                                     LoginManager::deviceUdid, version, GameConfig::language);
    return;
  }
  const std::string& session = SDKManager::session;
  // An empty session goes out as null, not as an empty text.
  const Json extras{{"platform", SDKType::PlatformID()},
                    {"sessionID", session.empty() ? Json() : Json(session)},
                    {"deviceMAC", LoginManager::deviceMac},
                    {"deviceIDFA", LoginManager::deviceIdfa}};
  PlayerCGMessage::CG_PLAYER_LOGIN_V2(name, password, token, !token.empty(), type, model, system,
                                      LoginManager::deviceUdid, version, GameConfig::language,
                                      extras.dump());
}

}  // namespace

void LoginManager::initLoginData() {
  const auto& facts = Device::facts();
  const std::string system = lowerCase(facts.system);
  const auto interfaces = Device::networkInterfaces();
  const std::string hardware = interfaces.empty() ? "" : interfaces[0].hardware;
  // The defaults, cut to 32 characters. A PC keeps all three; the other branches replace some.
  deviceVersion = deviceModel = deviceOSVersion = system.substr(0, 32);
  deviceMac.clear();
  deviceIdfa = "-1";
  ip = SystemManager::getClientIP();
  if (SystemManager::isPC()) {
    // An address of nothing but zeros and colons, such as "00:00:00", is no real one, and neither
    // is an empty one.
    const bool isReal = hardware.find_first_not_of("0:") != std::string::npos;
    device = "pc";
    deviceType = "1";
    // With a storage of its own the game uses the number kept there, so two storages on one
    // machine count as two devices.
    deviceUdid = md5(isReal && !hasOwnStorage ? hardware : ownNumber());
  } else if (SystemManager::isAndroid()) {
    device = "android";
    deviceType = "2";
    deviceModel = facts.model;
    deviceOSVersion = facts.version;
    deviceMac = hardware;
    deviceUdid = md5(deviceMac.empty() || hasOwnStorage ? ownNumber() : deviceMac);
  } else {
    device = "ios";
    deviceType = "3";
    describeAppleDevice(system);
    // One that all share would be one account for everybody.
    deviceUdid = deviceIdfa == "-1" ? md5(ownNumber()) : deviceIdfa;
  }
}

bool LoginManager::isOwnPlatform() {
  const std::string& channel = GameConfig::loginSdk;
  return channel == "public" || channel == "facebook" || channel == "publicvn" ||
         channel == "publicth";
}

void LoginManager::hideLoading() {
  // The timer ends too, or its network message would still come after the answer.
  if (waiting) waiting->over = true;
  ScreenManager::setLoadingState(false);
}

Callbacks<>& LoginManager::loginStarted() {
  static auto& started = *new Callbacks<>;
  return started;
}

void LoginManager::doLogin(Road road) {
  if (account().userServer.empty()) {
    return TipManager::bubble(localText("login.tipNoSelectService"));
  }
  // A cookie login is told apart by its token, any other by the user name, each together with the
  // server.
  const std::string wanted =
      account().userServer + "\n" + (road == Road::Cookie ? cookie_token : account().userName);
  // The new value is stored in any case. A repeat for the same account and server is ignored while
  // the loading state is shown; a different one goes on and replaces the attempt.
  if (std::exchange(underWay, wanted) == wanted && ScreenManager::loadingState()) return;
  loginStarted().call();
  attempt.end();
  MessageManager::instance().close();  // also one that is still being made
  ScreenManager::setLoadingState(true);
  const std::string url = account().userServer + "/media/config.xml";
  Log::fatal(nullptr, url);
  Http::get(attempt, {.url = url, .headers = {"Referer: " + url}, .isOutside = true},
            [road](const HttpResult& result) {
              // A failed request and unreadable XML both end as nullopt and are handled alike.
              const auto config = result ? Xml::read(result.body) : std::nullopt;
              if (!config) {
                Log::error(nullptr, result.isBlocked() ? "LoginManager:doLogin:loadSecuError"
                                                       : "LoginManager:doLogin:loadError");
                // Forgotten, so that the same account can be tried again even if something else
                // shows the loading state.
                underWay.clear();
                hideLoading();
                return TipManager::bubble(localText("system.checkNetwork"));
              }
              ScreenManager::setLoadingState(true);
              // Must come before the connection is made, which takes its address and ports from
              // here.
              GameConfig::parseServiceConfig(*config);
              MessageManager::instance().initialize(
                  GameConfig::loginAddress, GameConfig::loginPorts, [road] { startLogin(road); });
            });
}

void LoginManager::startLogin(Road road) {
  underWay.clear();
  latest = road;
  NResponder::dispatch(ApplicationCMD::ROLE_END);
  const bool cookie = road == Road::Cookie;
  if (cookie) {
    NResponder::dispatch(ApplicationCMD::HIDE_LOGIN_DIALOG);
  } else {
    account().isFacebook = false;
  }
  // The cookie road leaves name and password empty; sendLogin tells the server which kind it is by
  // whether there is a token.
  sendLogin(cookie ? Credentials{"", "", cookie_token}
                   : Credentials{account().userName, account().userPassword, ""});
  account().addServer();
  SystemManager::saveModel(account());
  awaitServer();
}

void LoginManager::awaitServer() {
  // Ends the earlier timer, so that no more than one is running. hideLoading stops the new one in
  // the same way.
  if (waiting) waiting->over = true;
  ScreenManager::setLoadingState(true);
  // Bound to the session of the connection and not to the attempt, whose work is done once the
  // login is sent.
  waiting = Loop::clock().after(MessageManager::session(), LONGEST_ANSWER, [] {
    hideLoading();
    TipManager::bubble(localText("system.checkNetwork"));
  });
}

void LoginManager::loginByFacebook(const std::string& token) {
  cookie_token = account().fbToken = token;
  // Set before doLogin, because startLogin leaves the flag alone on the cookie road and clears it
  // on the others.
  account().isFacebook = true;
  // Without an account to bind, the token itself signs the player in. Otherwise it is bound, and
  // the connection stays as it is.
  if (!canBind()) return doLogin(Road::Cookie);
  hideLoading();
  bindAccount(token, "");
  WindowManager::hideAllWindow();
}
