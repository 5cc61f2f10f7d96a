#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Cross.h"

namespace {
constexpr int NO_CHEST = -1;
}  // namespace

void CrossHandler::GC_CROSS_START_MOVE(int heroID, int startCityID, int targetCityID,
                                       const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_START_MOVE, heroID, startCityID, targetCityID, NO_CHEST,
                       WorldType::Cross);
}

void CrossHandler::GC_CROSS_STOP_MOVE(int heroID, int currentCityID, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_STOP_MOVE, heroID, currentCityID, WorldType::Cross);
}
