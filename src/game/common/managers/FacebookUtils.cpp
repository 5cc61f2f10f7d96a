/*
 * Offers the Facebook login where the global value "hasfb" is "1" and isCheckVersion isn't set;
 * login shows the loading state before it asks the SDK.
 */
#include "game/common/managers/FacebookUtils.h"

#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/model/ServiceModelLocator.h"

bool FacebookUtils::check() {
  return !ServiceModelLocator::getInstance().isCheckVersion &&
         ServiceManager::getGlobalValueByName("hasfb") == "1";
}

void FacebookUtils::login() {
  ScreenManager::setLoadingState(true);
  SDKManager::loginSdk();
}
