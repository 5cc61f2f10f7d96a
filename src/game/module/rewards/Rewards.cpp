#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/rewards/DailyRewardWindow.h"
#include "game/module/rewards/DinnerWindow.h"
#include "game/module/rewards/EverydayPrivilegeWindow.h"
#include "game/module/rewards/GiftCodeWindow.h"
#include "game/module/rewards/GiftWindow.h"
#include "game/module/rewards/HourRewardWindow.h"
#include "game/module/rewards/LvGiftRewardWindow.h"
#include "game/module/rewards/LvLiftWindow.h"
#include "game/module/rewards/ReWardWindow.h"

void registRewards() {
  WindowManager::registWindow<DailyRewardWindow>(WindowType::WINDOW_DAILYREWARD);
  WindowManager::registWindow<ReWardWindow>(WindowType::WINDOW_REWARD);
  WindowManager::registWindow<HourRewardWindow>(WindowType::WINDOW_HOURREWARD);
  WindowManager::registWindow<GiftWindow>(WindowType::WINDOW_GIFT);
  WindowManager::registWindow<GiftCodeWindow>(WindowType::WINDOW_GIFTCODE);
  WindowManager::registWindow<DinnerWindow>(WindowType::WINDOW_DINNER);
  WindowManager::registWindow<EverydayPrivilegeWindow>(WindowType::WINDOW_EVERYDAY_PRIVILEGE);
  WindowManager::registWindow<LvLiftWindow>(WindowType::WINDOW_LVGIFT);
  WindowManager::registWindow<LvGiftRewardWindow>(WindowType::WINDOW_LVREWARD);
}
