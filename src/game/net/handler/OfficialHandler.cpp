#include "framework/bus/NResponder.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Official.h"

void OfficialHandler::GC_UPDATE_PALACES(const List<KeyValuePairIntData>& properties,
                                        const std::string&) {
  PlayerModelLocator::instance().updateOfficialAdd(properties);
  NResponder::dispatch(ApplicationCMD::GC_UPDATE_PALACES, properties);
}

void OfficialHandler::GC_SALARY(int currency, int officialSalary, const std::string&) {
  TipManager::bubble(localText("official.labelGet") + textOf(officialSalary) +
                     CapitalType::getName(currency));
  NResponder::dispatch(ApplicationCMD::GC_SALARY);
}
