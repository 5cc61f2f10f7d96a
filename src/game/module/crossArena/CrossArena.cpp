#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/crossArena/CrossArenaInformation.h"
#include "game/module/crossArena/CrossArenaRank.h"
#include "game/module/crossArena/CrossArenaRegister.h"
#include "game/module/crossArena/CrossArenaResult.h"
#include "game/module/crossArena/CrossArenaRoad.h"

void registCrossArena() {
  WindowManager::registWindow<CrossArenaRegister>(WindowType::WINDOW_CROSSARENA_REGISTER);
  WindowManager::registWindow<CrossArenaInformation>(WindowType::WINDOW_CROSSARENA_INFORMATION);
  WindowManager::registWindow<CrossArenaResult>(WindowType::WINDOW_CROSSARENA_RESULT);
  WindowManager::registWindow<CrossArenaRank>(WindowType::WINDOW_CROSSARENA_RANK);
  WindowManager::registWindow<CrossArenaRoad>(WindowType::WINDOW_CROSSARENA_ROAD);
}
