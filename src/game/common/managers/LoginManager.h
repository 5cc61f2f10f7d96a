// From a known account and a chosen server to the login request in the server's hands.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Scope.h"

class LoginManager {
 public:
  // How the servers know this machine.
  static inline std::string device, deviceType, deviceVersion, deviceModel, deviceOSVersion,
      deviceMac, deviceIdfa, deviceUdid, ip;
  static void initLoginData();
  static inline bool hasOwnStorage = false;  // one of several players on this machine

  static inline std::string cookie_token;
  static inline bool haveUserPlatform = true;  // the channel has accounts of its own
  static bool isOwnPlatform();                 // the channel uses the maker's accounts

  enum class Road { Account, NewAccount, Cookie };
  static void doLogin(Road road = Road::Account);  // a later one takes the place of an earlier one
  static Callbacks<>& loginStarted();              // perhaps with an account that was just made
  static void letIn();                             // the server knows the account
  static void chooseOrigin();                      // it has no realm there yet
  static void realmBegins();                       // as soon as it is asked for
  // A quick account may be unknown to a server that has begun anew: it gets another one there.
  static void loginRefused(const std::string& why);
  static void hideLoading();

  // Whether the player uses the account that was made for this device: on the maker's channels, or
  // on any channel but without Facebook.
  static bool isQuickUser();
  static bool isNoAccountQuickUser();
  // There is one that nobody has bound yet, but the player uses another account.
  static bool hasLeftQuickAccount();
  static bool offersQuickAccount();    // to whoever would log in with another one
  static void returnToQuickAccount();  // or to a new one
  // Asks a quick user to get an account of his own before he goes on.
  static void checkQuickUser(const std::string& title, std::function<void()> callBack = nullptr);

  // The quick account becomes one of the player's own, which is a token where it has no password.
  // Outside the game it is logged in for that.
  static void bindAccount(const std::string& userName, const std::string& password);
  static bool canBind();  // at once
  static void bindAccountResult(int success, const std::string& message);

  // The maker's accounts, over the web. Whatever fails is told to the player here.
  static void quickUserRegister(const std::string& platformUid = {});
  static void createAccount(const std::string& userName, const std::string& password,
                            std::function<void()> onComplete = nullptr);
  static void changePassword(const std::string& userName, const std::string& password,
                             const std::string& newPassword);
  static inline std::string changedUserName, changedPassword;  // of the last change
  // Calls back with why a name can't be had; with nothing when it is free. Of several questions
  // only the latest is answered.
  static void checkUserName(Scope& scope, const std::string& userName,
                            std::function<void(const std::string& why)> onChecked);
  static void startReport();
  static void loginByFacebookAccount(const std::string& userId, const std::string& token);
  static void openTerms();

  // How far a player has come, in the codes of `ReportType`. Nobody counts it yet.
  static void webLoadingReport(const std::string& /*lpid*/, const std::string& /*stepid*/,
                               const std::string& /*info*/ = "ext") {}

 private:
  static void startLogin(Road road);
  static void awaitServer();  // behind the loading view
  static bool sendBinding();
  static inline Road latest = Road::Account;
  static void loginByFacebook(const std::string& token);
};
