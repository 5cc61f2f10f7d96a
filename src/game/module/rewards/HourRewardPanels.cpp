/*
 * Three panels share a base that fixes the place of the note, the heading and the button. They
 * never switch themselves: each gets its value from outside and at most sends a message to the
 * server. The count panel draws a bonus, the panel with the finished reward asks how things stand
 * after it is confirmed, and the time panel asks the same when its clock has run out.
 */
#include "game/module/rewards/HourRewardPanels.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Bonus.h"
#include "platform/core/Loop.h"

void HourRewardPanel::initialize() {
  add(label("black-20", localText("Bonus.HourNoReward"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = SIZE.x}),
      {0, 274});
}

void HourRewardPanel::addHeading(const char* key) {
  add(label("black-22", localText(key),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = SIZE.x}),
      {0, 84});
}

Ptr<GButton> HourRewardPanel::addButton(const char* key) {
  return add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {(SIZE.x - 152) / 2, 208});
}

void HourRewardCountPanel::initialize() {
  HourRewardPanel::initialize();
  addHeading("Bonus.HourCurrTimes");
  count_ = add(label("artNumber-60", "", {.align = Align::Center, .maxWidth = SIZE.x}), {0, 124});
  const auto claim = addButton("Bonus.btnGetReward");
  claim->on(TRIGGERED, this, [claim = claim.get()] {
    awaitAnswer(*claim, BonusCGMessage::CG_DRAW_CLOCK_BONUS(),
                ApplicationCMD::GC_CLOCK_BONUS_CONTENT);
  });
}

void HourRewardCountPanel::setCount(int count) { count_->setText(textOf(count)); }

void HourRewardTimePanel::initialize() {
  HourRewardPanel::initialize();
  addHeading("Bonus.HourNextTime");
  time_ = add(countdown("black-30", {},
                        {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE.x}),
              {0, 138});
  // Fills the same place as the count panel's button, but has no handler and cannot be pressed.
  addButton("Bonus.btnGetReward")->setEnabled(false);
}

// Whoever answers "now" again and again is asked once a second, not without end.
void HourRewardTimePanel::setSeconds(int seconds) {
  constexpr int CLOCK = ClockType::CLOCK_HOURREWARD;
  // A new answer makes a question that is still waiting out of date, so it is dropped before
  // anything else is decided.
  asking_.end();
  if (seconds > 0) {
    // A real wait ends the row of "now" answers, so the next one is asked about at once again.
    hasAsked_ = false;
    TimerManager::addClock(CLOCK, seconds);
    time_->setClock(CLOCK, [] { BonusCGMessage::CG_CLOCK_BONUS(); });
    return;
  }
  // There may be no clock yet, if the very first answer is already 0.
  if (const auto clock = TimerManager::getClock(CLOCK)) clock->reset();
  // exchange() gives the old value and sets the flag. For the answers 0, 0, 30, 0 the first asks
  // at once, the second after a second, 30 starts the clock and clears the flag, and the last asks
  // at once.
  if (std::exchange(hasAsked_, true)) {
    Loop::clock().after(asking_, 1s, [] { BonusCGMessage::CG_CLOCK_BONUS(); });
  } else {
    BonusCGMessage::CG_CLOCK_BONUS();
  }
}

// Cancels a delayed question and forgets that one was asked. A clock that is already running is
// left alone.
void HourRewardTimePanel::rest() {
  asking_.end();
  hasAsked_ = false;
}

void HourRewardCompletePanel::initialize() {
  HourRewardPanel::initialize();
  title_ = add(make<Picture>());
  line_ = add(make<Container>());
  caption_ = line_->add(
      label("black-22", localText("Bonus.HourGet"), {.color = ColorUtil::LABEL_TITLE}), {0, 22});
  currency_ = line_->add(make<Picture>());
  amount_ = line_->add(label("black-30", "", {.color = ColorUtil::WHITE}));
  const auto confirm = addButton("common.confirm");
  confirm->on(TRIGGERED, this, [confirm = confirm.get()] {
    // The question can be answered with a count or with a time, so either message ends the wait.
    awaitAnswer(*confirm, BonusCGMessage::CG_CLOCK_BONUS(),
                {ApplicationCMD::GC_CLOCK_BONUS_COUNT, ApplicationCMD::GC_CLOCK_BONUS_TIME});
  });
}

void HourRewardCompletePanel::setReward(int currency, int amount, const std::string& iconId) {
  constexpr float ICON = 70, GAP = 10;
  title_->setTexture(StyleManager::findTexture("3201/hourreward_text_" + iconId));
  title_->setPosition({(SIZE.x - title_->width()) / 2, 72});
  currency_->setTexture(StyleManager::findTexture("capital_" + textOf(currency)));
  currency_->setSize(ICON, ICON);
  currency_->setPosition({caption_->width() + GAP, 0});
  amount_->setText(NumberFormatter::formatRound(amount));
  amount_->setPosition({currency_->x() + ICON + GAP, 17});
  // Centres the whole line by where the amount ends, so texts and positions must be set first. A
  // caption 100 wide puts the icon at 110 and the amount at 190; an amount 60 wide ends at 250,
  // and the line starts at (545 - 250) / 2 = 147.5.
  line_->setPosition({(SIZE.x - amount_->x() - amount_->width()) / 2, 128});
}
