// What this edition is: its language, channel, texture quality and kind of platform.
#pragma once

#include <string>
#include <vector>

struct Xml;

class GameConfig {
 public:
  // Set when an edition is built.
  static std::string servicePath;  // the web address of its service list
  static inline std::string referer = "http://www.warlords.game";

  static inline std::string language = "zh_CN", loginSdk = "public", quality = "h";
  static inline int platform = 0;  // 0 app, 1 web edition, 2 social network behind a gateway
  static inline bool jpegXRMode = false, libraryMode = false, containVideo = false;
  static inline std::string loginAddress, strategyAddress, mobileBindAddress, pelloqCenter;
  static inline std::string qqSendHead, gameVersion, officialSiteAddress, bbsAddress, payAddress;
  // Who takes prepaid cards, and the key that both sign with; where the social network sells its
  // membership, and the game's number there; who plays the part of a phone's own store.
  static inline std::string cardAddress, cardKey, qqPayAddress, qqAppID, storeAddress;
  static inline bool cookieMode = false;
  static inline int loginPort = 0;
  static inline std::vector<int> loginPorts;  // tried in this order

  // For testers; the chat switches them.
  static inline bool savelog = false, checkMissingChar = false;
  static bool showLog() { return showLog_; }
  static void setShowLog(bool show);

  static void fromXML(const Xml& config);
  static void parseServiceConfig(const Xml& config);  // of the chosen server

 private:
  static void setPorts(const std::string& list);
  static inline bool showLog_ = false;
};
