#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/bag/BagWindow.h"
#include "game/module/bag/SuitCompositionAnimation.h"
#include "game/module/bag/SuitCompositionWindow.h"

void registBag() {
  WindowManager::registWindow<BagWindow>(WindowType::WINDOW_BAG);
  WindowManager::registWindow<SuitCompositionWindow>(WindowType::WINDOW_SUIT_COMPOSITION,
                                                     needs<ItemGCMessage::GC_SUIT_INFO>());
  WindowManager::registWindow<SuitCompositionAnimation>(WindowType::WINDOW_SUIT_COM_ANIMATION,
                                                        needs<Ptr<CommonItem>>());
  SuitCompositionAnimation::listen();
}
