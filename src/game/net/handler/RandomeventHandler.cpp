#include "game/common/model/WorldModelLocator.h"
#include "game/net/protocol/Randomevent.h"

// Until the map was entered nobody could answer them; the server tells them anew then.

void RandomeventHandler::GC_EVENT_INFOS(const List<EventInfoData>& eventInfos, const std::string&) {
  auto& map = WorldModelLocator::instance();
  if (map.refreshTime > 0) map.updateRandomEventData(eventInfos);
}

void RandomeventHandler::GC_EVENT_FINISH(int cityId, int, const std::string&) {
  WorldModelLocator::instance().clearRandomEvent(cityId);
}
