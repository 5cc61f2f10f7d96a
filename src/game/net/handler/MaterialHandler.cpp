#include "framework/bus/NResponder.h"
#include "game/net/protocol/Material.h"

void MaterialHandler::GC_BLACK_MARKET_LIST(const MaterialGCMessage::GC_BLACK_MARKET_LIST& market) {
  NResponder::dispatch(ApplicationCMD::GC_BLACK_MARKET_LIST, market);
  NResponder::dispatch(ApplicationCMD::GC_BLACK_MARKET_CD_TIME_UPDATE, market.leftExchangeCDTime);
}
