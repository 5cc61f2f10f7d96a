
#include "game/common/GameConfig.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/login/AccountDialogs.h"
#include "game/module/login/AccountDialogsTW.h"
#include "game/module/login/CreateRoleScreen.h"
#include "game/module/login/QuickLoginScreen.h"
#include "game/module/login/QuickLoginScreenTW.h"
#include "game/module/login/ServerDialog.h"

void registLogin() {
  if (GameConfig::language == "zh_TW") {
    ScreenManager::registScreen<QuickLoginScreenTW>(ScreenType::QUICK_LOGIN_SCREEN);
  } else {
    ScreenManager::registScreen<QuickLoginScreen>(ScreenType::QUICK_LOGIN_SCREEN);
  }
  ScreenManager::registScreen<CreateRoleScreen>(ScreenType::CREATE_ROLE_SCREEN);
  WindowManager::registWindow<LoginDialog>(WindowType::DIALOG_LOGIN);
  WindowManager::registWindow<CreateAccountDialog>(WindowType::DIALOG_CREATE_ACCOUNT);
  WindowManager::registWindow<ServerDialog>(WindowType::DIALOG_SERVERS);
  WindowManager::registWindow<QuickRegistDialogTW>(WindowType::DIALOG_QUICK_REGIST_TW);
  WindowManager::registWindow<CreateAccountDialogTW>(WindowType::DIALOG_CREATE_ACCOUNT_TW);
  WindowManager::registWindow<ChangePasswordTW>(WindowType::DIALOG_CHANGE_PASSWORD_TW);
}
