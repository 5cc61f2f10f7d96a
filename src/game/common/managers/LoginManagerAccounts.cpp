#include "game/common/managers/LoginManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/net/Http.h"

namespace {

using Parts = std::vector<std::string>;
using Values = std::vector<std::pair<std::string, std::string>>;

Scope life;
std::string refusedFor;  // what the server said to the quick account that is being replaced

LoginModelLocator& account() { return LoginModelLocator::instance(); }

std::string systemText(const std::string& key) { return localText("system." + key); }
void tell(const std::string& key) { TipManager::bubble(systemText(key)); }

std::string valueOf(const std::string& key) {
  if (key == "f") return ServiceManager::getFValue().value_or("");
  if (key == "device") return LoginManager::device;
  if (key == "devicetype") return LoginManager::deviceModel;
  if (key == "deviceversion") return LoginManager::deviceOSVersion;
  if (key == "deviceudid") return LoginManager::deviceUdid;
  if (key == "devicemac") return LoginManager::deviceMac;
  if (key == "deviceidfa") return LoginManager::deviceIdfa;
  if (key == "appversion") return ApplicationManager::appVersionName;
  if (key == "ip") return LoginManager::ip;
  if (key == "appsflyerid") return PlayerModelLocator::instance().appsflayerid;
  if (key == "gameid") return ServiceManager::getGlobalValueByName("gameID");
  return key == "packid" ? ApplicationManager::appID : "";
}

struct Reply {
  Parts parts;
  std::string failure;  // why there is none, as the texts about it are called

  bool is(const char* first) const { return failure.empty() && parts[0] == first; }
  void log(std::size_t shown = std::string::npos) const {  // the rest is secret
    std::string text = "[reply";
    for (std::size_t i = 0; i < std::min(shown, parts.size()); ++i) text += ":" + parts[i];
    Log::log(nullptr, text + "]");
  }
};

std::string failureOf(const HttpResult& result) {
  if (result) return "";
  return result.isBlocked() ? "SecurityError" : "IOError";
}

// What a call sends, in this order. Keys that are given a value send that; the others send what
// they stand for.
Ptr<Activity> ask(Scope& scope, const std::string& script, const std::string& keys,
                  const Values& given, std::function<void(const Reply&)> onReply) {
  std::string query = "timestamp=" + std::to_string(Loop::date()).substr(0, 10), shown = query;
  for (const std::string& key : split(keys, ' ')) {
    const auto own = std::ranges::find(given, key, &Values::value_type::first);
    const std::string value = own == given.end() ? valueOf(key) : own->second;
    const bool isSecret = key.ends_with("password") || key == "fbtoken";
    query += "&" + key + "=" + escapedValue(value);
    shown += "&" + key + "=" + (isSecret ? "" : value);
  }
  const std::string address = ServiceManager::getGlobalValueByName("platformDomain") + script + "?";
  Log::log(nullptr, "[" + address + shown + "]");
  return Http::get(
      scope,
      {.url = address + query,
       .staysOnHost = true,
       .isOutside = true,
       .isPrivate = true,
       .mostBytes = 4096},  // a name that no login could send would be kept for good
      [onReply = std::move(onReply)](const HttpResult& result) {
        onReply({split(trimmed(result.body), ':'), failureOf(result)});
      });
}

struct Refusal {
  const char *code, *key;
};

// The text for a code that the service refuses with.
std::string refusal(const Reply& reply, std::initializer_list<Refusal> known) {
  if (!reply.is("fail")) return "returnError";
  for (const auto& [code, key] : known) {
    if (reply.parts.size() > 1 && reply.parts[1] == code) return key;
  }
  return "systemError";
}

void quickRegistered(const Parts& parts, const std::string& refusal) {
  if (parts.size() < 4) return tell("returnError");
  if (parts[1] == "1") {
    if (parts.size() < 5) return tell("returnError");
    if (GameConfig::language == "zh_TW") {
      return NResponder::dispatch(ApplicationCMD::TW_GET_QUICK_USER_SUCCESS, parts[2], parts[3],
                                  parts[4]);
    }
    account().isQuickUser = account().isQuickUser || !account().isThirdLogin;
    account().userID = parts[2];
    account().quickUserName = account().userName = parts[3];
    account().quickUserPassword = account().userPassword = parts[4];
    SystemManager::saveModel(account());
    return LoginManager::doLogin(LoginManager::Road::NewAccount);
  }
  if (parts[1] != "2") return tell("accountTypeError");
  if (!refusal.empty() && parts[3] == account().userName) return TipManager::bubble(refusal);
  account().userID = parts[2];
  if (parts.size() >= 7 && parts[5] != "0") {
    account().userName.clear();
    account().platformUid = parts[5];
    account().isFacebook = true;
    account().fbToken = LoginManager::cookie_token = parts[6];
    LoginManager::doLogin(LoginManager::Road::Cookie);
  } else {
    // Another one that is remembered keeps its name and password until this one logs in.
    if (account().userName.empty()) account().userName = parts[3];
    WindowManager::showWindow(WindowType::DIALOG_LOGIN, parts[3]);
  }
  tell("accountExist");
}

void registered(const std::string& userName, const std::string& password, const std::string& id) {
  account().userID = id;
  const bool isTW = GameConfig::language == "zh_TW";
  const bool isPlaying = ScreenManager::currentScreen() != ScreenType::QUICK_LOGIN_SCREEN;
  if (!isTW && (isPlaying || LoginManager::isQuickUser())) {
    // Until it is bound, the quick account stays stored: nobody else knows its password.
    return LoginManager::bindAccount(userName, password);
  }
  account().userName = userName;
  account().userPassword = password;
  SystemManager::saveModel(account());
  isTW ? NResponder::dispatch(ApplicationCMD::TW_CREATE_ACCOUNT_SUCCESS) : LoginManager::doLogin();
}

}  // namespace

