#include "game/module/quest/QuestBonusWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Panels.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/net/MessageManager.h"

QuestBonusWindow::QuestBonusWindow() : Dialog(localText("Quest.rewards")) {}

void QuestBonusWindow::initialize() {
  Dialog::initialize();
  closeBtn->removeFromParent();
  caption(*this, "Quest.name", {40, 72});
  name_ = add(label("black-22", "", {.color = rgb(0xffffff), .maxWidth = 360}), {150, 72});
  caption(*this, "Quest.rewards", {40, 112});
  add(image("dialog_line", {464, 0}), {40, 138});
  bonus_ = add(make<Bonus>(), {22, 154});
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Quest.getRewards")), {196, 314})
      ->on(TRIGGERED, this, &Window::hide);
}

void QuestBonusWindow::onData() {
  const auto* reward = data<QuestReward>();
  if (!reward) return;
  questID_ = reward->questID;
  name_->setText(reward->title);
  bonus_->setData(reward->bonuses);
  SoundModelLocator::playSound(SoundType::SOUND_TASKCOMPLETE);
}

void QuestBonusWindow::onClose() {
  if (!MessageManager::instance().connected()) return;
  QuestCGMessage::CG_RECEIVE_QUEST_BONUS(questID_);
  TutorialModal::instance().lockStage();  // until the new quests are here
}
