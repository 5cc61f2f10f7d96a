/*
 * Registers the medal and drill windows under their types, so that they can be opened without
 * naming their classes.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/drill/MedalBoxPanel.h"
#include "game/module/drill/MedalWindow.h"
#include "game/module/drill/YanWuWindow.h"
#include "game/module/drill/YanwuSelectHeroDialog2.h"

void registDrill() {
  WindowManager::registWindow<MedalWindow>(WindowType::WINDOW_MEDAL);
  // Its onData() counts on having the offer, hence the message named here as needed.
  WindowManager::registWindow<MedalBoxPanel>(
      WindowType::WINDOW_MEDAL_BOX, needs<AchievementGCMessage::GC_ACHIEVEMENT_EXTRA_BOX_SHOW>());
  WindowManager::registWindow<YanWuWindow>(WindowType::WINDOW_YANWU);
  WindowManager::registWindow<YanwuSelectHeroDialog2>(WindowType::WINDOW_YANWU_SELECT_HERO);
}
