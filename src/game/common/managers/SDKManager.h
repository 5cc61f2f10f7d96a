// The channel that distributes this edition, with its own sign-in and payment. The public edition
// has neither; a channel's adapter puts its functions here.
#pragma once

#include <functional>
#include <string>

#include "game/common/managers/LoginManager.h"

struct SDKManager {
  static inline std::function<bool()> initSDK = [] { return false; };  // whether it has a login
  // The channel's own sign-in; the data tells which one, where it has several.
  static inline std::function<void(const std::string& data)> loginSdk = [](const std::string&) {
    LoginManager::hideLoading();  // nobody will answer
  };
  static inline std::function<void()> startUp = [] {}, exitSdk = [] {}, logoutFacebook = [] {},
                                      invite = [] {}, ranking = [] {}, reportInfo = [] {},
                                      openProtocol = [] {};  // the publisher's agreement
  static inline std::function<void()> initGame = [] {};      // the main screen stands
  static inline std::function<void()> pause = [] {}, resume = [] {}, intent = [] {},
                                      destrory = [] {};  // as the player goes, comes back, ends
  static inline std::function<bool()> isUiOpened = [] { return false; };  // above the game
  static inline int platformID = 20;                                      // the channel's number
  static inline std::string session;                                      // of its last sign-in
  // What the system tells advertisers of this device; "-1" is nothing.
  static inline std::function<std::string()> getDeviceIDFA = [] { return "-1"; };
};
