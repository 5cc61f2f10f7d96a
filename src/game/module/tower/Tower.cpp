#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/tower/ShiLianTaWindow.h"

void registTower() { WindowManager::registWindow<ShiLianTaWindow>(WindowType::WINDOW_SHI_LIAN_TA); }
