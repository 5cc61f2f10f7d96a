// The quests that are offered each day: to take, to change for gold, and to be paid for.
#pragma once

#include "game/component/common/TitleRow.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Daily.h"

class Bonus;
class ScrollText;
class SimpleLabel;
class Star;

class EveryDayMissionWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override { DailyCGMessage::CG_REQUEST_DAILY_QUEST_LIST(); }

 private:
  using DailyItem = TitleRow<DailyQuestInfoData, &DailyQuestInfoData::name>;

  Ptr<GButton> addButton(const char* style, const char* key, Point position,
                         std::function<void(int questID)> request);
  void fill(const List<DailyQuestInfoData>& quests, int freeRefreshCount);
  void showQuest();

  Ptr<GList<DailyItem>> rows_;
  Ptr<Star> stars_;
  Ptr<GLabel> name_, free_, progress_;
  Ptr<ScrollText> desc_;
  Ptr<SimpleLabel> price_;
  Ptr<Bonus> bonus_;
  Ptr<GButton> accept_, refresh_, claim_;
};
