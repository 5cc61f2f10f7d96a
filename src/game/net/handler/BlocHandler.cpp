#include "framework/bus/NResponder.h"
#include "game/common/model/BattleModelLocator.h"

void BlocHandler::GC_SHOW_BLOC_BUTTON(int blocId, const std::string&) {
  BattleModelLocator& battle = BattleModelLocator::getInstance();
  battle.showBlocBtn = true;
  battle.showBlocBtnBlocID = blocId;
  NResponder::dispatch(ApplicationCMD::GC_SHOW_BLOC_BUTTON);
}
