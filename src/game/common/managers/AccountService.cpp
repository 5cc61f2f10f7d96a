#include "game/common/managers/AccountService.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/net/Http.h"

namespace {

using Parts = std::vector<std::string>;
using Values = std::vector<std::pair<std::string, std::string>>;

Scope life, checking;

LoginModelLocator& account() { return LoginModelLocator::instance(); }

void tell(const std::string& key) {
  TipManager::bubble(LocaleManager::getString("system." + key + ".@text"));
}

std::string valueOf(const std::string& key) {
  const auto& me = LoginManager::identity();
  if (key == "f") return ServiceManager::getFValue().value_or("");
  if (key == "device") return me.device;
  if (key == "devicetype") return me.deviceModel;
  if (key == "deviceversion") return me.deviceOSVersion;
  if (key == "deviceudid") return me.deviceUdid;
  if (key == "devicemac") return me.deviceMac;
  if (key == "deviceidfa") return me.deviceIdfa;
  if (key == "appversion") return ApplicationManager::appVersionName;
  if (key == "ip") return me.ip;
  if (key == "appsflyerid") return PlayerModelLocator::instance().appsflayerid;
  if (key == "gameid") return ServiceManager::getGlobalValueByName("gameID");
  return key == "packid" ? ApplicationManager::appID : "";
}

// What a call sends, in this order. Keys that are given a value send that; the others send what
// they stand for.
void ask(Scope& scope, const std::string& script, const std::string& keys, const Values& given,
         std::function<void(const std::optional<Parts>&)> onReply) {
  std::string query = "timestamp=" + std::to_string(Loop::date()).substr(0, 10), shown = query;
  for (const std::string& key : split(keys, ' ')) {
    const auto own = std::ranges::find(given, key, &Values::value_type::first);
    const std::string value = own == given.end() ? valueOf(key) : own->second;
    query += "&" + key + "=" + escapedValue(value);
    if (key.find("password") == std::string::npos && key != "fbtoken")
      shown += "&" + key + "=" + value;
  }
  const std::string address = ServiceManager::getGlobalValueByName("platformDomain") + script + "?";
  Log::log(nullptr, "[" + address + shown + "]");
  Http::get(scope,
            {.url = address + query, .staysOnHost = true, .isOutside = true, .isPrivate = true},
            [onReply = std::move(onReply)](const HttpResult& result) {
              if (!result) return onReply(std::nullopt);
              onReply(split(trimmed(result.body), ':'));
            });
}

struct Refusal {
  const char *code, *key;
};

// The text for a code that the service refuses with.
std::string refusal(const Parts& parts, std::initializer_list<Refusal> known) {
  if (parts.size() < 2 || parts[0] != "fail") return "returnError";
  for (const auto& [code, key] : known) {
    if (parts[1] == code) return key;
  }
  return "systemError";
}

void quickRegistered(const Parts& parts) {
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
    return LoginManager::doLogin();
  }
  if (parts[1] != "2") return tell("accountTypeError");
  account().userID = parts[2];
  if (parts.size() >= 7 && parts[5] != "0") {
    account().userName.clear();
    account().platformUid = parts[5];
    account().isFacebook = true;
    account().fbToken = LoginManager::cookie_token = parts[6];
    LoginManager::doLogin(LoginManager::Road::Cookie);
  } else {
    account().userName = parts[3];
    WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
  }
  tell("accountExist");
}

void registered(const std::string& userName, const std::string& password, const Parts& parts) {
  account().userID = parts[1];
  account().userName = userName;
  account().userPassword = password;
  SystemManager::saveModel(account());
  if (GameConfig::language == "zh_TW") {
    NResponder::dispatch(ApplicationCMD::TW_CREATE_ACCOUNT_SUCCESS);
  } else if (ScreenManager::currentScreen() == ScreenType::QUICK_LOGIN_SCREEN) {
    LoginManager::doLogin();
  } else {
    LoginManager::bindAccount(userName, password);
  }
}

}  // namespace

void AccountService::quickUserRegister(const std::string& platformUid) {
  const Values given = platformUid.empty() ? Values{} : Values{{"deviceudid", platformUid}};
  ask(life, "client.quickreg.php",
      "f device devicetype deviceversion deviceudid devicemac deviceidfa appversion ip appsflyerid "
      "gameid packid",
      given, [](const auto& parts) {
        if (!parts) return tell("registerQuickAccountIOError");
        if (parts->at(0) == "ok") return quickRegistered(*parts);
        tell(refusal(*parts, {{"1", "formatError"}, {"2", "registerQuickAccountFailed"}}));
      });
}

