#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/gem/GemReturnBox.h"
#include "game/module/gem/GemWindow.h"
#include "game/module/gem/WeaponInlayWindow.h"
#include "game/net/protocol/Weapon.h"

void registGem() {
  WindowManager::registWindow<GemWindow>(WindowType::WINDOW_GEM);
  WindowManager::registWindow<GemReturnBox>(WindowType::WINDOW_JINGSHIRETURN,
                                            needs<GemReturnOpening>());
  WindowManager::registWindow<WeaponInlayWindow>(WindowType::WINDOW_WEAPON_INLAY,
                                                 needs<WeaponInfoData>());
}
