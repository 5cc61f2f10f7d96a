/*
 * Shows the days of a recharge run as a row of cards between a heading and a closing line, and
 * keeps them current from two messages. Opening hides the content and asks for the panel; fill
 * then puts in all the days, while update changes a single one. The cards share the window's
 * prizes_, where claims are kept by day.
 */
#include "game/module/recharge/KeepRechargeWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Continuerecharge.h"

namespace {
constexpr int MAXNUM = 4;  // on a page
}

void KeepRechargeWindow::initialize() {
  TabWindow::initialize();
  content_ = add(make<Container>());
  content_->add(image("4/js-ziyuandiban", {893, 480}), {24, 10});
  const LabelLook look{.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 780};
  head_ = content_->add(countdown("black-24", {}, look), {80, 22});
  // Four cards of 186 with three gaps of 12 make 780, the width of the list, so a page holds
  // MAXNUM whole cards.
  days_ = content_->add(
      list<KeepreChangeItem>({780, KeepreChangeItem::SIZE.y}, horizontal(12), &prizes_), {80, 66});
  addArrows(*days_);
  content_->add(image("4/jishi-heidikuang", {880, 58}), {30, 416});
  foot_ = content_->add(label("black-22", "", look), {80, 430});
  for (const Ptr<GLabel>& line : {Ptr<GLabel>(head_), foot_}) line->setMarkup(true);
  always(ApplicationCMD::GC_CR_BONUS_INFOS, &KeepRechargeWindow::fill);
  always(ApplicationCMD::GC_CR_BONUS_INFO, [this](int, const Ptr<KeepRechangeItemData>& changed,
                                                  int dayIndex) { update(dayIndex, *changed); });
}

void KeepRechargeWindow::onOpen() {
  content_->setVisible(false);
  ContinuerechargeCGMessage::CG_OPEN_CR_BONUS_PANEL();
}

void KeepRechargeWindow::onClose() { TimerManager::removeClock(ClockType::CLOCK_KEEPRECHARGE); }

void KeepRechargeWindow::fill(int dayIndex, int leftTime, const List<KeepRechangeItemData>& days) {
  // An answer that comes after closing must not start a clock, since onClose has already had its
  // turn to remove it.
  if (!isOpen()) return;
  content_->setVisible(true);
  const bool isOver = dayIndex >= static_cast<int>(days.size());
  // The old clock goes first, whichever heading follows, so a repeated answer starts afresh from
  // its own leftTime.
  TimerManager::removeClock(ClockType::CLOCK_KEEPRECHARGE);
  if (isOver && leftTime > 0) {
    TimerManager::addClock(ClockType::CLOCK_KEEPRECHARGE, leftTime);
    head_->setWords(localText("KeepRecharge.activityEndDesc"));
    head_->setClock(ClockType::CLOCK_KEEPRECHARGE,
                    [] { WindowManager::hideWindow(WindowType::GROUP_WEAPON_LEVEL); });
  } else if (!isOver) {
    head_->setText(
        StringUtil::substitute(localText("KeepRecharge.activityShowDesc"),
                               localText("KeepRecharge.activity" + textOf(dayIndex) + "DayDesc")));
  }
  if (!days.empty()) {
    foot_->setText(
        StringUtil::substitute(localText("KeepRecharge.activityInfoDesc"), days.back()->name()));
  }
  days_->fill(days, Select::None);
  days_->validate();
  // Days 1 to 4 belong to page 0 and day 5 to page 1: (4 + 3) / 4 - 1 = 0, (5 + 3) / 4 - 1 = 1. A
  // dayIndex of 0 would give -1, which the max prevents.
  days_->showPage(std::max(0, (dayIndex + MAXNUM - 1) / MAXNUM - 1));
}

void KeepRechargeWindow::update(int dayIndex, const KeepRechangeItemData& changed) {
  // The record is matched by its realDay, not by its place in the list.
  days_->change(dayIndex, &KeepRechangeItemData::realDay,
                [&](KeepRechangeItemData& day) { day.setData(changed); });
}
