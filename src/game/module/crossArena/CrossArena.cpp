/*
 * Registers the windows of the arena between servers with WindowManager, each under its own
 * WindowType. Four of them name, through needs, the server message that their onData reads. The
 * road window names none, because it requests its brief when it opens and listens for it.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/crossArena/CrossArenaInformation.h"
#include "game/module/crossArena/CrossArenaRank.h"
#include "game/module/crossArena/CrossArenaRegister.h"
#include "game/module/crossArena/CrossArenaResult.h"
#include "game/module/crossArena/CrossArenaRoad.h"

void registCrossArena() {
  using News = CrossarenaclientGCMessage;
  // The message named here must be the one the window passes to data in its onData.
  WindowManager::registWindow<CrossArenaRegister>(WindowType::WINDOW_CROSSARENA_REGISTER,
                                                  needs<News::GC_REGIST_PANEL>());
  WindowManager::registWindow<CrossArenaInformation>(WindowType::WINDOW_CROSSARENA_INFORMATION,
                                                     needs<News::GC_CONTEST_PANEL>());
  WindowManager::registWindow<CrossArenaResult>(WindowType::WINDOW_CROSSARENA_RESULT,
                                                needs<News::GC_ROUND_CONTEST_PANEL>());
  WindowManager::registWindow<CrossArenaRank>(WindowType::WINDOW_CROSSARENA_RANK,
                                              needs<News::GC_CROSS_ARENA_RANK_PANEL>());
  WindowManager::registWindow<CrossArenaRoad>(WindowType::WINDOW_CROSSARENA_ROAD);
}
