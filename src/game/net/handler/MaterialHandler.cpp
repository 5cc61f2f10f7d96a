#include "framework/bus/NResponder.h"
#include "game/net/protocol/Material.h"

void MaterialHandler::GC_BLACK_MARKET_LIST(
    const List<BlackMarketExchangeConfigInfoData>& exchangeConfigs, int specialCityID,
    const std::string& specialCityName, int isSpecialCityUnlock, int leftExchangeCDTime,
    const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_BLACK_MARKET_LIST, exchangeConfigs, specialCityID,
                       specialCityName, isSpecialCityUnlock);
  NResponder::dispatch(ApplicationCMD::GC_BLACK_MARKET_CD_TIME_UPDATE, leftExchangeCDTime);
}
