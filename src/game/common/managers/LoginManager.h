// From a known account and a chosen server to the login request in the server's hands.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Scope.h"

class LoginManager {
 public:
  // How the servers know this machine.
  struct Identity {
    std::string device, deviceType, deviceVersion, deviceModel, deviceOSVersion, deviceMac,
        deviceIdfa, deviceUdid, ip;
  };
  static const Identity& identity() { return identity_; }
  static void initLoginData();

  static inline std::string cookie_token;
  static inline bool haveUserPlatform = true;  // the channel has accounts of its own

  enum class Road { Account, Cookie };
  static void doLogin(Road road = Road::Account);  // a later one takes the place of an earlier one
  static void hideLoading();

  static bool isQuickUser();           // plays with the account that was made for this device
  static bool isNoAccountQuickUser();  // and has no Facebook login either
  // Asks a quick user to get an account of his own before he goes on.
  static void checkQuickUser(const std::string& title, std::function<void()> callBack = nullptr);

  // The quick account becomes one of the player's own.
  static void bindAccount(const std::string& userName = {}, const std::string& password = {});
  static void bindAccountResult(int success, const std::string& message);

  static void loginByFacebook(const std::string& token);

  // A made-up account for those who only want to look at the game.
  static void createGuest(
      Scope& scope,
      std::function<void(const std::string& name, const std::string& password)> onComplete);

 private:
  static void configLoaded(const std::string& bytes);
  static void sendLogin(Road road);
  static void tryGuest(Scope& scope, std::int64_t time, const std::string& password, int tries,
                       std::function<void(const std::string&, const std::string&)> onComplete);

  static Identity identity_;
};
