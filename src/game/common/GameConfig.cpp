/*
 * Fills the edition's settings from XML and switches the log display. fromXML reads the full
 * configuration, while parseServiceConfig replaces just the login address, the ports and the
 * strategy address with those of a chosen server. Both set loginPort before they call setPorts,
 * which builds the list of ports around it.
 */
#include "game/common/GameConfig.h"

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/resource/ResourcePath.h"
#include "platform/control/Statistics.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"

std::string GameConfig::servicePath = SERVICE_PATH;

void GameConfig::setShowLog(bool show) {
  showLog_ = show;
  // Half of what the screen has beyond 600, so a width of 1024 puts the log at 212.
  const int left = (SystemManager::fullScreenWidth() - 600) >> 1;
  show ? Log::showLogAt(1.2f * StageManager::scaleFactor, {static_cast<float>(left), 60})
       : Log::setShowLog(false);
  Statistics::show(show, 2);
}

void GameConfig::fromXML(const Xml& config) {
  const auto text = [&](const char* name) { return config.childText(name); };
  // Exactly 1 means yes; other numbers mean no.
  const auto flag = [&](const char* name) { return integerOf(config.childText(name)) == 1; };
  gameVersion = text("GameVersion");
  officialSiteAddress = text("OfficialSiteAddress");
  mobileBindAddress = text("MobileBindAddress");
  pelloqCenter = text("PelloqCenter");
  strategyAddress = text("StrategyAddress");
  bbsAddress = text("BBSAddress");
  loginAddress = text("LoginAddress");
  loginPort = integerOf(text("LoginPort"));
  payAddress = text("PayAddress");
  cardAddress = text("CardAddress");
  cardKey = text("CardKey");
  qqPayAddress = text("QQPayAddress");
  qqAppID = text("QQAppID");
  storeAddress = text("StoreAddress");
  language = text("Language");
  setShowLog(flag("ShowLog"));
  loginSdk = text("LoginSdk");
  containVideo = flag("ContainVideo");
  libraryMode = flag("LibraryMode");
  jpegXRMode = flag("jpegXRMode");
  platform = integerOf(text("Platform"));
  quality = text("Quality");
  qqSendHead = text("QQSendHead");
  cookieMode = flag("CookieMode");
  // Needs loginPort, which was read above.
  setPorts(text("LoginPorts"));
  ResourcePath::initialize(config);
}

void GameConfig::parseServiceConfig(const Xml& config) {
  loginAddress = config.childText("LoginAddress");
  loginPort = integerOf(config.childText("LoginPort"));
  setPorts(config.childText("LoginPorts"));
  // A server can switch the log on but not off: with 0 here, what fromXML or a tester chose stays.
  if (integerOf(config.childText("ShowLog")) == 1) setShowLog(true);
  strategyAddress = config.childText("StrategyAddress");
}

// loginPort comes first and is taken out of its old place: 8001 with "8000,8001,8002" gives 8001,
// 8000, 8002. An empty list leaves loginPort alone in it.
void GameConfig::setPorts(const std::string& list) {
  loginPorts.clear();
  if (!list.empty()) {
    for (const std::string& port : split(list, ',')) loginPorts.push_back(integerOf(port));
  }
  const auto first = std::ranges::find(loginPorts, loginPort);
  if (first != loginPorts.end()) loginPorts.erase(first);
  loginPorts.insert(loginPorts.begin(), loginPort);
}