void AccountService::createAccount(const std::string& userName, const std::string& password,
                                   std::function<void()> onComplete) {
  ask(life, "client.reg.php",
      "username password f device devicetype deviceversion deviceudid devicemac deviceidfa "
      "appversion ip gameid packid",
      {{"username", userName}, {"password", password}},
      [=, onComplete = std::move(onComplete)](const auto& parts) {
        if (parts && parts->size() >= 2 && parts->at(0) == "ok") {
          registered(userName, password, *parts);
          if (onComplete) onComplete();
          return;
        }
        tell(!parts ? "registerAccountIOError"
                    : refusal(*parts, {{"1", "formatError"}, {"2", "registerAccountFailed"}}));
        WindowManager::setCurrentWindow(WindowType::DIALOG_CREATE_ACCOUNT);
      });
}

void AccountService::changePassword(const std::string& userName, const std::string& password,
                                    const std::string& newPassword) {
  changedUserName = userName;
  changedPassword = newPassword;
  const std::string& channel = GameConfig::loginSdk;
  const bool own = channel == "facebook" || channel.starts_with("public") ||
                   !LoginManager::haveUserPlatform || GameConfig::language == "zh_TW";
  ask(life, "client.modpwd.php",
      "username password newpassword f device devicetype deviceversion deviceudid devicemac "
      "deviceidfa appversion ip gameid",
      {{"username", userName},
       {"password", password},
       {"newpassword", newPassword},
       {"deviceudid", own ? LoginManager::identity().deviceUdid : account().platformUid}},
      [](const auto& parts) {
        if (!parts) return tell("changePasswordIOError");
        if (parts->at(0) == "ok") {
          tell("changePWSuccess");
          return NResponder::dispatch(ApplicationCMD::TW_CHANGE_PW_SUCCESS);
        }
        tell(refusal(*parts, {{"1", "formatError"},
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

void AccountService::checkUserName(const std::string& userName,
                                   std::function<void(const std::string&)> onChecked) {
  checking.end();
  ask(checking, "client.userverify.php", "username ip gameid", {{"username", userName}},
      [onChecked = std::move(onChecked)](const auto& parts) {
        const auto text = [](const std::string& key) {
          return LocaleManager::getString("system." + key + ".@text");
        };
        if (!parts) return onChecked(text("checkUserNameIOError"));
        if (parts->at(0) == "ok") return onChecked("");
        const std::string why = refusal(*parts, {{"1", "formatError"}, {"2", "userNameExist"}});
        if (why == "returnError") return tell(why);
        onChecked(text(why));
      });
}

void AccountService::startReport() {
  ask(life, "client.starts.php",
      "ip f gameid device devicetype deviceversion deviceudid devicemac deviceidfa appversion", {},
      [](const auto& parts) {
        if (!parts) return Log::error(nullptr, "[Start Report Error]");
        const bool known = parts->at(0) == "ok" || parts->at(0) == "fail";
        if (!known) return tell("returnError");
        Log::log(nullptr,
                 parts->at(0) == "ok" ? "[Start Report Success]" : "[Start Report Return Error]");
      });
}

void AccountService::loginByFacebookAccount(const std::string& userId, const std::string& token) {
  ask(life, "client.fbreg.php", "f fbid ip gameid fbtoken", {{"fbid", userId}, {"fbtoken", token}},
      [](const auto& parts) {
        if (parts && parts->size() >= 4 && parts->at(0) == "ok") {
          return LoginManager::loginByFacebook(parts->at(3));
        }
        LoginManager::hideLoading();
        if (parts)
          tell(refusal(*parts, {{"1", "formatError"}, {"2", "registerFacebookAccountFailed"}}));
      });
}

void AccountService::openTerms() {
  ask(life, "client.getdata.php", "ip f gameid type",
      {{"type", "protocol_url"}, {"ip", SystemManager::getClientIP()}}, [](const auto& parts) {
        if (!parts) return Log::error(nullptr, "the terms can't be asked for");
        if (parts->size() != 2 || (parts->at(0) != "ok" && parts->at(0) != "fail")) {
          return tell("returnError");
        }
        if (parts->at(0) == "ok") Device::browse(unescaped(parts->at(1)));
      });
}
