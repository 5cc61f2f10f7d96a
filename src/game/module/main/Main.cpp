
#include "game/common/managers/ScreenManager.h"
#include "game/module/main/GameWorldScreen.h"

void registMain() {
  ScreenManager::registScreen<GameWorldScreen>(ScreenType::GAMEWORLD_SCREEN);
  ScreenManager::registView<MainCityView>(ScreenType::GAMEWORLD_SCREEN,
                                          ScreenViewType::VIEW_MAIN_CITY, Anchor::TopLeft);
}
