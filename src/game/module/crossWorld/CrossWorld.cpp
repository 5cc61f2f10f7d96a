/*
 * Ties four window types to the classes that build them, so that a caller such as openRewards()
 * can show a window by its type without knowing the class.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/crossWorld/CrossFetchRewardDialog.h"
#include "game/module/crossWorld/CrossServerBattleWindow.h"
#include "game/module/crossWorld/FarArmyDialogs.h"

void registCrossWorld() {
  WindowManager::registWindow<CrossServerBattleWindow>(WindowType::WINDOW_CROSS_RANK);
  WindowManager::registWindow<CrossFetchRewardDialog>(WindowType::WINDOW_CROSS_REWARD);
  WindowManager::registWindow<FarArmyStartDialog>(WindowType::WINDOW_FAR_ARMY_INFO);
  WindowManager::registWindow<FarArmyStartAletDialog>(WindowType::WINDOW_FAR_ARMY_START);
}