void LoginManager::quickUserRegister(const std::string& platformUid) {
  static Ptr<Activity> underWay;
  static std::string asked;
  const std::string id = platformUid.empty() ? deviceUdid : platformUid;
  // A second touch would be told that the account exists, and asked for its password.
  if (underWay && !underWay->over && asked == id) return;
  asked = id;
  ScreenManager::setLoadingState(true);
  underWay = ask(
      life, "client.quickreg.php",
      "f device devicetype deviceversion deviceudid devicemac deviceidfa appversion ip appsflyerid "
      "gameid packid",
      {{"deviceudid", id}}, [](const Reply& reply) {
        hideLoading();
        const std::string refusedBefore = std::exchange(refusedFor, {});
        if (!reply.failure.empty()) return tell("registerQuickAccount" + reply.failure);
        reply.log(4);
        if (reply.is("ok")) return quickRegistered(reply.parts, refusedBefore);
        tell(refusal(reply, {{"1", "formatError"}, {"2", "registerQuickAccountFailed"}}));
      });
}

void LoginManager::loginRefused(const std::string& why) {
  if (latest != Road::Account || !isQuickUser()) return TipManager::bubble(why);
  refusedFor = why;
  quickUserRegister();
}

void LoginManager::createAccount(const std::string& userName, const std::string& password,
                                 std::function<void()> onComplete) {
  ScreenManager::setLoadingState(true);
  ask(life, "client.reg.php",
      "username password f device devicetype deviceversion deviceudid devicemac deviceidfa "
      "appversion ip gameid packid",
      {{"username", userName}, {"password", password}},
      [=, onComplete = std::move(onComplete)](const Reply& reply) {
        hideLoading();
        if (reply.is("ok") && reply.parts.size() >= 2) {
          registered(userName, password, reply.parts[1]);
          if (onComplete) onComplete();
          return;
        }
        tell(reply.failure.empty()
                 ? refusal(reply, {{"1", "formatError"}, {"2", "registerAccountFailed"}})
                 : "registerAccount" + reply.failure);
        WindowManager::setCurrentWindow(WindowType::DIALOG_CREATE_ACCOUNT);
      });
}

