#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/income/PanelInComeMode.h"
#include "game/module/income/ResInfoWindow.h"

void registIncome() {
  WindowManager::registWindow<PanelInComeMode>(WindowType::WINDOW_IN_COME);
  WindowManager::registWindow<ResInfoWindow>(WindowType::WINDOW_RES_INFO);
}
