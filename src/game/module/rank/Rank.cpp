/*
 * Ties four window types to the classes that WindowManager is to use for them, so it has to run
 * before one of these types is asked for.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/rank/CommonRankWindow.h"
#include "game/module/rank/KillWindow.h"
#include "game/module/rank/OfficialWindow.h"

void registRank() {
  WindowManager::registWindow<KillWindow>(WindowType::WINDOW_KILL);
  WindowManager::registWindow<OfficialWindow>(WindowType::WINDOW_OFFICIAL);
  WindowManager::registWindow<PlayerKillingWindow>(WindowType::WINDOW_PLAYER_KILLING);
  WindowManager::registWindow<AttackCityWindow>(WindowType::WINDOW_ATTACK_CITY);
}
