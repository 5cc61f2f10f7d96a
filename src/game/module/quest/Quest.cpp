
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/quest/EveryDayMissionWindow.h"
#include "game/module/quest/MainQuestWindow.h"
#include "game/module/quest/NoticeWindows.h"
#include "game/module/quest/QuestBonusWindow.h"

void registQuest() {
  WindowManager::registWindow<MainQuestWindow>(WindowType::WINDOW_QUEST_MAIN);
  WindowManager::registWindow<EveryDayMissionWindow>(WindowType::WINDOW_QUEST_MISSION);
  WindowManager::registWindow<QuestBonusWindow>(WindowType::WINDOW_QUEST_REWARD,
                                                needs<QuestReward>());
  WindowManager::registWindow<EventTipWindow>(WindowType::WINDOW_EVENTTIP);
  WindowManager::registWindow<ActivityWindow>(WindowType::WINDOW_ACTIVITY);
}
