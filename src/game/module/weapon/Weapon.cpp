/*
 * Registers the weapon window under its type with the window manager.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/weapon/WeaponWindow.h"

void registWeapon() { WindowManager::registWindow<WeaponWindow>(WindowType::WINDOW_WEAPON); }
