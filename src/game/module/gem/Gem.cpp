#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/gem/GemReturnBox.h"
#include "game/module/gem/GemWindow.h"
#include "game/module/gem/WeaponInlayWindow.h"

void registGem() {
  WindowManager::registWindow<GemWindow>(WindowType::WINDOW_GEM);
  WindowManager::registWindow<GemReturnBox>(WindowType::WINDOW_JINGSHIRETURN);
  WindowManager::registWindow<WeaponInlayWindow>(WindowType::WINDOW_WEAPON_INLAY);
}
