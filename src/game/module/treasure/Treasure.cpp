#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/treasure/TreasureWindow.h"

void registTreasure() { WindowManager::registWindow<TreasureWindow>(WindowType::WINDOW_TREASURE); }
