#include "game/common/managers/WindowManager.h"
#include "game/common/world/WorldSheets.h"
#include "game/constant/WindowType.h"
#include "game/module/country/CountryWindow.h"
#include "game/module/country/InvestWindow.h"
#include "game/module/country/TribeForeignWindow.h"
#include "game/module/country/TribeWindows.h"

void registCountry() {
  WindowManager::registWindow<CountryWindow>(WindowType::WINDOW_COUNTRY);
  WindowManager::registWindow<InvestWindow>(WindowType::WINDOW_INVEST);
  WindowManager::registWindow<TribeWindow>(WindowType::WINDOW_WAR);
  WindowManager::registWindow<TribeTrialWindow>(WindowType::WINDOW_TRIBE_TRIAL);
  WindowManager::registWindow<TribeForeignWindow>(WindowType::WINDOW_RIBE_FOREIGN,
                                                  needs<Ptr<WorldCity>>());
}
