#include "game/module/crossWorld/BattleMatchScheduleDialog.h"

#include "game/common/ColorUtil.h"
#include "game/component/common/Countdown.h"
#include "game/module/crossWorld/BattleScheduleRecordRender.h"

namespace {

constexpr float WIDTH = 893, FOOT = 374;

ScheduleRecord::Own ownSide(int side) {
  using Own = ScheduleRecord::Own;
  return side == 0 ? Own::First : side == 1 ? Own::Second : Own::None;
}

}  // namespace

void BattleMatchScheduleDialog::initialize() {
  Container::initialize();
  title_ = add(label("black-24", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}));
  rows_ = add(list<BattleScheduleRecordRender>({WIDTH, 324}, vertical(7)), {0, 42});
  rows_->setSelects(ListView::Selects::Nothing);
  caption_ =
      add(label("black-22", "", {.align = Align::Right, .maxWidth = WIDTH / 2 - 8}), {0, FOOT});
  timeGround_ = add(image("namebg", {150, 36}), {WIDTH / 2 - 12, FOOT - 3});  // for a red time
  time_ = add(countdown("black-22", UNTIL_ROUND, {.color = ColorUtil::RED}), {WIDTH / 2 + 8, FOOT});
  time_->setHours(NumberFormatter::Hours::Always);
  for (const Ptr<Node>& part : {timeGround_, Ptr<Node>(time_)}) part->setVisible(false);
}

void BattleMatchScheduleDialog::show(const CrossGCMessage::GC_CROSS_DATA& news) {
  title_->setText(news.groupName);
  std::vector<ScheduleRecord> rows;
  for (const auto& pair : news.crossVSData) rows.push_back({pair});
  if (news.countryVsIndex >= 0 && news.countryVsIndex < static_cast<int>(rows.size())) {
    rows[static_cast<std::size_t>(news.countryVsIndex)].own = ownSide(news.countryIndex);
  }
  rows_->fill(rows, Select::None);
  count(news);
}

void BattleMatchScheduleDialog::count(const CrossGCMessage::GC_CROSS_DATA& news) {
  if (news.startTime <= 0) return;
  caption_->setText(news.roundName);
  TimerManager::addClock(UNTIL_ROUND, news.startTime);
  for (const Ptr<Node>& part : {timeGround_, Ptr<Node>(time_)}) part->setVisible(true);
}
