/*
 * Keeps in the battle model whether the legion button is shown and for which legion, and announces
 * each change. An expedition opens the alert on the world screen or in a country or tribe battle;
 * elsewhere the message has no effect, not even on the button.
 */
#include "framework/bus/NResponder.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"

// A legion has gone to war: a banner over the map, or over the battle that it may join.
void BlocHandler::GC_EXPEDITION_BATTLE(int blocId, const std::string&) {
  const int screen = ScreenManager::currentScreen();
  BattleModelLocator& battle = BattleModelLocator::getInstance();
  const bool isSeen = screen == ScreenType::WORLD_SCREEN ||
                      (screen == ScreenType::BATTLE_SCREEN &&
                       (battle.battleType == BattleType::BATTLE_TYPE_COUNTRY ||
                        battle.battleType == BattleType::BATTLE_TYPE_TRIBE));
  if (!isSeen) return;
  WindowManager::showWindow(WindowType::WINDOW_BLOC_ALERT, {}, WindowManager::Below::Kept);
  // The button goes away when it belongs to the legion that has just left; with the button set for
  // legion 7, an expedition of legion 8 leaves it in place.
  if (battle.showBlocBtnBlocID != blocId) return;
  battle.showBlocBtn = false;
  battle.showBlocBtnBlocID = 0;
  NResponder::dispatch(ApplicationCMD::HIDE_BLOC_BUTTON);
}

void BlocHandler::GC_SHOW_BLOC_BUTTON(int blocId, const std::string&) {
  BattleModelLocator& battle = BattleModelLocator::getInstance();
  battle.showBlocBtn = true;
  battle.showBlocBtnBlocID = blocId;
  NResponder::dispatch(ApplicationCMD::GC_SHOW_BLOC_BUTTON);
}
