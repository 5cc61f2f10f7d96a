#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/wash/WashWindow.h"

void registWash() { WindowManager::registWindow<WashWindow>(WindowType::WINDOW_WASH); }
