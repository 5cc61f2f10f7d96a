#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/baizhan/BaizhanWindow.h"

void registBaizhan() {
  WindowManager::registWindow<BaizhanWindow>(WindowType::WINDOW_BAIZHAN,
                                             needs<IntentionGCMessage::GC_ANGER_CHOP_INTENTION>());
}
