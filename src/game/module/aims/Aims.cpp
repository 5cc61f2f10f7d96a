#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/aims/AimsLevelWindow.h"
#include "game/module/aims/AimsLoginWindow.h"

void registAims() {
  WindowManager::registWindow<AimsLoginWindow>(WindowType::WINDOW_LOGINAIMS_AWARD);
  WindowManager::registWindow<AimsLevelWindow>(WindowType::WINDOW_LEVELAIMS_AWARD);
}
