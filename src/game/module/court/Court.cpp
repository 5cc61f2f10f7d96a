#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/court/CountryNoticeWindow.h"
#include "game/module/court/CountryPrizeWindow.h"
#include "game/module/court/PalacesCityView.h"
#include "game/module/court/PanelOfficePower.h"
#include "game/module/court/PanelOfficesInfo.h"
#include "game/module/court/PoliticsWindow.h"

void registCourt() {
  ScreenManager::registView<PalacesCityView>(ScreenType::GAMEWORLD_SCREEN,
                                             ScreenViewType::VIEW_PALACES_CITY, Anchor::TopLeft);
  WindowManager::registWindow<PoliticsWindow>(WindowType::WINDOW_GOVER);
  WindowManager::registWindow<CountryPrizeWindow>(WindowType::WINDOW_COUNTRY_PRIZE);
  WindowManager::registWindow<CountryNoticeWindow>(WindowType::WINDOW_COUNTRY_NOTICE);
  WindowManager::registWindow<PanelOfficesInfo>(WindowType::WINDOW_PALACES_OFFICES_INFO,
                                                needs<OfficialGCMessage::GC_SHOW_PALACE>());
  WindowManager::registWindow<PanelOfficePower>(WindowType::WINDOW_OFFICE_POWER);
}
