#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/commerce/CommerceWindow.h"

void registCommerce() { WindowManager::registWindow<CommerceWindow>(WindowType::WINDOW_COMMERCE); }
