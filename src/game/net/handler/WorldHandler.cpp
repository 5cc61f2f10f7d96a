#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/World.h"

void WorldHandler::GC_START_MOVE(int heroID, int startCityID, int targetCityID, int chestWillOpen,
                                 const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_START_MOVE, heroID, startCityID, targetCityID,
                       chestWillOpen, WorldType::Home);
}

void WorldHandler::GC_STOP_MOVE(int heroID, int currentCityID, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_STOP_MOVE, heroID, currentCityID, WorldType::Home);
}
