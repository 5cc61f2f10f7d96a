#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Bloc.h"

void BlocHandler::GC_RESPONSE_PANEL(int gold, const std::string& desc, int freeCreateAmount,
                                    int open, const std::string& extraInfo) {
  NResponder::dispatch(ApplicationCMD::GC_RESPONSE_PANEL, gold, desc, freeCreateAmount, open,
                       Data::parse(extraInfo).integer("freeItemId"));
}
