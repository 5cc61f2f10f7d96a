// The channel that distributes this edition: its own sign-in and payment, and what it wants to know
// of the game. `GameConfig::loginSdk` names it, and the table in sdk/Channel.cpp says what it does.
#pragma once

#include <string>

class SDKManager {
 public:
  static void startUp();  // once, as soon as the service list is there
  static bool initSDK();  // once; whether the channel has accounts of its own
  static bool isInitialized();

  static void initGame();  // the main screen stands
  static void logoutSdk();
  static bool exitSdk();  // whether the channel was told that the game ends
  static void userCenter();
  static std::string getServerID();  // where the player is; "1" before he has chosen

  // The channel's own sign-in; the data tells which one, where it has several.
  static void loginSdk(const std::string& extdata = {});
  static void heard();     // it goes on, so nobody need wait for the kit any longer
  static void answered();  // it is over for now, whatever came of it
  // Somebody has signed in there: the game's own account for him is found or made.
  static void quickRegister(const std::string& uid, const std::string& token,
                            const std::string& timestamp = {});
  static inline std::string platformUid = "123456", platformToken,
                            session;  // of the last sign-in

  static bool isPlaying();  // on a server that has shaken hands
  static void signedOut();  // the channel has done it
};
