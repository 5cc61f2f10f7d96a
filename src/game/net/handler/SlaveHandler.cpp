#include "game/common/model/SlaveModelLocator.h"
#include "game/net/protocol/Slave.h"

void SlaveHandler::GC_SLAVE_CAMP_INFO(int campLevel, const std::string&, int, int, int campFormula,
                                      const std::string&, const std::string&) {
  auto& slaves = SlaveModelLocator::instance();
  slaves.setProperty(&SlaveModelLocator::campLevel, campLevel);
  slaves.campFormula = campFormula;
}

void SlaveHandler::GC_SLAVE_ESCAPE_TIME(const Long& heroId, int escapeTime, const std::string&) {
  SlaveModelLocator::instance().setEscapeTime(heroId, escapeTime);
}
