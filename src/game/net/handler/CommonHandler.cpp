#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Common.h"

void CommonHandler::GC_PING(int clientTimestamp, int serverTimestamp, const std::string&) {
  NResponder::dispatch(ApplicationCMD::PING, clientTimestamp, serverTimestamp);
}
