#include "game/module/main/GameWorldScreen.h"

#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/constant/WindowType.h"
#include "game/module/main/Hud.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Player.h"

namespace {

constexpr int ASKS_FOR_ACCOUNT = 74;  // the level from which a quick account is a risk

}  // namespace

void GameWorldScreen::initialize() {
  Screen::initialize();
  ActivityManager::instance().initialize();
  QuestManager::instance().initialize();
  // From now on it warns whoever turns questions about gold off.
  WindowManager::setCurrentWindow(WindowType::WINDOW_SETTING);
  WindowManager::hideWindow(WindowType::WINDOW_SETTING);
  SDKManager::initGame();
  Hud::build();
}

void GameWorldScreen::onOpen() {
  const auto* opening = data<ViewOpening>();
  views().setCurrentView(opening && opening->viewType != 0 ? opening->viewType
                                                           : ScreenViewType::VIEW_MAIN_CITY);
  auto& player = PlayerModelLocator::instance();
  if (std::exchange(player.isSwitchAccount, false)) {
    PlayerCGMessage::CG_LOGIN_BRAND_NEW();
    CommonCGMessage::CG_POP_MESSAGE();
  }
  ActivityManager::instance().requestActivities();
  QuestManager::instance().requestQuestes();
  if (player.level >= ASKS_FOR_ACCOUNT) {
    LoginManager::checkQuickUser(localText("login.quickUserTipTwo"));
  }
  if (KakaoSdkManager::isEdition()) KakaoSdkManager::getInstance().reportKakaoInfo();
}
