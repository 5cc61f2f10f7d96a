#include "game/common/managers/WindowManager.h"
#include "game/module/rewards/DinnerWindow.h"
#include "game/module/rewards/EverydayPrivilegeWindow.h"
#include "game/module/rewards/GiftCodeWindow.h"
#include "game/module/rewards/GiftWindow.h"
#include "game/module/rewards/HourRewardWindow.h"

void registRewards() {
  WindowManager::registWindow<HourRewardWindow>(WindowType::WINDOW_HOURREWARD);
  WindowManager::registWindow<GiftWindow>(WindowType::WINDOW_GIFT);
  WindowManager::registWindow<GiftCodeWindow>(WindowType::WINDOW_GIFTCODE);
  WindowManager::registWindow<DinnerWindow>(WindowType::WINDOW_DINNER);
  WindowManager::registWindow<EverydayPrivilegeWindow>(WindowType::WINDOW_EVERYDAY_PRIVILEGE);
}
