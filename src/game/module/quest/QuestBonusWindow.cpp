#include "game/module/quest/QuestBonusWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Panels.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/module/quest/Rewards.h"
#include "game/net/MessageManager.h"

QuestBonusWindow::QuestBonusWindow() : Dialog(localText("Quest.rewards")) {}

void QuestBonusWindow::initialize() {
  Dialog::initialize();
  closeBtn->removeFromParent();
  caption(*this, "Quest.name", {32, 65});
  name_ = add(label("black-24", "", {.color = ColorUtil::WHITE, .maxWidth = 370}), {142, 64});
  name_->setShrinks(true);
  caption(*this, "Quest.rewards", {32, 100});
  add(image("dialog_line", {380, 0}), {132, 114});
  bonus_ = litRewards(*this, {24, 138}, 496);
  const auto claim =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Quest.getRewards")), {196, 303});
  claim->setWary();  // of the reward before
  claim->on(TRIGGERED, this, &Window::hide);
  escapePresses(*claim);
}

void QuestBonusWindow::onData() {
  const auto* reward = data<QuestReward>();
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
