#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/roster/ChuZhanWindow.h"
#include "game/module/roster/HeroExchangeEquipWindow.h"
#include "game/module/roster/HeroQuickExchangeEquip.h"

void registRoster() {
  WindowManager::registWindow<HeroExchangeEquipWindow>(WindowType::WINDOW_DIANJIANG);
  WindowManager::registWindow<HeroQuickExchangeEquip>(WindowType::WINDOW_QUICKEXCHANGE,
                                                      needs<Ptr<UserHeroData>>());
  WindowManager::registWindow<ChuZhanWindow>(WindowType::WINDOW_CHUZHAN,
                                             needs<Ptr<UserHeroData>>());
}
