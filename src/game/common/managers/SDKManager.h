// The channel that distributes this edition, with its own sign-in and payment. The public edition
// has neither; a channel's adapter puts its functions here.
#pragma once

#include <functional>
#include <string>

#include "game/common/managers/LoginManager.h"
#include "game/common/model/ServiceModelLocator.h"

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
  static inline std::string platformUid = "123456";                       // who signed in then
  // What the system tells advertisers of this device; "-1" is nothing.
  static inline std::function<std::string()> getDeviceIDFA = [] { return "-1"; };

  static std::string getServerID() {  // where the player is, for channels that want to know
    const auto& server = ServiceModelLocator::getInstance().serverData;
    return server ? server->text("id", "1") : "1";
  }
};

struct SDKType {
  // A channel's number by its key.
  static inline std::function<int(const std::string& channel)> getPlatformID =
      [](const std::string&) { return SDKManager::platformID; };
};

// The channels whose kits are all alike, and show what they sell themselves.
struct PlatformSDKManager {
  static inline std::function<bool()> isPlatformSDK = [] { return false; };
  static inline std::function<void()> requestOrderID = [] {};
};

// Purchases that the device's store knows of and the server doesn't yet.
struct AndroidIABManager {
  static inline std::function<void()> loadPlayerInventory = [] {};
};

// The store of one edition: asked for its products, it raises PRODUCTS_REC_SUCC.
struct OsnyIOSSdkManager {
  struct Product {
    std::string id, tt, pc;  // its title and its price, ready to show
  };
  static inline std::optional<std::vector<Product>> productsArr;
  static inline std::function<void()> products = [] {};
};

struct CpiTwSdkManager {
  static inline std::function<void()> init = [] {};  // opens the wall of offers
};

// What the page around a web edition tells of its player.
struct QQManager {
  static inline std::string seqid = "111111", serverid = "222222", platform = "333333",
                            sTemp = "444444", openid = "555555", openkey = "666666", pf = "qzone",
                            pfkey = "777777";
};
