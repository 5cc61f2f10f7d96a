#include "game/module/quest/MainQuestWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/JumpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/quest/Rewards.h"

void MainQuestWindow::initialize() {
  TabWindow::initialize();
  makeQuests();
  makeEmpty();
  QuestManager::instance().bind(&QuestManager::mainQuests, this, &MainQuestWindow::fill);
}

void MainQuestWindow::makeQuests() {
  constexpr float LEFT = 336, WIDTH = 581, VALUES = LEFT + 126;
  quests_ = add(make<Container>());
  heading(*quests_, "Quest.list", {24, 10}, 290);
  rows_ = quests_->add(list<QuestItem>({266, 420}, vertical(5)), {36, 62});
  rows_->setName(UINameType::RENDER_QUEST_ITEM);
  rows_->on(CHANGED, this, &MainQuestWindow::showQuest);

  heading(*quests_, "Quest.info", {LEFT, 10}, WIDTH);
  caption(*quests_, "Quest.name", {LEFT + 12, 63});
  name_ = quests_->add(label("black-24", "", {.color = ColorUtil::WHITE, .maxWidth = WIDTH - 138}),
                       {VALUES, 62});
  name_->setShrinks(true);
  caption(*quests_, "Quest.desc", {LEFT + 12, 102});
  desc_ = quests_->add(make<ScrollText>(Point{WIDTH - 138, 98}, "black-22"), {VALUES, 102});
  heading(*quests_, "Quest.rewards", {LEFT, 206}, WIDTH);
  bonus_ = litRewards(*quests_, {LEFT, 256}, WIDTH);
  go_ = quests_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Quest.road")), {752, 426});
  go_->setName(UINameType::BUTTON_QUEST_ROAD);
  go_->on(TRIGGERED, this, &MainQuestWindow::go);
}

void MainQuestWindow::makeEmpty() {
  empty_ = add(make<Container>());
  heading(*empty_, "Quest.info", {24, 10}, 893);
  empty_->add(image("rw_huawen1"), {46, 70});
  empty_->add(image("rw_huawen2"), {690, 330});
  const auto scene = empty_->add(make<Container>(), {24, 50});
  scene->setClip(Rect{0, 0, 893, 456});
  scene->add(make<NpcTalker>(), {196, 50})->talk(localText("Quest.completeTip"));
}

void MainQuestWindow::fill(const List<QuestInfoData>& quests) {
  quests_->setVisible(!quests.empty());
  empty_->setVisible(quests.empty());
  rows_->fill(quests);
}

void MainQuestWindow::onOpen() {
  rows_->setScrollPosition({});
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
