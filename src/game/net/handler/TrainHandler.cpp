#include "framework/bus/NResponder.h"
#include "game/common/managers/TimerManager.h"
#include "game/constant/ClockType.h"
#include "game/constant/HeroEvents.h"
#include "game/net/protocol/Train.h"

void TrainHandler::GC_UPDATE_TRAIN(int, int leftTime, int leftTotalTime, const std::string&) {
  TimerManager::addClock(ClockType::CLOCK_TRAIN_TOTAL, leftTotalTime);
  TimerManager::addClock(ClockType::CLOCK_TRAIN_ACOUNT, leftTime);
}

void TrainHandler::GC_END_ACCOUNT(int totalEXP, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_TRAIN_END, totalEXP);
}

void TrainHandler::GC_TRAIN_ADDEXP(int exp, int color, const Long& uuid, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_TRAIN_ADD_EXP, exp, color, uuid);
}
