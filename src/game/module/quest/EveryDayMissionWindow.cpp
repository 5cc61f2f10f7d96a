#include "game/module/quest/EveryDayMissionWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"
#include "game/component/common/Payment.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/module/quest/Rewards.h"

namespace {

constexpr int MOST_STARS = 5;
}  // namespace

void EveryDayMissionWindow::initialize() {
  TabWindow::initialize();
  constexpr float LEFT = 336, WIDTH = 581, VALUES = LEFT + 126;
  heading(*this, "Quest.list", {24, 10}, 290);
  rows_ = add(list<DailyItem>({266, 420}, vertical(5)), {36, 62});
  rows_->setName(UINameType::RENDER_QUEST_ITEM);
  rows_->on(CHANGED, this, &EveryDayMissionWindow::showQuest);

  heading(*this, "Quest.info", {LEFT, 10}, WIDTH);
  name_ = add(label("black-24", "", {.color = ColorUtil::WHITE, .maxWidth = 380}), {LEFT + 12, 56});
  name_->setShrinks(true);
  caption(*this, "EveryDayMission.star", {LEFT + 12, 89});
  stars_ = add(make<Star>(), {VALUES, 88});
  stars_->maxStar = MOST_STARS;
  caption(*this, "EveryDayMission.finish", {LEFT + 12, 118});
  progress_ = add(label("black-22", "", {.color = ColorUtil::WHITE}), {VALUES, 118});
  desc_ = add(make<ScrollText>(Point{WIDTH - 24, 56}), {LEFT + 12, 148});
  free_ = add(label("black-20", "",
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 190}),
              {733, 58});
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-20"}), {796, 56});
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, 10);
  refresh_ = addButton(StyleManager::STYLE_BUTTON_YELLOW, "EveryDayMission.rush", {752, 90},
                       [this](int questID) {
                         pay(*refresh_, ConsumeType::DAILY_MISSION, {questID},
                             {.until = ApplicationCMD::GC_DAILY_QUEST_LIST});
                       });
  heading(*this, "EveryDayMission.reward", {LEFT, 206}, WIDTH);
  bonus_ = litRewards(*this, {LEFT, 256}, WIDTH);
  accept_ = addButton(StyleManager::STYLE_BUTTON_GREEN, "EveryDayMission.getm", {586, 426},
                      [this](int questID) {
                        awaitAnswer(*accept_, DailyCGMessage::CG_RECEIVE_DAILY_QUEST(questID),
                                    ApplicationCMD::GC_DAILY_QUEST_LIST);
                      });
  claim_ = addButton(
      StyleManager::STYLE_BUTTON_GREEN, "playerKilling.receive", {752, 426}, [this](int questID) {
        awaitPrize(*claim_, DailyCGMessage::CG_RECEIVE_DAILY_QUEST_BONUS(questID),
                   ApplicationCMD::GC_DAILY_QUEST_LIST, picturesOf(rows_->selected()->bonuses));
      });
  showQuest();
  always(ApplicationCMD::GC_DAILY_QUEST_LIST, &EveryDayMissionWindow::fill);
}

Ptr<GButton> EveryDayMissionWindow::addButton(const char* style, const char* key, Point position,
                                              std::function<void(int questID)> request) {
  const auto made = add(button(style, localText(key)), position);
  made->on(TRIGGERED, this, [this, request] {
    if (const auto quest = rows_->selected()) request(quest->questID);
  });
  return made;
}

void EveryDayMissionWindow::fill(const List<DailyQuestInfoData>& quests, int freeRefreshCount) {
  free_->setText(StringUtil::substitute(localText("EveryDayMission.free"), freeRefreshCount));
  free_->setVisible(freeRefreshCount != 0);
  price_->setVisible(freeRefreshCount == 0);
  if (quests.empty()) return;
  const int selected = std::max(0, rows_->selectedIndex());
  rows_->fill(quests, Select::None);
  rows_->setSelectedIndex(selected < rows_->all().size() ? selected : -1);
}

void EveryDayMissionWindow::showQuest() {
  const auto quest = rows_->selected();
  for (const auto& button : {accept_, refresh_, claim_}) button->setEnabled(quest != nullptr);
  if (!quest) return;
  name_->setText(quest->name);
  desc_->setText(quest->description);
  bonus_->setData(quest->bonuses);
  stars_->setStar(quest->questID % 10);
  progress_->setText(textOf(std::min(quest->curCount, quest->requestCount)) + "/" +
                     textOf(quest->requestCount));
  const bool isAccepted = quest->isAccept != 0, isPaid = quest->isBonusReceived != 0;
  accept_->setText(localText(isAccepted ? "EveryDayMission.accepted" : "EveryDayMission.getm"));
  accept_->setEnabled(!isAccepted);
  accept_->setVisible(!isPaid);
  refresh_->setEnabled(!isAccepted);
  const bool isFinished = quest->isFinished != 0;
  claim_->setText(
      localText(isFinished && isPaid ? "playerKilling.hadReceive" : "playerKilling.receive"));
  claim_->setEnabled(isFinished && !isPaid);
}
