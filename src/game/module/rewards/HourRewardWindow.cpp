/*
 * Asks on opening how the reward stands and lets the kind of message that comes back choose the
 * panel: a count, a time or the contents of a reward. The panels' own buttons and clock send the
 * further questions, whose answers arrive at the same three handlers.
 */
#include "game/module/rewards/HourRewardWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Burst.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/rewards/HourRewardPanels.h"
#include "game/net/protocol/Bonus.h"

HourRewardWindow::HourRewardWindow()
    : Dialog(localText("Bonus.HourTitle"), HourRewardPanel::SIZE.x, HourRewardPanel::SIZE.y) {
  setTextures("dailyReward", "3201", Memory::GivenBack);
}

void HourRewardWindow::initialize() {
  Dialog::initialize();
  add(image("hourrewardBg", {497, 196}), {24, 66});
  add(image("4/box_light", {190, 190}), {177.5f, 69})->setAlpha(0.4f);
  count_ = add(make<HourRewardCountPanel>());
  time_ = add(make<HourRewardTimePanel>());
  reward_ = add(make<HourRewardCompletePanel>());
  // Nothing is shown until the first answer has given a panel its value.
  for (Container* panel :
       std::initializer_list<Container*>{count_.get(), time_.get(), reward_.get()}) {
    panel->setVisible(false);
  }
  always(ApplicationCMD::GC_CLOCK_BONUS_COUNT, [this](int count) {
    // Ends the time panel's repeated asking, which would otherwise go on behind the count.
    time_->rest();
    count_->setCount(count);
    showOnly(*count_);
  });
  always(ApplicationCMD::GC_CLOCK_BONUS_TIME, [this](int seconds) {
    showOnly(*time_);
    time_->setSeconds(seconds);
  });
  always(ApplicationCMD::GC_CLOCK_BONUS_CONTENT,
         [this](int currency, int amount, const std::string& iconId) {
           time_->rest();
           reward_->setReward(currency, amount, iconId);
           showOnly(*reward_);
           burst(*this, {272, 160}, {"capital_" + textOf(currency)}, {.count = 22, .height = 170});
         });
}

void HourRewardWindow::onOpen() { BonusCGMessage::CG_CLOCK_BONUS(); }

void HourRewardWindow::onClose() {
  // The time panel is not hidden, so a wait is still on view at the next opening until a new
  // answer replaces it.
  count_->setVisible(false);
  reward_->setVisible(false);
}

void HourRewardWindow::showOnly(const Container& panel) {
  // Panels are compared by address, so the argument must be one of these three; another would hide
  // them all.
  count_->setVisible(count_.get() == &panel);
  time_->setVisible(time_.get() == &panel);
  reward_->setVisible(reward_.get() == &panel);
}
