/*
 * Registers the adornment window and its two dialogs with the window manager, each under its own
 * type; the dialogs are declared to need an AdornOpening, which tells them the adornment.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/adorn/AdornCarveDialog.h"
#include "game/module/adorn/AdornHuifuDialog.h"
#include "game/module/adorn/AdornWindow.h"

void registAdorn() {
  WindowManager::registWindow<AdornWindow>(WindowType::WINDOW_ADORN);
  WindowManager::registWindow<AdornCarveDialog>(WindowType::WINDOW_ADORN_CARVE,
                                                needs<AdornOpening>());
  WindowManager::registWindow<AdornHuifuDialog>(WindowType::WINDOW_ADORN_HUIFU,
                                                needs<AdornOpening>());
}
