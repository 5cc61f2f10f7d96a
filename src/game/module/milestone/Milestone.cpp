#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/milestone/LevelRewardWindow.h"

void registMilestone() {
  WindowManager::registWindow<WeaponLevelWindow>(WindowType::WINDOW_WEAPON_LEVEL);
  WindowManager::registWindow<ChallengeLevelWindow>(WindowType::WINDOW_CHALLENGE_LEVEL);
}
