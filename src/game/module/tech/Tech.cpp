#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/tech/TechRejectWindow.h"
#include "game/module/tech/TechWindow.h"

void registTech() {
  WindowManager::registWindow<TechWindow>(WindowType::WINDOW_TECH);
  WindowManager::registWindow<TechRejectWindow>(WindowType::WINDOW_TECH_REGIST,
                                                needs<TechnologyInfoData>());
}