void LoginManager::changePassword(const std::string& userName, const std::string& password,
                                  const std::string& newPassword) {
  changedUserName = userName;
  changedPassword = newPassword;
  const bool own = isOwnPlatform() || !haveUserPlatform || GameConfig::language == "zh_TW";
  ScreenManager::setLoadingState(true);
  ask(life, "client.modpwd.php",
      "username password newpassword f device devicetype deviceversion deviceudid devicemac "
      "deviceidfa appversion ip gameid",
      {{"username", userName},
       {"password", password},
       {"newpassword", newPassword},
       {"deviceudid", own ? deviceUdid : account().platformUid}},
      [](const Reply& reply) {
        hideLoading();
        if (!reply.failure.empty()) return tell("changePassword" + reply.failure);
        if (reply.is("ok")) {
          tell("changePWSuccess");
          return NResponder::dispatch(ApplicationCMD::TW_CHANGE_PW_SUCCESS);
        }
        tell(refusal(reply, {{"1", "formatError"},
                             {"2", "updateError"},
                             {"-1", "error1"},
                             {"-2", "error2"},
                             {"-3", "error3"},
                             {"-4", "error4"},
                             {"-5", "error5"},
                             {"-97", "error97"},
                             {"-98", "error98"},
                             {"-99", "error99"}}));
      });
}

void LoginManager::checkUserName(Scope& scope, const std::string& userName,
                                 std::function<void(const std::string&)> onChecked) {
  static Ptr<Activity> running;
  if (running) running->over = true;
  running =
      ask(scope, "client.userverify.php", "username ip gameid", {{"username", userName}},
          [onChecked = std::move(onChecked)](const Reply& reply) {
            if (!reply.failure.empty())
              return onChecked(systemText("checkUserName" + reply.failure));
            if (reply.is("ok")) return onChecked("");
            const std::string why = refusal(reply, {{"1", "formatError"}, {"2", "userNameExist"}});
            reply.is("fail") ? onChecked(systemText(why)) : tell(why);
          });
}

void LoginManager::startReport() {
  Log::log(nullptr, device, deviceType, deviceOSVersion, deviceModel, deviceVersion);
  ask(life, "client.starts.php",
      "ip f gameid device devicetype deviceversion deviceudid devicemac deviceidfa appversion", {},
      [](const Reply& reply) {
        if (!reply.failure.empty()) return Log::error(nullptr, "[Start Report Error]");
        if (reply.is("ok")) return Log::log(nullptr, "[Start Report Success]");
        if (!reply.is("fail")) return tell("returnError");
        Log::log(nullptr, "[Start Report Return Error]");
        reply.log();
      });
}

void LoginManager::loginByFacebookAccount(const std::string& userId, const std::string& token) {
  ask(life, "client.fbreg.php", "f fbid ip gameid fbtoken", {{"fbid", userId}, {"fbtoken", token}},
      [](const Reply& reply) {
        if (!reply.failure.empty()) return hideLoading();
        reply.log(3);
        if (reply.is("ok") && reply.parts.size() >= 4) return loginByFacebook(reply.parts[3]);
        hideLoading();
        tell(refusal(reply, {{"1", "formatError"}, {"2", "registerFacebookAccountFailed"}}));
      });
}

void LoginManager::openTerms() {
  ask(life, "client.getdata.php", "ip f gameid type", {{"type", "protocol_url"}},
      [](const Reply& reply) {
        if (!reply.failure.empty()) return Log::error(nullptr, "the terms can't be asked for");
        const bool isKnown = reply.is("ok") || reply.is("fail");
        if (!isKnown || reply.parts.size() != 2) return tell("returnError");
        reply.log();
        if (reply.is("ok")) Device::browse(unescaped(reply.parts[1]));
      });
}
