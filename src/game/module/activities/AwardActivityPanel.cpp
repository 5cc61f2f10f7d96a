/*
 * Shows one activity whose rewards are claimed in stages, with its description, its progress and a
 * countdown. initialize builds the panel hidden, initData fills and shows it for each detail that
 * comes in, and free empties and hides it. The activity's type and id are shared with the rows,
 * which send them with a claim, and the id also names the countdown's clock.
 */
#include "game/module/activities/AwardActivityPanel.h"

#include "game/common/ColorUtil.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/component/item/PrizeItem.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"

namespace {

constexpr float STAGE_HEIGHT = 118;

ClockID clockOf(int intentionId) { return {ClockType::CLOCK_ACTIVITY_NEWTIP, intentionId}; }

}  // namespace

class AwardActivityPanel::AwardItemRender final : public SimpleListItem<IntentionRewardInfoData> {
 public:
  // The awaited prizes belong to the panel and are shared by all rows. A row keeps a reference to
  // them, so it must not outlive the panel.
  explicit AwardItemRender(AwaitedPrizes* prizes)
      : SimpleListItem({SIZE.x, STAGE_HEIGHT}), prizes_(*prizes) {}

 protected:
  void initialize() override {
    constexpr float BUTTON = 152, RIGHT = SIZE.x - BUTTON - 14;
    SimpleListItem::initialize();
    title_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = RIGHT - 28}),
                 {14, 5});
    title_->setShrinks(true);
    rewards_ =
        add(list<PrizeItem<IntentionRewardDetailData>>({RIGHT - 28, 78}, horizontal(7)), {14, 34});
    rewards_->setSelects(ListView::Selects::Nothing);
    claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {RIGHT, 48});
    claim_->setName(UINameType::BUTTON_EXCITINGACTIVITY_AWARD);
    claim_->on(TRIGGERED, this, [this] {
      // Read at the press, because a row can show another stage by then than when its button was
      // made.
      const int id = data()->rewardId;
      prizes_[id].claim(*claim_,
                        IntentionCGMessage::CG_INTENTIONB_REWARD(intentionType, intentionId, id),
                        ApplicationCMD::GC_INTENTIONB_DETAIL);
    });
    claimed_ =
        add(label("black-22", "",
                  {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = BUTTON}),
            {RIGHT, 58});
  }

  void show(IntentionRewardInfoData* stage) override {
    // The order gives the numbers 0 to 3 that the stage's state is compared with. Any other number
    // hides both the button and the claimed words.
    enum State { Hidden, Unearned, Earned, Claimed };
    const int state = stage ? stage->state : Hidden;
    const std::string words = stage ? stage->buttonName : "";
    title_->setText(stage ? stage->title : "");
    rewards_->fill(stage ? stage->rewardDetails : List<IntentionRewardDetailData>(), Select::None,
                   textOf(index()));
    rewards_->setEffect(state == Claimed ? Effect::Grey : Effect::None);
    claim_->setVisible(state == Unearned || state == Earned);
    claim_->setEnabled(state == Earned);
    claim_->setText(words);
    claimed_->setVisible(state == Claimed);
    claimed_->setText(words);
    // Depends on the state alone, so it runs whenever a claimed stage is shown and not just after
    // a press.
    if (state == Claimed)
      prizes_[stage->rewardId].arrive(*claim_, picturesOf(stage->rewardDetails));
  }

 private:
  AwaitedPrizes& prizes_;
  Ptr<GLabel> title_, claimed_;
  Ptr<GList<PrizeItem<IntentionRewardDetailData>>> rewards_;
  Ptr<GButton> claim_;
};

void AwardActivityPanel::initialize() {
  constexpr float FOOT = SIZE.y - 34;
  heading(*this, "NewActivity.title", {}, SIZE.x);
  desc_ = add(make<ScrollText>(Point{SIZE.x - 28, 56}), {14, 48});
  // Starting at 112 with a height of FOOT - 120, the list ends 8 above the foot.
  stages_ = add(list<AwardItemRender>({SIZE.x, FOOT - 120}, vertical(7), &prizes_), {0, 112});
  stages_->setSelects(ListView::Selects::Nothing);
  add(image("4/exciting_time", {SIZE.x, 34}), {0, FOOT});
  achievement_ =
      add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = 280}), {14, FOOT + 4});
  achievement_->setShrinks(true);
  time_ = add(countdown("black-20", {},
                        {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = 270}),
              {SIZE.x - 284, FOOT + 4});
  time_->setShrinks(true);
  setVisible(false);
}

void AwardActivityPanel::initData(const IntentionGCMessage::GC_INTENTIONB_DETAIL& detail) {
  // Has to come first: the old clock is found by the old intentionId, which is replaced below.
  stopClock();
  // Prizes are kept by rewardId alone, so those of another activity must go, while new details of
  // the same one keep them.
  if (detail.intentionType != intentionType || detail.intentionId != intentionId) prizes_.clear();
  intentionType = detail.intentionType;
  intentionId = detail.intentionId;
  desc_->setText(detail.desc);
  // Type 3 and id 12 give 3/12. The slash keeps 1 and 23 apart from 12 and 3.
  stages_->fill(detail.rewards, Select::None, textOf(intentionType) + "/" + textOf(intentionId));
  achievement_->setText(detail.achievement);
  const ClockID clock = clockOf(intentionId);
  // A negative time left counts as 0.
  TimerManager::addClock(clock, std::max(detail.leftTime, 0));
  time_->setWords(detail.timerTitle + "{0}");
  time_->setClock(clock);
  setVisible(true);
}

void AwardActivityPanel::stopClock() { TimerManager::removeClock(clockOf(intentionId)); }

void AwardActivityPanel::free() {
  // Before the ids are set to 0, or the clock could no longer be found.
  stopClock();
  intentionType = intentionId = 0;
  stages_->reset();
  setVisible(false);
}
