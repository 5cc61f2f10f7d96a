#include "game/common/model/MainModelLocator.h"

void AreaHandler::GC_BUILDING_UPGRADE_QUEUE(int,
                                            const List<BuildingUpgradeQueueInfoData>& queueList,
                                            const std::string&) {
  auto& city = MainModelLocator::instance();
  city.setProperty(&MainModelLocator::queueList, queueList, Push::Always);
}
