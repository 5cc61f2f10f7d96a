#include "game/common/managers/ScreenManager.h"
#include "game/module/main/GameWorldScreen.h"

void registMain() { ScreenManager::registScreen<GameWorldScreen>(ScreenType::GAMEWORLD_SCREEN); }
