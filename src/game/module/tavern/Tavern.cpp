#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/tavern/PubWindow.h"

void registTavern() { WindowManager::registWindow<PubWindow>(WindowType::WINDOW_PUB); }
