#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/net/protocol/Newbie.h"

void QuestHandler::GC_QUEST_BONUS_RECEIVE_SUCCESS(const std::string&) {
  TipManager::bubble(localText("Quest.sucTip"));
  QuestManager::instance().requestQuestes();
  TutorialModal::instance().lockStage();  // until the new quests are here
}

void QuestHandler::GC_QUEST_FINISH(int questID, const std::string& title,
                                   const List<BonusInfoData>& bonuses, const std::string&) {
  QuestManager::instance().endQuest({questID, title, bonuses});
}

void NewbieHandler::GC_NEXT_NEWBIE_STEP(int, int, const std::string&) {
  QuestManager::instance().runNextStep();
}
