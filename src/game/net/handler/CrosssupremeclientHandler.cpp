#include "game/common/model/SupremeModelLocator.h"
#include "game/net/protocol/Crosssupremeclient.h"

void CrosssupremeclientHandler::GC_CROSS_SUPREME_FORMATION(
    int id, int myself, const List<Long>& formation, const List<BattleRoleInfoData>& battleRoles,
    const std::string&) {
  SupremeModelLocator& supreme = SupremeModelLocator::instance();
  supreme.formationId = id;
  supreme.formationIsSelf = myself == 1;
  supreme.formationHeros = supreme.formationIsSelf ? formation : List<Long>();
  supreme.formationTop = supreme.formationIsSelf ? List<BattleRoleInfoData>() : battleRoles;
}
