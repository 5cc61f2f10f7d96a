#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/weaponSoul/WeaponSoulWindow.h"

void registWeaponSoul() {
  WindowManager::registWindow<WeaponSoulWindow>(WindowType::WINDOW_WEAPONSOUL);
}
