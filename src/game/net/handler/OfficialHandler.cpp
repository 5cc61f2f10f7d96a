#include "framework/bus/NResponder.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/MainModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Official.h"

namespace {

auto& officalTokens() { return BattleModelLocator::getInstance().officalTokens(WorldType::Home); }

}  // namespace

void OfficialHandler::GC_UPDATE_PALACES(const List<KeyValuePairIntData>& properties,
                                        const std::string&) {
  PlayerModelLocator::instance().updateOfficialAdd(properties);
  MainModelLocator::instance().setProperty(&MainModelLocator::hasPalaces, true);
  NResponder::dispatch(ApplicationCMD::GC_UPDATE_PALACES, properties);
}

void OfficialHandler::GC_SALARY(int currency, int officialSalary, const std::string&) {
  TipManager::bubble(localText("official.labelGet") + CapitalType::getAmount(currency, officialSalary));
  NResponder::dispatch(ApplicationCMD::GC_SALARY);
}

void OfficialHandler::GC_OFFICIAL_TOKEN_LIST(const List<OfficialTokenData>& tokens,
                                             const std::string&) {
  officalTokens().replace(tokens);
}

void OfficialHandler::GC_NEW_OFFICIAL_TOKEN(const Ptr<OfficialTokenData>& token,
                                            const std::string&) {
  officalTokens().add(token);
}

void OfficialHandler::GC_OFFICIAL_TOKEN_EXPIRED(int tokenID, const std::string&) {
  officalTokens().remove(tokenID);
}
