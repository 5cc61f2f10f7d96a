#include "framework/bus/NResponder.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/net/protocol/Slave.h"

void SlaveHandler::GC_SLAVE_CAMP_INFO(int campLevel, const std::string& name, int color,
                                      int dailyCatchMax, int campFormula,
                                      const std::string& campFormulaName, const std::string&) {
  auto& slaves = SlaveModelLocator::instance();
  slaves.campFormula = campFormula;
  slaves.setProperty(&SlaveModelLocator::campLevel, campLevel);
  NResponder::dispatch(ApplicationCMD::GC_SLAVE_CAMP_INFO, campLevel, name, color, dailyCatchMax,
                       campFormula, campFormulaName);
}

void SlaveHandler::GC_SLAVE_ESCAPE_TIME(const Long& heroId, int escapeTime, const std::string&) {
  SlaveModelLocator::instance().setEscapeTime(heroId, escapeTime);
  NResponder::dispatch(ApplicationCMD::GC_SLAVE_ESCAPE_TIME, heroId, escapeTime);
}
