#include "framework/bus/NResponder.h"
#include "game/common/ColorUtil.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/net/protocol/Slave.h"

void SlaveHandler::GC_SLAVE_CAMP_INFO(const SlaveGCMessage::GC_SLAVE_CAMP_INFO& camp) {
  auto& slaves = SlaveModelLocator::instance();
  slaves.campColor = ColorUtil::getColorByQuality(camp.color);
  slaves.campFormulaName = camp.campFormulaName;
  slaves.setProperty(&SlaveModelLocator::campFormula, camp.campFormula);
  slaves.setProperty(&SlaveModelLocator::campLevel, camp.campLevel);
  NResponder::dispatch(ApplicationCMD::GC_SLAVE_CAMP_INFO, camp);
}

void SlaveHandler::GC_SLAVE_ESCAPE_TIME(const Long& heroId, int escapeTime, const std::string&) {
  SlaveModelLocator::instance().setEscapeTime(heroId, escapeTime);
  NResponder::dispatch(ApplicationCMD::GC_SLAVE_ESCAPE_TIME, heroId, escapeTime);
}
