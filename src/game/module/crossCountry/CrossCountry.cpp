#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/crossCountry/CrossCountryScoreWindow.h"
#include "game/module/crossCountry/CrossCountryWindow.h"

void registCrossCountry() {
  WindowManager::registWindow<CrossCountryWindow>(WindowType::WINDOW_CROSS_COUNTRY_TASK);
  WindowManager::registWindow<CrossCountryScoreWindow>(WindowType::WINDOW_CROSS_COUNTRY_SCORE);
}
