/*
 * Shows rewards as cards in pages, under a countdown and a bar of steps. Opening sends one
 * request, and its answer goes to fill(), which renews the clock, the bar and the cards together.
 * A claim made on a card waits for that same message, so it refreshes the whole window as well.
 */
#include "game/module/rewards/ReWardWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"

void ReWardWindow::initialize() {
  TabWindow::initialize();
  add(image("4/reward_title"), {24, 2});
  add(label("black-22", localText("rewardWindow.lblTimeLp"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 200}),
      {532, 16});
  add(image("4/reward_time_bg", {150, 34}), {744, 14});
  // Bound to the clock by its id here; fill() starts that clock when the answer comes.
  add(countdown("black-22", ClockType::CLOCK_RWWARD_LT,
                {.color = ColorUtil::GREEN, .align = Align::Center, .maxWidth = 150}),
      {744, 15});
  steps_ = add(make<GSeparateProgressBar>(736.f, 27.f), {52, 98});
  add(image("4/js-baoxiangda", {96, 96}), {796, 62})->setTouchable(false);
  addCards();
  always(ApplicationCMD::GC_CLEARANCE_PANEL, &ReWardWindow::fill);
  always(ApplicationCMD::GC_ADD_MONEY_NOTICE, [this](int gold) {
    TipManager::bubble(CapitalType::getName(CapitalType::TYPE_GOLD_GIFT) + " +" +
                           NumberFormatter::formatRound(gold),
                       cards_, {.size = 25});
  });
}

void ReWardWindow::addCards() {
  // A page is exactly four cards and the three gaps between them: 4 * 177 + 3 * 12 = 744.
  constexpr float GAP = 12, WIDTH = 4 * ReWardItem::SIZE.x + 3 * GAP, X = 98, Y = 164;
  cards_ = add(list<ReWardItem>({WIDTH, ReWardItem::SIZE.y}, horizontal(GAP), &prizes_), {X, Y});
  cards_->setPaged(true);
  cards_->setBar(ScrollArea::Bar::None);
  cards_->setSelects(ListView::Selects::Nothing);
  const float middle = Y + ReWardItem::SIZE.y / 2 - 26;
  back_ = add(StyleManager::createButton("4/reward_arrow_l"), {X - 60, middle});
  on_ = add(StyleManager::createButton("4/reward_arrow_r"), {X + WIDTH + 8, middle});
  // The page number is not checked here; showArrows() hides this arrow on page 0.
  back_->on(TRIGGERED, this, [this] { cards_->showPage(cards_->page() - 1); });
  on_->on(TRIGGERED, this, [this] { cards_->showPage(cards_->page() + 1); });
  // Follows scrolling by hand as well as the arrows.
  cards_->on(SCROLLED, this, &ReWardWindow::showArrows);
}

void ReWardWindow::onOpen() { EngageCGMessage::CG_CLEARANCE_PANEL(); }

void ReWardWindow::showArrows() {
  const int page = cards_->page();
  back_->setVisible(page > 0);
  // Pages count from 0. Of three pages, the first shows only this arrow, the second both, and the
  // last only back_.
  on_->setVisible(page <= 0 || page < cards_->pageCount() - 1);
}

void ReWardWindow::fill(int leftTime, const List<int>& calibers, int current,
                        const List<ClearanceInfoData>& rewards) {
  // A negative time is raised to 0, so the clock never starts below it.
  TimerManager::addClock(ClockType::CLOCK_RWWARD_LT, std::max(leftTime, 0));
  const std::string gold = CapitalType::getIcon(CapitalType::TYPE_GOLD_CHARGE);
  // The steps are renewed before the value that is shown against them.
  steps_->setSteps(calibers, [&](int caliber) { return BarStep{caliber, "", gold}; });
  steps_->setValue(current);
  // The rewards go in unsorted, because a card claims by its place in this list.
  cards_->fill(rewards, Select::None);
}
