#include "framework/bus/NResponder.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/LateAnswer.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Intention.h"

// An opening that is still on its way takes the newer data, an open window hears the news.
void IntentionHandler::GC_INTENTION_GROUP_OPEN_SERVER(
    const List<IntentionBriefInfoData>& intentionBriefs, const std::string&) {
  if (!WindowManager::isOpen(WindowType::WINDOW_OPEN_SERVER))
    return WindowManager::showWindow(WindowType::WINDOW_OPEN_SERVER, intentionBriefs);
  NResponder::dispatch(ApplicationCMD::GC_INTENTION_GROUP_OPEN_SERVER, intentionBriefs);
}

void IntentionHandler::GC_EGG_INTENTION(const IntentionGCMessage::GC_EGG_INTENTION& eggs) {
  if (isLateAnswer(WindowType::WINDOW_BOMB_EGG)) return;
  if (!WindowManager::isOpen(WindowType::WINDOW_BOMB_EGG))
    return WindowManager::showWindow(WindowType::WINDOW_BOMB_EGG, eggs);
  NResponder::dispatch(ApplicationCMD::GC_BOMBEGG_GETAWARD, eggs.hammerLeft, eggs.hammerDraw);
}

void IntentionHandler::GC_RUSH_UP_LEVEL_INTENTION(
    const IntentionGCMessage::GC_RUSH_UP_LEVEL_INTENTION& rush) {
  WindowManager::showWindow(WindowType::WINDOW_RUSH_ACTIVITY);
  NResponder::dispatch(ApplicationCMD::GC_RUSH_UP_LEVEL_INTENTION, rush);
}

void IntentionHandler::GC_RUSH_UP_LEVEL_INTENTION_REWARD(
    const IntentionGCMessage::GC_RUSH_UP_LEVEL_INTENTION_REWARD& reward) {
  if (isLateAnswer(WindowType::WINDOW_RUSH_ACTIVITY)) return;
  WindowManager::showWindow(WindowType::WINDOW_RUSH_ACTIVITY);
  NResponder::dispatch(ApplicationCMD::GC_RUSH_UP_LEVEL_INTENTION_REWARD, reward);
}
