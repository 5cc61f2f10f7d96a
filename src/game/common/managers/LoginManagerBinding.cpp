#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/FacebookManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Player.h"
#include "platform/data/Text.h"

namespace {

// The player's own account, a token where it has no password.
struct Own {
  std::string name, password;
  bool isFacebook() const { return password.empty(); }
};
Own own;
bool bindsOnceIn = false;      // the quick account is on its way into the game for that
bool cameAsQuickUser = false;  // the roles that are told next are those of the quick account
std::string withoutRealm;      // the server where the quick account surely has none

LoginModelLocator& account() { return LoginModelLocator::instance(); }

bool isQuickAccount() {
  return !account().userName.empty() && account().userName == account().quickUserName &&
         account().userPassword == account().quickUserPassword;
}

void useQuickAccount() {
  account().userName = account().quickUserName;
  account().userPassword = account().quickUserPassword;
}

}  // namespace

bool LoginManager::isNoAccountQuickUser() { return isQuickAccount() && !account().isFacebook; }

bool LoginManager::isQuickUser() { return isOwnPlatform() && isQuickAccount(); }

bool LoginManager::canBind() {
  return account().isQuickUser && MessageManager::instance().connected() &&
         ScreenManager::currentScreen() != ScreenType::QUICK_LOGIN_SCREEN;
}

bool LoginManager::hasLeftQuickAccount() {
  return isOwnPlatform() && !account().quickUserPassword.empty() && !isNoAccountQuickUser();
}

bool LoginManager::offersQuickAccount() {
  const bool makesOne = ServiceModelLocator::getInstance().isQuickLogin &&
                        GameConfig::language != "zh_TW" && (isOwnPlatform() || !haveUserPlatform);
  return makesOne || hasLeftQuickAccount();
}

void LoginManager::returnToQuickAccount() {
  if (account().quickUserPassword.empty()) return quickUserRegister();
  useQuickAccount();
  account().isQuickUser = true;
  doLogin();
}

void LoginManager::checkQuickUser(const std::string& title, std::function<void()> callBack) {
  if (!isQuickUser()) {
    if (callBack) callBack();
    return;
  }
  TipManager::ask(
      title, {.label = localText("login.continueGame"), .callBack = std::move(callBack)},
      {.label = localText("login.quickbinding"),
       .callBack = [] { WindowManager::setCurrentWindow(WindowType::DIALOG_CREATE_ACCOUNT); },
       .isChoice = true});
}

void LoginManager::letIn() {
  const bool binds = std::exchange(bindsOnceIn, false);
  cameAsQuickUser = isNoAccountQuickUser();
  if (cameAsQuickUser) {
    withoutRealm.clear();
    if (binds) sendBinding();
    return;
  }
  if (!std::exchange(account().isQuickUser, false)) return;
  if (account().isFacebook) account().userName = account().userPassword = "";
  SystemManager::saveModel(account());
}

void LoginManager::realmBegins() { withoutRealm.clear(); }

// Whoever has played here before he used an account of his own would miss his realm.
void LoginManager::chooseOrigin() {
  const auto begin = [] { PlayerCGMessage::CG_INITROLE_TEMPLATE(); };
  if (cameAsQuickUser) withoutRealm = account().userServer;
  if (withoutRealm == account().userServer || !hasLeftQuickAccount()) return begin();
  hideLoading();
  const auto takeAlong = [] {
    const auto& me = account();
    const Own chosen = me.isFacebook ? Own{me.fbToken, ""} : Own{me.userName, me.userPassword};
    bindAccount(chosen.name, chosen.password);
  };
  TipManager::ask(localText("login.tipTakeAlong"),
                  {.label = localText("login.takeAlong"), .callBack = takeAlong},
                  {.label = localText("login.beginAnew"),
                   .callBack =
                       [begin] {
                         begin();
                         awaitServer();
                       },
                   .isChoice = true});
}

void LoginManager::bindAccount(const std::string& userName, const std::string& password) {
  own = {userName, password};
  if (ScreenManager::currentScreen() == ScreenType::QUICK_LOGIN_SCREEN) {
    bindsOnceIn = true;
    return returnToQuickAccount();
  }
  if (sendBinding()) awaitServer();
}

bool LoginManager::sendBinding() {
  const bool isSent = PlayerCGMessage::CG_QUICKER_BIND(
      account().quickUserName, account().quickUserPassword, own.name, own.password,
      integerOf(deviceType), device, deviceVersion, deviceUdid, ApplicationManager::appVersionName,
      GameConfig::language);
  // Should the answer get lost, the realm may have gone over already. If it hasn't, the next login
  // offers to bring it.
  auto& me = account();
  me.isFacebook = own.isFacebook();
  me.userName = me.isFacebook ? "" : own.name;
  me.userPassword = own.password;
  if (me.isFacebook) cookie_token = me.fbToken = own.name;
  SystemManager::saveModel(me);
  return isSent;
}

void LoginManager::bindAccountResult(int success, const std::string& message) {
  Log::log(nullptr, "bind:" + message);
  // On its way into the game the player still waits for that.
  const bool isPlaying = ScreenManager::currentScreen() != ScreenType::QUICK_LOGIN_SCREEN;
  if (isPlaying) hideLoading();
  if (own.name.empty()) return;
  auto& me = account();
  if (success == 1) {
    me.isQuickUser = false;
    me.quickUserPassword.clear();  // its realm has gone over
    SystemManager::saveModel(me);
    return TipManager::bubble(localText("system.accountBindSucceed"));
  }
  if (own.isFacebook()) {
    FacebookManager::getInstance().logoutFacebook();
    me.isFacebook = false;
    me.platformUid.clear();
    me.fbToken.clear();
  }
  useQuickAccount();
  SystemManager::saveModel(me);
  if (isPlaying) WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
  TipManager::bubble(message.empty() ? localText("system.accountBindFailed") : message);
}
