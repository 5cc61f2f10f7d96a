// The quests of the story: what is to do, where, and for what.
#pragma once

#include "game/component/common/TitleRow.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Quest.h"

class Bonus;
class ScrollText;

class MainQuestWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  using QuestItem = TitleRow<QuestInfoData, &QuestInfoData::title>;

  void makeQuests();
  void makeEmpty();
  void fill(const List<QuestInfoData>& quests);
  void showQuest();
  void go();

  Ptr<Container> quests_, empty_;
  Ptr<GList<QuestItem>> rows_;
  Ptr<GLabel> name_;
  Ptr<ScrollText> desc_;
  Ptr<Bonus> bonus_;
  Ptr<GButton> go_;
};
