/*
 * Signs the player in through the Facebook kit. Requests go out by Kits::call, and the answers
 * come back to take as a code with a text. A login has two steps, the kit's own login and then the
 * profile, whose id goes to LoginManager with the access token. Login, logout and ads do nothing
 * until init has succeeded.
 */
#include "game/common/managers/FacebookManager.h"

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/sdk/Vendors.h"

using Vendors::FACEBOOK;

void FacebookManager::initialize() {
  const std::string app = ServiceManager::getFacebookID();
  // Listens before init is called, so that an answer given during it is heard too.
  hear(FACEBOOK, [this](const auto& code, const auto& level) { take(code, level); });
  if (app.empty()) return Log::log(this, "there is no app id");
  isInited_ = Kits::call(FACEBOOK, "init", {app});
  if (!isInited_) Log::log(this, "not on this device");
}

bool FacebookManager::loginFacebook(const Occasion&) {
  if (!isInited_) return false;
  // A kit that is already logged in skips the first step; both ways meet in take at "profile".
  return Kits::ask(FACEBOOK, "isLoggedIn") == "1"
             ? Kits::call(FACEBOOK, "getProfile")
             : Kits::call(FACEBOOK, "login", {"public_profile"});
}

bool FacebookManager::logoutFacebook(const Occasion&) {
  return isInited_ && Kits::call(FACEBOOK, "logout");
}

void FacebookManager::ads() {
  if (isInited_) Kits::call(FACEBOOK, "getAdvertisingId");
}

void FacebookManager::take(const std::string& code, const std::string& level) {
  if (code == "loggedIn") {
    Kits::call(FACEBOOK, "getProfile");
  } else if (code == "loginCancelled" || code == "loginFailed" || code == "profileFailed") {
    SDKManager::answered();
  } else if (code == "profile") {
    SDKManager::heard();
    // The profile comes as a list, of which the first entry counts. An empty list or a missing id
    // ends the attempt without a login.
    const std::vector<Data> profiles = Data::parse(level).list();
    const std::string id = profiles.empty() ? "" : profiles[0].text("id");
    if (id.empty()) return SDKManager::answered();
    LoginModelLocator::instance().platformUid = id;
    LoginManager::loginByFacebookAccount(id, Kits::ask(FACEBOOK, "getAccessToken"));
  }
}
