#include "game/common/model/BattleModelLocator.h"
#include "game/net/protocol/Crossarenaclient.h"

void CrossarenaclientHandler::GC_CROSS_ARENA_FORMATION(const List<Long>& formation,
                                                       const std::string&) {
  BattleModelLocator::getInstance().crossArenaHeros = formation;
}
