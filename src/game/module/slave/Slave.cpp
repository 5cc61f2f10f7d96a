#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/slave/OneKeySlaveWindow.h"
#include "game/module/slave/SlaveWindow.h"

void registSlave() {
  WindowManager::registWindow<SlaveWindow>(WindowType::WINDOW_SLAVE);
  WindowManager::registWindow<OneKeySlaveWindow>(WindowType::WINDOW_ONKET_SLAVE);
}
