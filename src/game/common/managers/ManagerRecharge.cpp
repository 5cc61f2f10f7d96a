#include "game/common/managers/ManagerRecharge.h"

#include <algorithm>

#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/net/protocol/Charge.h"

bool ManagerRecharge::isIOSRecharge() {
  return SystemManager::isIOS() && ServiceModelLocator::getInstance().rechargeType == 1;
}

void ManagerRecharge::requestPurchaseMsg() {
  constexpr const char* OTHER_STORES[] = {"iosxy", "ppIos", "iositools", "ioshaima",
                                          "iosky", "iospp", "iosi4",     "iostongbutui"};
  if (std::ranges::count(OTHER_STORES, GameConfig::loginSdk)) return;
  const std::string& app = ApplicationManager::appID;
  ChargeCGMessage::CG_IOS_CHARGE_KINDS(app.substr(0, app.find(".debug")),
                                       ApplicationManager::appVersionName);
}
