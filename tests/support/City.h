// The game as far as its main screen, on the real edition's pictures.
#pragma once

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/module/Modules.h"
#include "support/Look.h"
#include "support/Packs.h"
#include "support/Talk.h"

// False where `tools/edition` has not run.
inline bool enterCity() {
  if (!usePacks("zh_CN")) return false;
  StageManager::prepare(960, 640);
  StageManager::startup();
  WindowManager::forgetWindows();
  registModules();
  WindowManager::initialize();
  TipManager::initialize();
  LoginModelLocator::instance().dataEventtip.reset();  // nothing waits for the player
  PlayerModelLocator::instance().outActivity_OpenEbale = false;
  ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
  const auto isHome = [] {
    return ScreenManager::isOpen(ScreenType::GAMEWORLD_SCREEN) &&
           ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)
               ->views()
               .isOpen(ScreenViewType::VIEW_MAIN_CITY);
  };
  return until(isHome, 5ms, 60s);  // on a busy machine
}

inline void leaveCity() {
  SoundManager::getInstance().stopAllSounds();  // also those that are still read
  WindowManager::hideAllWindow();
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);
  WindowManager::forgetWindows();
  for (const Layer layer : {Layer::Top, Layer::Tip}) LayerManager::getLayer(layer).removeAll();
  TipManager::setView(nullptr);
  LocaleManager::setLang({});
}
