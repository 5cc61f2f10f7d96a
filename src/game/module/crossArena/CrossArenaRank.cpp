/*
 * Shows a ranking in two tables, the leaders above and those around the player below, with his own
 * rank, its coupons and a button to claim them. For each panel, onData has showRows divide list
 * and height between the tables and showClaim set the button. The kind of ranking is kept in
 * panel_ until onClose, which decides by it, and by whether the clock ran out, if the contest is
 * asked for again.
 */
#include "game/module/crossArena/CrossArenaRank.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr float LEFT = 28, TOP = 10, HEIGHT = 422, ROW = 42, GAP = 4, MOST_AROUND = 5;
constexpr int AFTER_ROUND = 2, WITH_TIME = 3;  // kinds of rankings that lead back to the contest
constexpr int NONE = 0, CLAIMABLE = 1, CLAIMED = 2;

Ptr<Table<ContestantInfoData>> board(float height, TableStyle::Heads heads) {
  // Both tables get the same columns, so they line up and read as one; only height and heads
  // differ.
  return table<ContestantInfoData>(
      height,
      {{"CrossAreana.rank", 92, &ContestantInfoData::rank},
       {"CrossAreana.country", 100, &ContestantInfoData::countryName},
       {"CrossAreana.level", 92, &ContestantInfoData::level},
       {"CrossAreana.role", 250, &ContestantInfoData::playerName},
       {"CrossAreana.server", 220, &ContestantInfoData::serverName},
       {"CrossAreana.coin", 130, &ContestantInfoData::score}},
      {.medal = &ContestantInfoData::rank,
       .isOwn = [](const ContestantInfoData& one) { return one.rank == CrossArenaRank::rank; },
       .style = {.stripes = TableStyle::Stripes::LightFirst, .heads = heads, .row = ROW}});
}

}  // namespace

void CrossArenaRank::initialize() {
  TabWindow::initialize();
  all_ = add(board(HEIGHT, TableStyle::Heads::Shown), {LEFT, TOP});
  // Position and height are provisional, as showRows sets both with each panel.
  around_ = add(board(ROW, TableStyle::Heads::None), {LEFT, TOP});
  const auto line = [this](float x) {
    return add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = 320}), {x, 447});
  };
  ownRank_ = line(40);
  ownRank_->setTitle(localText("CrossAreana.oneRank"));
  reward_ = line(340);
  reward_->setTitle(localText("CrossAreana.award"));
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {752, 436});
  claim_->setName(UINameType::CROSSARENA_REGISTER);
  claim_->setVisible(false);  // until the ranking is told
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, CrossarenaclientCGMessage::CG_DRAW_CROSS_ARENA_RANK_REWARD());
  });
}

void CrossArenaRank::onData() {
  const auto* told = data<CrossarenaclientGCMessage::GC_CROSS_ARENA_RANK_PANEL>();
  if (!told) return;
  const Data extra = Data::parse(told->extraInfo);
  panel_ = extra.integer("panel");
  // Stored before the rows are filled, because isOwn compares each row's rank with it.
  rank = told->rank;
  showRows(told->contestants, extra.integer("relativeCount"));
  // A negative coupon counts as unranked even if inRank is set, while 0 means ranked without a
  // reward.
  const bool isRanked = told->inRank != 0 && told->coupon >= 0,
             hasReward = isRanked && told->coupon > 0;
  ownRank_->setText(isRanked ? textOf(rank) : localText("CrossAreana.noRank"));
  reward_->setText(hasReward ? "+" + NumberFormatter::formatRound(told->coupon)
                             : localText("CrossAreana.noAward"));
  reward_->setIcon(hasReward ? StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_COUPON))
                             : nullptr);
  showClaim(told->rewardStat);
  // This window starts no clock itself; it only attaches to one that is already running.
  const auto clock = TimerManager::getClock(ClockType::CLOCK_CROSSARENA_RANK);
  if (clock && clock->running()) clock->registCallBack(this, &CrossArenaRank::completeTimer);
}

void CrossArenaRank::showRows(const List<ContestantInfoData>& contestants, int around) {
  const auto rows = static_cast<int>(contestants.size());
  // The last rows of the list belong to the lower table. With 13 rows and around = 3 the border
  // lies at index 10. The clamp keeps a negative or too large count within the list.
  const auto border = contestants.begin() + (rows - std::clamp(around, 0, rows));
  // The height grows with the rows up to five: 3 rows take 126, 8 rows still 5 * 42 = 210.
  const float below = std::min(static_cast<float>(contestants.end() - border), MOST_AROUND) * ROW;
  around_->setVisible(below > 0);
  around_->setHeight(below);
  // With 126 below, the lower table starts at 10 + 422 - 126 = 306 and the upper one gets 422 -
  // 126 - 4 = 292, so together they fill HEIGHT.
  around_->setY(TOP + HEIGHT - below);
  all_->setHeight(below > 0 ? HEIGHT - below - GAP : HEIGHT);
  all_->fill({contestants.begin(), border});
  around_->fill({border, contestants.end()});
}

void CrossArenaRank::showClaim(int rewardStat) {
  // An unknown state leaves the button as it was.
  if (rewardStat < NONE || rewardStat > CLAIMED) return;
  claim_->setVisible(rewardStat != NONE);
  claim_->setEnabled(rewardStat == CLAIMABLE);
  claim_->setText(localText(rewardStat == CLAIMED ? "gift.btnHaveGot" : "CrossAreana.getAward"));
  if (rewardStat == CLAIMED)
    prize_.arrive(*claim_, {CapitalType::getIcon(CapitalType::TYPE_COUPON)});
}

// Also when this ranking isn't the one that the clock was started for.
void CrossArenaRank::completeTimer() {
  TimerManager::removeClock(ClockType::CLOCK_CROSSARENA_RANK);
  // Set before the window is hidden, since onClose reads it to tell a clock that ran out from an
  // earlier closing.
  isTimeUp_ = true;
  whenFree(scope(), [] { WindowManager::hideWindow(WindowType::GROUP_CROSSARENA_RANK); });
}

void CrossArenaRank::onClose() {
  // A ranking after a round leads back however it is closed, a timed one only once its time is up.
  // Other kinds send nothing.
  if (panel_ == AFTER_ROUND || (panel_ == WITH_TIME && isTimeUp_))
    CrossarenaclientCGMessage::CG_CROSS_ARENA(0);
}
