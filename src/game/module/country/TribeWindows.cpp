#include "game/module/country/TribeWindows.h"

#include "framework/logger/Log.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/ActivityInfo.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/HeroScene.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "platform/data/Text.h"

namespace {

constexpr int KING_OF_THE_TRIBES = 20002, CAMP = 1001;

void addKing(Container& where) {
  where.add(image("windowBox2", {390, 430}), {26, 62});
  where.add(make<HeroScene>(Point{380, 420}, textOf(KING_OF_THE_TRIBES), Rect{36, 0, 307, 430}),
            {31, 67});
}

// What he defends. The claim of its reward lies on the sky.
void addCamp(Container& where) {
  constexpr float WIDTH = 467, HEIGHT = 118, SKY = 49, EDGE = 2;
  where.add(make<ColorBox>(WIDTH + 2 * EDGE, HEIGHT + 2 * EDGE, rgb(0xc9974a)), {446, 370});
  const auto scene = where.add(make<Container>(), {446 + EDGE, 370 + EDGE});
  scene->setClip(Rect{0, 0, WIDTH, HEIGHT});
  scene->add(icon(ResourcePath::getInvestImage(CAMP), {WIDTH, SKY + HEIGHT}), {0, -SKY});
}

}  // namespace

void TribeWindow::initialize() {
  TabWindow::initialize();
  add(image("chuzheng"), {260, 2});
  rate_ = add(label("black-bf-30", "", {.color = ColorUtil::GREEN}), {600, 16});
  addKing(*this);
  addCamp(*this);
  info_ = add(make<ActivityInfo>(), {446, 76});
  info_->setVisible(false);
  always(ApplicationCMD::ROLE_END, [this] {
    info_->setVisible(false);
    rate_->setText({});
  });
  always(ApplicationCMD::GC_ACTIVITY_EXPEDITION,
         [this](const ActivityGCMessage::GC_SHOW_EXPEDITION_BARBARIAN& news) {
           info_->setVisible(true);
           info_->showPanelInfo(news.detail, *news.rank);
           info_->showCityInfo(news.cityID, news.cityName);
           rate_->setText(textOf(news.percent) + "%");
         });
}

void TribeTrialWindow::initialize() {
  TabWindow::initialize();
  add(image("mzsl"), {300, 2});
  level_ = add(label("black-30", "", {.color = ColorUtil::LABEL_TITLE}), {640, 14});
  makeBefore();
  makeRunning();
  always(ApplicationCMD::ROLE_END, [this] {
    before_->setVisible(false);
    running_->setVisible(false);
  });
}

void TribeTrialWindow::makeBefore() {
  before_ = add(make<Container>());
  before_->setVisible(false);
  before_->add(icon(ResourcePath::getInvestImage(CAMP), {893, 319}), {26, 62});
  before_->add(image("windowBox2", {893, 104}), {26, 388});
  caption(*before_, "TribeTrial.task", {50, 404});
  desc_ = before_->add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 420}),
                       {180, 404});
  caption(*before_, "TribeTrial.cooling", {50, 448});
  wait_ = boxedCountdown(*before_, {176, 444});
  before_->add(label("black-20", "(" + localText("TribeTrial.yaoqiu") + ")",
                     {.color = ColorUtil::LABEL_NORMAL}),
               {328, 448});
  begin_ = before_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("TribeTrial.begin")),
                        {736, 414});
  begin_->on(TRIGGERED, this, [this] {
    awaitAnswer(
        *begin_, ActivityCGMessage::CG_START_BARBARIAN_TRIALL(),
        {ApplicationCMD::GC_SHOW_BARBARIAN_TRIALL, ApplicationCMD::GC_SHOW_PRE_BARBARIAN_TRIALL});
  });
}

void TribeTrialWindow::makeRunning() {
  running_ = add(make<Container>());
  running_->setVisible(false);
  addKing(*running_);
  info_ = running_->add(make<ActivityInfo>(), {446, 76});
  info_->setCityWords(localText("TribeTrial.goto"));
  caption(*running_, "card.prayCurrentProgress", {446, 458});
  progress_ = running_->add(StyleManager::createComponentByStyle<GProgressBar>(
                                StyleManager::STYLE_PROGRESSBAR_NORMAL, {233, 20}),
                            {580, 460});
  progress_->setRange(0, 100);
  percent_ = running_->add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE}), {826, 458});
}

void TribeTrialWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_SHOW_PRE_BARBARIAN_TRIALL, &TribeTrialWindow::showBefore);
  whileOpen(ApplicationCMD::GC_SHOW_BARBARIAN_TRIALL, &TribeTrialWindow::showRunning);
  ActivityCGMessage::CG_SHOW_BARBARIAN_TRIALL_PANEL();
}

// Of the description only what stands between its first two colons is for the player.
void TribeTrialWindow::showBefore(int level, const std::string& description, int cd) {
  Log::log(this, "GC_SHOW_PRE_BARBARIAN_TRIALL", level, description, cd);
  before_->setVisible(true);
  running_->setVisible(false);
  level_->setText(textOf(level));
  const auto parts = split(description, ':');
  desc_->setText(parts.size() > 1 ? parts[1] : "");
  TimerManager::addClock(ClockType::CLOCK_TRIBE_LEFTTIME, std::max(cd, 0));
  wait_->setClock(ClockType::CLOCK_TRIBE_LEFTTIME);
}

void TribeTrialWindow::showRunning(const ActivityGCMessage::GC_SHOW_BARBARIAN_TRIALL& trial) {
  Log::log(this, "GC_SHOW_BARBARIAN_TRIALL", trial.lvl, trial.cityID, trial.cityName,
           trial.percent);
  running_->setVisible(true);
  before_->setVisible(false);
  level_->setText(textOf(trial.lvl));
  info_->showPanelInfo(trial.detail, *trial.rank);
  info_->showCityInfo(trial.cityID, trial.cityName);
  progress_->setValue(trial.percent);
  percent_->setText(textOf(trial.percent) + "%");
}
