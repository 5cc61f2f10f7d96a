/*
 * Binds five activity window ids to the classes that show them, and names with each the message
 * its window needs. registActivities calls the one function here, after that of the other list.
 */
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/ChargeGiftWindow.h"
#include "game/module/activities/FestivalActivityWindow.h"
#include "game/module/activities/LuckyRotaryWindow.h"
#include "game/module/activities/MoneyTreeWindow.h"
#include "game/module/activities/WishPondWindow.h"

void registActivityGames() {
  using News = IntentionGCMessage;
  // Id, class and message have to belong together. The compiler cannot notice a wrong id, since
  // all ids are ints.
  WindowManager::registWindow<FestivalActivityWindow>(WindowType::WINDOW_FESTIVAL_ACTIVITY,
                                                      needs<News::GC_FESTIVAL_INTENTION>());
  WindowManager::registWindow<LuckyRotaryWindow>(WindowType::WINDOW_LUCKY_ROTARY,
                                                 needs<News::GC_ROULETTE_INTENTION>());
  // This id has no WINDOW_ prefix, and its class is named after a gift instead of a box.
  WindowManager::registWindow<ChargeGiftWindow>(WindowType::CHARGE_BOX,
                                                needs<News::GC_GOLD_BOX_INTENTION>());
  WindowManager::registWindow<WishPondWindow>(WindowType::WINDOW_WISH_ACTIVITY,
                                              needs<News::GC_WISH_WELL_INTENTION>());
  WindowManager::registWindow<MoneyTreeWindow>(WindowType::WINDOW_MONEYTREE,
                                               needs<News::GC_MONEY_TREE_PANEL>());
}
