#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/setting/SecurityWindow.h"
#include "game/module/setting/SettingWindow.h"
#include "game/module/setting/StrategyWindow.h"
#include "game/module/setting/XgPushSettingWindow.h"
#include "game/net/protocol/Common.h"

void registSetting() {
  WindowManager::registWindow<SettingWindow>(WindowType::WINDOW_SETTING);
  WindowManager::registWindow<XgPushSettingWindow>(WindowType::WINDOW_XG_PUSH_SETTING);
  WindowManager::registWindow<SecurityWindow>(WindowType::WINDOW_SECURITY,
                                              needs<CommonGCMessage::GC_LOCAL_STRVERIFY>());
  WindowManager::registWindow<StrategyWindow>(WindowType::WINDOW_STRATEGY);
}
