#include "framework/bus/NResponder.h"
#include "game/common/model/LvGiftModelLocator.h"

void LvllimitsaleHandler::GC_LIMIT_SALE_PANEL(const List<LimitBonusBagDataShort>& allBags,
                                              const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_LIMIT_SALE_PANEL, allBags);
  LvGiftModelLocator::instance().updateLevelClocks(allBags);
}
