#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/sacrifice/SacrificeWindow.h"

void registSacrifice() {
  WindowManager::registWindow<SacrificeWindow>(WindowType::WINDOW_SACRIFICE);
}
