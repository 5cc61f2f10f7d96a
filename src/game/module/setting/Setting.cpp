#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/setting/SecurityWindow.h"
#include "game/module/setting/SettingWindow.h"
#include "game/module/setting/StrategyWindow.h"
#include "game/module/setting/XgPushSettingWindow.h"

void registSetting() {
  WindowManager::registWindow<SettingWindow>(WindowType::WINDOW_SETTING);
  WindowManager::registWindow<XgPushSettingWindow>(WindowType::WINDOW_XG_PUSH_SETTING);
  WindowManager::registWindow<SecurityWindow>(WindowType::WINDOW_SECURITY);
  WindowManager::registWindow<StrategyWindow>(WindowType::WINDOW_STRATEGY);
}
