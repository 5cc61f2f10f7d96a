#include "game/common/managers/ScreenManager.h"
#include "game/module/city/AreaCityView.h"
#include "game/module/city/MainCityView.h"

void registCity() {
  ScreenManager::registView<MainCityView>(ScreenType::GAMEWORLD_SCREEN,
                                          ScreenViewType::VIEW_MAIN_CITY, Anchor::TopLeft);
  ScreenManager::registView<AreaCityView>(ScreenType::GAMEWORLD_SCREEN,
                                          ScreenViewType::VIEW_AREA_CITY, Anchor::TopLeft);
}
