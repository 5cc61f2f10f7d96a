#include "game/common/managers/FacebookUtils.h"

#include "game/common/managers/ServiceManager.h"
#include "game/common/model/ServiceModelLocator.h"

bool FacebookUtils::check() {
  return !ServiceModelLocator::getInstance().isCheckVersion &&
         ServiceManager::getGlobalValueByName("hasfb") == "1";
}
