/*
 * Registers the expedition's two windows, the gift box together with the chest message whose data
 * it reads when it is filled.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/expedition/ExpeditionGiftBoxWindow.h"
#include "game/module/expedition/ExpeditionWindow.h"
#include "game/net/protocol/Expedition.h"

void registExpedition() {
  WindowManager::registWindow<ExpeditionWindow>(WindowType::WINDOW_EXPEDITION);
  WindowManager::registWindow<ExpeditionGiftBoxWindow>(
      WindowType::WINDOW_EXPEDITION_GIFTBOX, needs<ExpeditionGCMessage::GC_CHESTS_PANEL>());
}
