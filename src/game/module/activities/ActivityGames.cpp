#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/ChargeGiftWindow.h"
#include "game/module/activities/FestivalActivityWindow.h"
#include "game/module/activities/LuckyRotaryWindow.h"
#include "game/module/activities/MoneyTreeWindow.h"
#include "game/module/activities/WishPondWindow.h"

void registActivityGames() {
  WindowManager::registWindow<FestivalActivityWindow>(WindowType::WINDOW_FESTIVAL_ACTIVITY);
  WindowManager::registWindow<LuckyRotaryWindow>(WindowType::WINDOW_LUCKY_ROTARY);
  WindowManager::registWindow<ChargeGiftWindow>(WindowType::CHARGE_BOX);
  WindowManager::registWindow<WishPondWindow>(WindowType::WINDOW_WISH_ACTIVITY);
  WindowManager::registWindow<MoneyTreeWindow>(WindowType::WINDOW_MONEYTREE);
}
