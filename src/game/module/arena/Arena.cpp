#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/arena/ArenaScreen.h"
#include "game/module/arena/ArenaTopMember.h"

void registArena() {
  ScreenManager::registScreen<ArenaScreen>(ScreenType::ARENA_SCREEN);
  WindowManager::registWindow<ArenaTopMember>(WindowType::WINDOW_TOPMEMBER);
}
