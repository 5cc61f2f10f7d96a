/*
 * Registers the shop and the buy-back window with WindowManager, each under its own window type.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/shop/ReperchaseWindow.h"
#include "game/module/shop/ShopWindow.h"

void registShop() {
  WindowManager::registWindow<ShopWindow>(WindowType::WINDOW_SHOP);
  WindowManager::registWindow<ReperchaseWindow>(WindowType::WINDOW_REPERCHASE);
}
