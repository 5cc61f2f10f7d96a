/*
 * Shows how much gold was recharged or spent, the chests and red bags it brought, and a ladder of
 * steps towards more bags. onData fills the whole page, while GC_GOLD_BOX_UPDATE brings just the
 * two counts. Both end in setCounts, which compares the new counts with the last ones to find out
 * what was opened. A press on a chest only sends the request, so the counts shown change when the
 * server has answered.
 */
#include "game/module/activities/ChargeGiftWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/ChestButton.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/FestiveScene.h"
#include "game/module/activities/GamePanels.h"
#include "game/net/protocol/Intention.h"

namespace {

constexpr int RECHARGED = 1;  // else gold that was spent is counted

}  // namespace

void ChargeGiftWindow::initialize() {
  TabWindow::initialize();
  add(festiveScene("20032", {484, 219}), {24, 10});
  add(image("4/chargeReturnBoxTitle"), {398, 18});
  time_ = boxedCountdown(*this, {523, 92}, {}, 170);
  time_->setClock(ClockType::CLOCK_CHARGEBOX_left,
                  [] { WindowManager::hideWindow(WindowType::GROUP_CHARGE_BOX); });
  box_ = addChest(make<ChestButton>("js-baoxiangda"), {508, 230}, BOX);
  redBag_ = addChest(make<ChestButton>("redBox", 6.f), {755, 238}, RED_BAG);
  ladder_ = add(make<GSeparateProgressBar>(540.f, 26.f), {330, 382});
  rules_ = addRules(*this);
  amount_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {330, 440});
  total_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 165}), {570, 448});
  total_->setShrinks(true);
  add(StyleManager::createButton("btn_recharge"), {738, 436})->on(TRIGGERED, this, [] {
    WindowManager::setCurrentWindow(WindowType::WINDOW_RECHARGE);
  });
  always(ApplicationCMD::GC_GOLD_BOX_UPDATE, &ChargeGiftWindow::setCounts);
}

// The place is given by its middle: a chest 100 wide at x 508 gets its left edge at 458. The
// handler takes a plain pointer, because the chest holds that handler and a Ptr in it would keep
// the chest alive through itself.
Ptr<ChestButton> ChargeGiftWindow::addChest(Ptr<ChestButton> chest, Point middle, Kind kind) {
  add(chest);
  chest->setPosition(middle - Point{chest->width() / 2, chest->height() / 2});
  chest->on(TRIGGERED, this, [this, kind, chest = chest.get()] {
    prizes_[kind].claim(*chest, IntentionCGMessage::CG_GOLD_BOX_RANDOM(kind));
  });
  return chest;
}

void ChargeGiftWindow::onData() {
  const auto* boxes = data<IntentionGCMessage::GC_GOLD_BOX_INTENTION>();
  if (!boxes) return;
  startActivityClock(ClockType::CLOCK_CHARGEBOX_left, boxes->leftTime);
  // A level with 10 chests and 2 red bags becomes a step at 10, marked ×2. The ladder's value is
  // therefore the total of chests, not the gold.
  ladder_->setSteps(boxes->levels, [](const BoxLevelData& level) {
    return BarStep{level.boxCount, "×" + textOf(level.redBagCount), "4/redBoxSmall"};
  });
  ladder_->setValue(boxes->totalBox);
  amount_->setTitle(
      localText(boxes->statType == RECHARGED ? "ChargeBox.curCharge" : "ChargeBox.curConsume"));
  amount_->setCapital(CapitalType::TYPE_GOLD_CHARGE, boxes->currNum);
  rules_->setText(boxes->desc);
  total_->setText(StringUtil::substitute(localText("ChargeBox.boxNum"), boxes->totalBox));
  setCounts(boxes->currBoxNum, boxes->currRedBagNum);
}

void ChargeGiftWindow::setCounts(int boxes, int redBags) {
  // New counts answer whatever was asked, so both kinds stop waiting, also one whose count did not
  // fall.
  for (auto& [kind, prize] : prizes_) prize.answered();
  const auto arrive = [this](Kind kind, ChestButton& chest) {
    prizes_[kind].arrive(chest, {CapitalType::getIcon(CapitalType::TYPE_ITEM)},
                         {.count = 26, .height = 190});
  };
  // A count that falls, as from 3 to 2, means that one was opened; one that grows or stays lets
  // nothing arrive. This has to stand before the fields are overwritten below. On the first call
  // they are 0, so nothing seems to have been opened.
  if (boxes < boxes_) arrive(BOX, *box_);
  if (redBags < redBags_) arrive(RED_BAG, *redBag_);
  box_->setCount(boxes_ = boxes);
  redBag_->setCount(redBags_ = redBags);
}
