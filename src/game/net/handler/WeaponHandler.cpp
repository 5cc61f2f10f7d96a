#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/net/protocol/Weapon.h"

void WeaponHandler::GC_WEAPON_LIST(const List<WeaponInfoData>& weapons,
                                   const std::string& extraInfo) {
  PlayerModelLocator::instance().canInlay = Data::parse(extraInfo).flag("canInlay");
  NResponder::dispatch(ApplicationCMD::GC_WEAPON_LIST, weapons);
}
