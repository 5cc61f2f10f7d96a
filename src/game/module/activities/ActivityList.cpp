/*
 * Binds six activity window ids to their window classes. Three of them also name the data they
 * need, and the other three are registered with the id alone. registActivities calls this list
 * first.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/BombEggWindow.h"
#include "game/module/activities/ExcitingActivityWindow.h"
#include "game/module/activities/ExcitingIntroWindow.h"
#include "game/module/activities/OpenServerEventWindow.h"
#include "game/module/activities/RushWindow.h"
#include "game/module/activities/TemporaryShopWindow.h"

void registActivityList() {
  WindowManager::registWindow<ExcitingActivityWindow>(WindowType::WINDOW_EXCITINGACTIVITY);
  WindowManager::registWindow<ExcitingIntroWindow>(WindowType::WINDOW_EXCITING_INTRO);
  // What is needed here is given as a type, a list of IntentionBriefInfoData, and not as a member
  // of IntentionGCMessage as for the egg and the shop.
  WindowManager::registWindow<OpenServerEventWindow>(WindowType::WINDOW_OPEN_SERVER,
                                                     needs<List<IntentionBriefInfoData>>());
  WindowManager::registWindow<BombEggWindow>(WindowType::WINDOW_BOMB_EGG,
                                             needs<IntentionGCMessage::GC_EGG_INTENTION>());
  WindowManager::registWindow<RushWindow>(WindowType::WINDOW_RUSH_ACTIVITY);
  WindowManager::registWindow<TemporaryShopWindow>(WindowType::WINDOW_TEMPORARY_SHOP,
                                                   needs<IntentionGCMessage::GC_TEMPORARY_SHOP>());
}
