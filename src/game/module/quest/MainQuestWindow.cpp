#include "game/module/quest/MainQuestWindow.h"

#include "game/common/managers/JumpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Panels.h"
#include "game/constant/UINameType.h"

void MainQuestWindow::initialize() {
  TabWindow::initialize();
  makeQuests();
  makeEmpty();
  QuestManager::instance().bind(&QuestManager::mainQuests, this, &MainQuestWindow::fill);
}

void MainQuestWindow::makeQuests() {
  quests_ = add(make<Container>());
  heading(*quests_, "Quest.list", {8, 8}, 290);
  rows_ = quests_->add(list<QuestItem>({266, 420}, vertical(5)), {20, 62});
  rows_->setName(UINameType::RENDER_QUEST_ITEM);
  rows_->on(CHANGED, this, &MainQuestWindow::showQuest);
  quests_->add(image("separate_line", {2, 480}), {306, 10});

  heading(*quests_, "Quest.info", {322, 8}, 560);
  caption(*quests_, "Quest.name", {340, 66});
  name_ = quests_->add(label("black-22", "", {.color = rgb(0xffffff), .maxWidth = 410}), {460, 66});
  caption(*quests_, "Quest.desc", {340, 108});
  desc_ =
      quests_->add(label("black-22", "", {.color = rgb(0xf0e1b6), .maxWidth = 410}), {460, 108});
  desc_->setMarkup(true);
  heading(*quests_, "Quest.rewards", {322, 236}, 560);
  bonus_ = quests_->add(make<Bonus>(), {352, 284});
  go_ = quests_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Quest.road")), {526, 456});
  go_->setName(UINameType::BUTTON_QUEST_ROAD);
  go_->on(TRIGGERED, this, &MainQuestWindow::go);
}

void MainQuestWindow::makeEmpty() {
  empty_ = add(make<Container>());
  heading(*empty_, "Quest.info", {8, 8}, 874);
  empty_->add(image("rw_huawen1"), {30, 70});
  empty_->add(image("rw_huawen2"), {700, 340});
  empty_->add(make<NpcTalker>(), {180, 100})->talk(localText("Quest.completeTip"));
}

void MainQuestWindow::fill(const List<QuestInfoData>& quests) {
  quests_->setVisible(!quests.empty());
  empty_->setVisible(quests.empty());
  rows_->fill(quests);
}

void MainQuestWindow::onOpen() {
  if (rows_->all().size() > 0) rows_->setSelectedIndex(0);
}

void MainQuestWindow::showQuest() {
  const auto quest = rows_->selected();
  name_->setText(quest ? quest->title : "");
  desc_->setText(quest ? quest->description : "");
  bonus_->setData(quest ? quest->bonuses : List<BonusInfoData>());
  go_->setVisible(quest && !quest->guideParameters.empty());
}

void MainQuestWindow::go() {
  const auto quest = rows_->selected();
  WindowManager::hideWindow(WindowType::GROUP_QUEST);
  if (quest) JumpManager::jump(quest->guideParameters);
}
