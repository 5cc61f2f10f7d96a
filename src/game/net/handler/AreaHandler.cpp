/*
 * Puts the areas and the building queue into the city model; autoLeft is set before the queue, so
 * whoever is told of the new queue finds the count that came with it.
 */
#include "game/common/model/MainModelLocator.h"

void AreaHandler::GC_AREA_LIST(const List<AreaInfoData>& areas, const std::string&) {
  MainModelLocator::instance().setProperty(&MainModelLocator::areaList, areas, Push::Always);
}

void AreaHandler::GC_BUILDING_UPGRADE_QUEUE(int autoLeft,
                                            const List<BuildingUpgradeQueueInfoData>& queueList,
                                            const std::string&) {
  auto& city = MainModelLocator::instance();
  city.setProperty(&MainModelLocator::autoLeft, autoLeft);
  city.setProperty(&MainModelLocator::queueList, queueList, Push::Always);
}
