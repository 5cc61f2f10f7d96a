/*
 * Adds buffs to the world model or removes them, and then sends an event with the same values, so
 * that listeners already find the model changed.
 */
#include "framework/bus/NResponder.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/net/protocol/Buff.h"

void BuffHandler::GC_BUFF_ADD(int targetId, const Ptr<BuffInfoData>& buff, const std::string&) {
  WorldModelLocator::instance().addBuff(targetId, buff);
  NResponder::dispatch(ApplicationCMD::GC_BUFF_ADD, targetId, buff);
}

void BuffHandler::GC_BUFF_REMOVE(int targetId, int buffTmplId, const std::string&) {
  WorldModelLocator::instance().removeBuff(targetId, buffTmplId);
  NResponder::dispatch(ApplicationCMD::GC_BUFF_REMOVE, targetId, buffTmplId);
}
