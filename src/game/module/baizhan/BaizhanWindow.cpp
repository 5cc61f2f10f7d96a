#include "game/module/baizhan/BaizhanWindow.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/baizhan/BaizhanItemInfo.h"

namespace {

constexpr int ACTIVITY = 20022;
constexpr float PROGRESS_MAX_WIDTH = 390, BAR_X = 250, BAR_Y = 66, BAR_HEIGHT = 22;

class Link final : public Button {};  // only its words are seen

int slotOf(int npcId) {
  const int rest = (npcId % 3 + 3) % 3;
  return rest == 0 ? 3 : rest;
}

}  // namespace

void BaizhanWindow::initialize() {
  TabWindow::initialize();
  add(image("4/baizhan_bg", {893, 480}), {24, 10});
  const auto title = add(image("4/baizhan_title"));
  title->setPosition({std::trunc((942 - title->width()) / 2), 14});
  time_ = boxedCountdown(*this, {764, 20});
  time_->setText("00:00");
  help_ = add(StyleManager::createButton("btn_help"), {36, 18});
  makeAnger();
  makeWait();
}

void BaizhanWindow::makeAnger() {
  add(image("4/baizhan_progressbg", {PROGRESS_MAX_WIDTH + 8, BAR_HEIGHT + 8}),
      {BAR_X - 4, BAR_Y - 4});
  level_ = add(label("black-22", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 120}),
               {BAR_X - 134, BAR_Y - 5});
  bar_ = add(image("4/baizhan_progressBar", {PROGRESS_MAX_WIDTH, BAR_HEIGHT}, {6, 6, 12, 8}),
             {BAR_X, BAR_Y});
  glow_ = add(image("4/baizhan_glow"));
  anger_ = add(
      label("black-20", "",
            {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = PROGRESS_MAX_WIDTH}),
      {BAR_X, BAR_Y - 4});
  const auto link = add(make<Link>(), {BAR_X, BAR_Y + 28});
  link->add(
      label("black-20", localText("BaiZhan.jumpCountryBtn"),
            {.color = rgb(0x2ecc31), .align = Align::Center, .maxWidth = PROGRESS_MAX_WIDTH}));
  link->setSize(PROGRESS_MAX_WIDTH, 28);
  link->on(TRIGGERED, this, [] {
    ScreenManager::setCurrentScreen(ScreenType::WORLD_SCREEN);
    WindowManager::hideWindow(WindowType::GROUP_BAIZHAN);
  });
  speedUp_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("BaiZhan.speedupBtn")),
                 {752, BAR_Y - 4});
  speedUp_->on(TRIGGERED, this, [this] {
    pay(*speedUp_, ConsumeType::BAIZHAN_SPEEDUP_LEVEL, {}, {.until = BAIZHAN_TOLD});
  });
  speedUpPrice_ = add(make<SimpleLabel>(), {660, BAR_Y});
  full_ = add(label("black-22", localText("BaiZhan.maxangerLevelDesc"),
                    {.color = ColorUtil::LABEL_TITLE, .maxWidth = 240}),
              {660, BAR_Y - 4});
}

void BaizhanWindow::makeWait() {
  wait_ = add(make<Container>(), {250, 436});
  wait_->add(label("black-20", localText("BaiZhan.nextNPCTimeDesc"),
                   {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 140}),
             {0, 6});
  waitTime_ = boxedCountdown(*wait_, {152, 4});
  waitTime_->setText("00:00:00");
  const auto skip = wait_->add(StyleManager::createButton("zd-js"), {300, 0});
  skip->on(TRIGGERED, this, [skip = skip.get()] {
    pay(*skip, ConsumeType::BAIZHAN_NEXTNPC_CD, {}, {.until = BAIZHAN_TOLD});
  });
  skipPrice_ = wait_->add(make<SimpleLabel>(), {354, 6});
  wait_->setVisible(false);
}

void BaizhanWindow::onData() {
  const auto* told = data<Told>();
  if (!told) return;
  initData(*told);
  const std::string help =
      told->extraInfo.empty() ? "" : Data::parse(told->extraInfo).text("desc1");
  if (!help.empty()) {
    TipManager::registTip(
        *help_, [help] { return std::any(help); },
        Placement{.anchor = Anchor::TopLeft, .offset = {50, 0}, .space = help_});
  }
  NResponder::dispatch(BAIZHAN_TOLD);
}

void BaizhanWindow::initData(const Told& told) {
  if (told.leftTime > 0) {
    TimerManager::addClock(ClockType::CLOCK_BAIZHAN, told.leftTime);
    time_->setClock(ClockType::CLOCK_BAIZHAN, [] {
      TimerManager::removeClock(ClockType::CLOCK_BAIZHAN);
      WindowManager::hideWindow(WindowType::GROUP_BAIZHAN);
    });
  }
  updateProgressBar(told.curAnger, told.totalAnger);
  speedUpPrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, told.upLevelGold);
  level_->setText("Lv. " + textOf(int{told.angerLevel}));
  showTargets(told.chopBriefs);
  showWait(told);
}

void BaizhanWindow::updateProgressBar(int anger, int whole) {
  const float part =
      whole > 0 ? std::clamp(static_cast<float>(anger) / static_cast<float>(whole), 0.f, 1.f) : 0;
  bar_->setVisible(part > 0);
  bar_->setWidth(std::max(1.f, PROGRESS_MAX_WIDTH * part));
  glow_->setVisible(part > 0);
  glow_->setPosition({BAR_X + PROGRESS_MAX_WIDTH * part - 23,
                      BAR_Y + std::trunc((BAR_HEIGHT - glow_->height()) / 2)});
  anger_->setText(textOf(anger) + "/" + textOf(whole));
  const bool canRise = anger < whole;
  speedUp_->setVisible(canRise);
  speedUp_->setEnabled(true);
  speedUpPrice_->setVisible(canRise);
  full_->setVisible(!canRise);
}

void BaizhanWindow::showTargets(const List<ChopBriefInfoData>& targets) {
  constexpr float FIRST = 112, STEP = 256, TOP = 126;
  for (const auto& target : targets) {
    const int slot = slotOf(target->npcId) - 1;
    auto& card = targets_[slot];
    if (!card) card = add(make<BaizhanItemInfo>(), {FIRST + STEP * static_cast<float>(slot), TOP});
    card->bindData(*target);
  }
}

void BaizhanWindow::showWait(const Told& told) {
  wait_->setVisible(told.challengeLeftTime > 0);
  skipPrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, told.challengeGold);
  if (told.challengeLeftTime <= 0) return TimerManager::removeClock(ClockType::CLOCK_BAIZHAN_CD);
  TimerManager::addClock(ClockType::CLOCK_BAIZHAN_CD, told.challengeLeftTime);
  waitTime_->setClock(ClockType::CLOCK_BAIZHAN_CD, [intention = told.intentionId] {
    TimerManager::removeClock(ClockType::CLOCK_BAIZHAN_CD);
    IntentionCGMessage::CG_INTENTIONB_IN(ACTIVITY, intention);
  });
}

void BaizhanWindow::onClose() {
  TimerManager::removeClock(ClockType::CLOCK_BAIZHAN_CD);
  TimerManager::removeClock(ClockType::CLOCK_BAIZHAN);
}
