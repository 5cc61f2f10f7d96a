/*
 * Shows three wishing wells, the time left, the player's gold, and an extra reward for the number
 * of wishes made. initialize() builds the parts in groups, and onData() spreads each message over
 * them: one entry for each well, the steps of the bar, and the state of the reward, which
 * showReward() turns into the button's look. The wells take care of wishing themselves, whereas
 * the extra reward is claimed here through prize_.
 */
#include "game/module/activities/WishPondWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/module/activities/GamePanels.h"
#include "game/module/activities/WishWell.h"

void WishPondWindow::initialize() {
  TabWindow::initialize();
  addWells();
  addPurse();
  addReward();
  add(image("itemBox", {236, 292}), {681, 10});
  heading(*this, "WishPondWindow.explain", {685, 14}, 228);
  desc_ = add(make<ScrollText>(Point{208, 232}), {695, 62});
}

void WishPondWindow::addWells() {
  constexpr Point BOX{650, 292};
  add(image("4500/wish_bg", BOX), {24, 10});
  notice_ = add(label("black-20", "",
                      {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 630}),
                {34, 14});
  notice_->setMarkup(true);
  // Each well is 204 wide with a gap of 7, so they stand at 36, 247 and 458. onData() relies on
  // their order.
  for (int i = 0; i < 3; ++i) {
    wells_.push_back(
        add(make<WishWell>(), {36 + static_cast<float>(i) * (WishWell::SIZE.x + 7), 38}));
  }
}

void WishPondWindow::addPurse() {
  constexpr float Y = 310;
  const auto left = add(
      label("black-20", localText("WishPondWindow.leftTime"), {.color = ColorUtil::LABEL_TITLE}),
      {34, Y + 8});
  time_ =
      add(countdown("black-20", {}, {.color = ColorUtil::WHITE}), {34 + left->width() + 6, Y + 8});
  free_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL}), {270, Y + 8});
  const auto purse = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-24"}), {600, Y + 4});
  PlayerModelLocator& player = PlayerModelLocator::instance();
  // Holds the label by a plain pointer, so the binding does not own it. The label is also named as
  // the one the binding belongs to.
  const auto show = [&player, purse = purse.get()] {
    purse->setCapital(CapitalType::TYPE_GOLD_CHARGE, player.gold());
  };
  player.bind(&PlayerModelLocator::goldOfCharge, purse.get(), show);
  player.bind(&PlayerModelLocator::goldOfGift, purse.get(), show);
  add(StyleManager::createButton("btn_recharge"), {765, Y - 2})->on(TRIGGERED, this, [] {
    WindowManager::setCurrentWindow(WindowType::WINDOW_RECHARGE);
  });
}

void WishPondWindow::addReward() {
  steps_ = add(make<GSeparateProgressBar>(416.f, 28.f), {34, 404});
  count_ = add(label("black-20", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 416}),
               {34, 462});
  reward_ = add(make<Bonus>(270.f, Bonus::Back::None), {482, 350});
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("WishPondWindow.btnGetAward")),
               {765, 426});
  // rewardID_ is read when the button is pressed, so the claim goes out for the reward of the
  // latest message.
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, IntentionCGMessage::CG_WISH_WELL_EXTRA_REWARD(rewardID_));
  });
}

void WishPondWindow::onData() {
  const auto* pond = data<IntentionGCMessage::GC_WISH_WELL_INTENTION>();
  if (!pond) return;
  desc_->setText(pond->desc);
  notice_->setText(pond->notice);
  count_->setText(StringUtil::substitute(localText("WishPondWindow.addUpNum"), pond->currNum));
  free_->setText(StringUtil::substitute(localText("WishPondWindow.freeWish"), pond->freeNum));
  // The number of wells is fixed, but that of the entries is not. With two entries the third well
  // gets null and hides itself, and entries beyond the third are not shown.
  for (std::size_t i = 0; i < wells_.size(); ++i) {
    wells_[i]->setWell(i < pond->wells.size() ? pond->wells[i].get() : nullptr);
  }
  // Each level becomes a mark at its number of wishes. Its chest is closed while the state is 0
  // and open for any other state.
  steps_->setSteps(pond->levels, [](const WishNumLevelData& level) {
    return BarStep{level.wishNum, "",
                   level.rewardStat == 0 ? "4/js-baoxiangxiao" : "4/js-baoxiangxiao-open",
                   "×" + textOf(level.wishNum)};
  });
  steps_->setValue(pond->currNum);
  rewardID_ = pond->rewardTemplateId;
  reward_->setData(pond->reward);
  showReward(pond->rewardStat, picturesOf(pond->reward));
  startActivityClock(ClockType::CLOCK_WISH_POND, pond->leftTime);
  // The clock is started before the label is tied to it. When it runs out, the window closes if it
  // is still open.
  time_->setClock(ClockType::CLOCK_WISH_POND, [this] {
    if (isOpen()) hide();
  });
}

void WishPondWindow::showReward(int state, const std::vector<std::string>& pictures) {
  enum { NOT_YET, CLAIMABLE };
  // 0 is not earned yet and 1 can be claimed. Everything else counts as claimed, so a state of 2
  // changes the text and disables the button.
  const bool isClaimed = state != NOT_YET && state != CLAIMABLE;
  claim_->setText(localText(isClaimed ? "gift.btnHaveGot" : "WishPondWindow.btnGetAward"));
  // The wait for an answer ends before the button is set, so that the state has the last word on
  // whether it can be pressed.
  prize_.answered();
  claim_->setEnabled(state == CLAIMABLE);
  if (isClaimed) prize_.arrive(*reward_, pictures, {.count = 26, .height = 180});
}
