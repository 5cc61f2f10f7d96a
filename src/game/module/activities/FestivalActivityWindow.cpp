/*
 * Shows the tokens a player has gathered in a festival, the steps at which they earn chests, and
 * the chests left to open. A press on the chest sends a claim, and its result is seen in the next
 * data: onData refills the page and calls celebrate if fewer chests are left than before. The
 * clock is started by the first data after an opening, and onClose makes it ready for the next.
 */
#include "game/module/activities/FestivalActivityWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/ChestButton.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/module/activities/FestiveScene.h"
#include "game/module/activities/GamePanels.h"
#include "game/net/protocol/Intention.h"
#include "platform/core/Loop.h"

void FestivalActivityWindow::initialize() {
  TabWindow::initialize();
  sky_ = add(festiveScene("20032", {664, 214}, FESTIVE_SIZE, "4/festival_bg"), {24, 10});
  add(image("4/festivalname"), {398, 18});
  title_ = add(label("black-22", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 420}),
               {398, 90});
  title_->setShrinks(true);
  icon_ = add(icon("", {128, 128}), {372, 142});
  token_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = 240, .align = Align::Center, .style = "black-30"}),
          {316, 276});
  chest_ = add(make<ChestButton>("js-baoxiangda"), {582, 124});
  chest_->on(TRIGGERED, this,
             [this] { prize_.claim(*chest_, IntentionCGMessage::CG_DRAW_CHEST(intentionID_)); });
  steps_ = add(make<GSeparateProgressBar>(540.f, 28.f), {330, 382});
  rules_ = addRules(*this);
  time_ = add(countdown("black-22", {},
                        {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 540}),
              {330, 446});
}

void FestivalActivityWindow::onData() {
  const auto* festival = data<IntentionGCMessage::GC_FESTIVAL_INTENTION>();
  if (!festival) return;
  // A chest entry with itemAmount 50 and chestAmount 2 becomes a step at 50, marked ×2.
  steps_->setSteps(festival->chests, [](const FestivalChestInfoData& chest) {
    return BarStep{chest.itemAmount, "×" + textOf(chest.chestAmount), "4/js-baoxiangxiao"};
  });
  steps_->setValue(festival->festivalItemCount);
  rules_->setText(festival->brief);
  title_->setText(festival->title);
  token_->setTitle(festival->festivalItemName);
  token_->setText(textOf(festival->festivalItemCount));
  icon_->setSource(ResourcePath::getFestivalIcon(festival->festivalItemIcon));
  prize_.answered();
  // From 3 chests to 2 one was opened; from 2 to 3 one was earned, and nothing is played. The
  // comparison needs the old count, which the next line replaces. It starts at 0, so the first
  // data can't set it off.
  if (festival->chestLeft < chestLeft_) celebrate();
  chest_->setCount(chestLeft_ = festival->chestLeft);
  intentionID_ = festival->intentionId;
  // exchange gives back the old flag: false for the first data, which starts the clock, and true
  // for later data, which leaves it running.
  if (!std::exchange(hasClock_, true)) startClock(festival->timerTitle, festival->leftTime);
}

void FestivalActivityWindow::onClose() {
  rules_->setText("");
  startActivityClock(ClockType::CLOCK_ACTIVITY_FESTIVAL, 0);
  // Without this the next opening would keep the clock at the 0 set above.
  hasClock_ = false;
}

void FestivalActivityWindow::startClock(const std::string& title, int seconds) {
  // The title stands before the placeholder for the time: "Ends in" becomes "Ends in {0}".
  time_->setWords(title + " {0}");
  startActivityClock(ClockType::CLOCK_ACTIVITY_FESTIVAL, seconds);
  time_->setClock(ClockType::CLOCK_ACTIVITY_FESTIVAL);
}

// The chest gives what it holds, and rockets go up.
void FestivalActivityWindow::celebrate() {
  constexpr Point ROCKETS[] = {{380, 90}, {780, 80}, {560, 60}, {840, 190}, {330, 200}};
  const bool isClaimed = prize_.arrive(*chest_, {CapitalType::getIcon(CapitalType::TYPE_ITEM)},
                                       {.count = 20, .height = 170});
  // A count can also fall without a claim from here, and then no rockets go up, nor while the
  // window is closed.
  if (!isClaimed || !isOpen()) return;
  Time delay{};
  for (const Point& place : ROCKETS) {
    // The rockets start 180 ms apart, at 0, 180, 360, 540 and 720 ms. place is copied, as the loop
    // is long over when they burst.
    Loop::stageClock().after(whileShown(), delay, [this, place] {
      burst(*sky_, place, {"star_selected", "capital_103"},
            {.count = 16, .size = 22, .height = 110, .sound = nullptr});
    });
    delay += 180ms;
  }
}
