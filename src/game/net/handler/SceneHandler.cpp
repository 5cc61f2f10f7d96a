#include "game/common/GameConfig.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ManagerRecharge.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Scene.h"

void SceneHandler::GC_ENTER_GAME(const std::string&) {
  // Who was in a battle when the link broke may have been led back to it already.
  const bool isFighting = ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN &&
                          BattleModelLocator::getInstance().queue.isOpen();
  if (!isFighting) ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
  LoginManager::hideLoading();
  NResponder::dispatch(ApplicationCMD::PING_START);
  if (ManagerRecharge::isIOSRecharge()) ManagerRecharge::listen();
  if (ManagerRecharge::isIOSRecharge() && GameConfig::loginSdk != "osnyios" &&
      GameConfig::loginSdk != "ppIos") {
    ManagerRecharge::requestPurchaseMsg();
  }
  NResponder::dispatch(ApplicationCMD::ON_GAME_ENTER);
}
