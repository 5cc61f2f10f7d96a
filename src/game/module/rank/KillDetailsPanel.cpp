#include "game/module/rank/KillDetailsPanel.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Answer.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/ChestButton.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "platform/data/Text.h"

namespace {

constexpr Point SIZE{527, 470};
constexpr float ROUND = 246;
constexpr std::size_t STEPS = 5;
constexpr int FIRST_ITEM = 21;  // kinds of rewards below are currencies

}  // namespace

void KillDetailsPanel::initialize() {
  add(image("windowBox2", SIZE));
  add(image("4/js-wenzi1"), {18, 14});
  today_ = add(label("black-30", "", {.color = ColorUtil::WHITE, .maxWidth = 130}), {196, 14});
  add(label("black-20", localText("kill.resetTimeAt24"), {.color = ColorUtil::LABEL_NORMAL}),
      {18, 56});
  steps_ = add(make<GSeparateProgressBar>(350.f, 24.f), {24, 134});
  chest_ = add(make<ChestButton>("4/js-baoxiangda"), {344, -22});
  chest_->setInitScale(0.56f);
  chest_->on(TRIGGERED, this, [this] {
    awaitAnswer(*chest_, RankCGMessage::CG_RECEIVE_KILL_CHEST_BONUS(),
                ApplicationCMD::GC_RECEIVE_KILL_CHEST_BONUS_SUCCESS);
  });
  current_ = addRound(12);
  last_ = addRound(SIZE.x - ROUND - 12);
  rankUp_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = ROUND - 12}),
                {18, 352});
  rankUp_->setShrinks(true);
  time_ = add(countdown("black-20", {}, {.color = ColorUtil::WHITE, .maxWidth = ROUND}), {18, 388});
  time_->setWords(localText("kill.getRewardTime") + "{0}");
  time_->setClock(ClockType::CLOCK_KILL_DETAILS, [this] {
    if (std::exchange(awaitsEnd_, false)) RankCGMessage::CG_REQUEST_KILL_RANK();
  });
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("kill.btnGetReward")),
               {SIZE.x - 176, 402});
  claim_->on(TRIGGERED, this, [this] {
    awaitPrize(*claim_, RankCGMessage::CG_RECEIVE_KILL_RANK_BONUS(),
               ApplicationCMD::GC_RECEIVE_KILL_RANK_BONUS_SUCCESS, spoils_);
  });
  NResponder::add(ApplicationCMD::GC_RECEIVE_KILL_RANK_BONUS_SUCCESS, this,
                  [this] { claim_->setEnabled(false); });
  NResponder::add(ApplicationCMD::GC_RECEIVE_KILL_CHEST_BONUS_SUCCESS, this,
                  &KillDetailsPanel::opened);
}

KillDetailsPanel::Round KillDetailsPanel::addRound(float x) {
  Round round;
  add(image("zy_biaoti", {ROUND, 40}), {x, 216});
  round.place =
      add(label("black-22", "",
                {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = ROUND}),
          {x, 222});
  for (const float y : {272.f, 308.f}) {
    round.rewards.push_back(add(make<SimpleLabel>(), {x + 6, y}));
  }
  return round;
}

void KillDetailsPanel::show(const Round& round, const char* key, int place,
                            const List<BonusInfoData>& rewards) {
  round.place->setText(localText(key) + (place == 0 ? "200+" : textOf(place)));
  for (std::size_t i = 0; i < round.rewards.size(); ++i) {
    const auto& line = round.rewards[i];
    line->setVisible(i < rewards.size());
    if (i >= rewards.size()) continue;
    line->setTitle(CapitalType::getName(rewards[i]->bonusType));
    line->setCapital(rewards[i]->bonusType, rewards[i]->bonusValue, SimpleLabel::Side::Right);
  }
}

void KillDetailsPanel::updateView(const RankGCMessage::GC_KILL_RANK& kills) {
  claim_->setEnabled(kills.lastRoundBonusReceived == 0);
  today_->setText(NumberFormatter::formatRound(kills.todayKills));
  show(current_, "kill.currentRank", kills.currentRoundRank, kills.currentRoundBonues);
  show(last_, "kill.prevRank", kills.lastRoundRank, kills.lastRoundBonues);
  spoils_ = picturesOf(kills.lastRoundBonues);
  auto steps = kills.killStep;
  steps.resize(std::min(steps.size(), STEPS));
  steps_->setSteps(steps, [](const KillChestInfoData& step) {
    return BarStep{step.kills, "×" + textOf(step.chests), "4/js-baoxiangxiao"};
  });
  steps_->setValue(kills.todayKills);
  chest_->setCount(kills.chestCount, kills.maxChestCount);
  rankUp_->setText(
      StringUtil::substitute(localText("kill.rankIncreaseNeed"), kills.rankupNeedKills));
  rankUp_->setVisible(kills.currentRoundRank != 1 && kills.rankupNeedKills != 0);
  // For no time at all the client would ask, and be answered, without end.
  awaitsEnd_ = kills.leftReceiveBonusTime > 0;
  if (awaitsEnd_) {
    TimerManager::addClock(ClockType::CLOCK_KILL_DETAILS, kills.leftReceiveBonusTime);
  } else {
    TimerManager::stop(ClockType::CLOCK_KILL_DETAILS);
  }
}

void KillDetailsPanel::opened(int bonusType, int amount, int left, const std::string& item) {
  const std::string name = bonusType < FIRST_ITEM ? CapitalType::getName(bonusType) : item;
  const auto any = static_cast<std::uint32_t>(randomPart() * 0x1000000);
  TipManager::bubble(name + "+" + NumberFormatter::formatRound(amount), chest_,
                     {.size = 25, .color = rgb(0xff0000 | any)});
  chest_->setCount(left);
}
