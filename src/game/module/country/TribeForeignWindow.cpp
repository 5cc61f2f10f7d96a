#include "game/module/country/TribeForeignWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldSheets.h"
#include "game/component/GIcon.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int CLOCK = ClockType::CLOCK_TRIBEFOREIGN_LEFTTIME;
constexpr int READY = 100;  // percent
constexpr double MOST_WAIT = 600'000;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

}  // namespace

void TribeForeignWindow::initialize() {
  constexpr int ENVOYS = 1001;
  TabWindow::initialize();
  add(icon(ResourcePath::getInvestImage(ENVOYS), {893, 319}), {26, 10});
  add(image("mzwj"), {312, 16});
  add(image("windowBox2", {893, 154}), {26, 338});
  caption(*this, "TribeTrial.taskShouMaiTitle", {50, 352});
  desc_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 400}), {180, 354});
  progress_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                      StyleManager::STYLE_PROGRESSBAR_NORMAL, {500, 24}),
                  {50, 400});
  progress_->setRange(0, READY);
  info_ = add(make<SimpleLabel>(localText("TribeTrial.qingBao")), {50, 444});
  silver_ = add(make<SimpleLabel>(localText("TribeTrial.moneyGo")), {320, 444});
  cost_ = add(make<SimpleLabel>(), {600, 366});
  waitGround_ = add(image("namebg", {210, 34}), {716, 364});  // for a red time
  wait_ = add(countdown("black-22", {}, {.color = ColorUtil::WHITE}), {736, 366});
  wait_->setWords("CD:{0}");
  calls_ = add(make<SimpleLabel>(localText("TribeTrial.beginGoNum")), {600, 366});
  const auto make = [this](const char* style, const char* key) {
    const auto made = add(button(style, localText(key)), {736, 414});
    made->setVisible(false);
    return made;
  };
  buy_ = make(StyleManager::STYLE_BUTTON_GREEN, "TribeTrial.shouMai");
  reset_ = make(StyleManager::STYLE_BUTTON_YELLOW, "TribeTrial.restShou");
  go_ = make(StyleManager::STYLE_BUTTON_GREEN, "TribeTrial.GotoMan");
  for (const Ptr<Node>& part :
       {Ptr<Node>(cost_), Ptr<Node>(calls_), waitGround_, Ptr<Node>(wait_)}) {
    part->setVisible(false);
  }
  buy_->on(TRIGGERED, this, &TribeForeignWindow::buy);
  reset_->on(TRIGGERED, this, [this] {
    pay(*reset_, ConsumeType::TRIBE_REFRESH_CD, {country_, currency()},
        {.until = ApplicationCMD::GC_SHOW_DIPLOMACY_PANEL});
  });
  go_->on(TRIGGERED, this, [this] {
    awaitAnswer(*go_, ActivityCGMessage::CG_START_BARBARIAN_DIPLOMACY(country_),
                ApplicationCMD::GC_SHOW_DIPLOMACY_PANEL);
  });
  always(ApplicationCMD::GC_SHOW_DIPLOMACY_PANEL, &TribeForeignWindow::showPanel);
  player().bind(&PlayerModelLocator::roleBaseInfo, this, &TribeForeignWindow::showPrice);
}

void TribeForeignWindow::onData() {
  const auto* city = data<Ptr<WorldCity>>();
  if (!city || !*city) return;
  country_ = (*city)->intro;
  ActivityCGMessage::CG_SHOW_DIPLOMACY_PANEL(country_);
}

int TribeForeignWindow::currency() const {
  return player().roleBaseInfo > 0 ? CapitalType::TYPE_QINGBAO : CapitalType::TYPE_SILVER;
}

void TribeForeignWindow::showPanel(const ActivityGCMessage::GC_SHOW_DIPLOMACY_PANEL& panel) {
  const auto gain = [](int exp) {
    return StringUtil::substitute(localText("TribeTrial.getExp"),
                                  NumberFormatter::formatRound(exp));
  };
  percent_ = panel.percent;
  price_ = panel.moneyPurchaseCost;
  info_->setText(gain(panel.infoPurchaseExp2Player));
  silver_->setText(gain(panel.moneyPurchaseExp2Player));
  desc_->setText(panel.desc);
  progress_->setValue(percent_);
  progress_->setStateText(textOf(percent_) + "%");
  calls_->setText(textOf(panel.curCallBarbarianNpcTimes) + "/" +
                  textOf(panel.callBarbarianNpcTimes));
  showPrice();
  const auto clock = TimerManager::addClock(CLOCK, std::max(panel.cd, 0));
  wait_->setClock(CLOCK);
  clock_.end();
  clock->registCallBack(
      clock_, [this] { showState(); }, [this](double) { showState(); });
  showState();
}

// With intelligence he pays with that, of which the whole stock is shown.
void TribeForeignWindow::showPrice() {
  const int stock = player().roleBaseInfo;
  cost_->setCapital(currency(), stock > 0 ? stock : price_);
}

void TribeForeignWindow::showState() {
  const auto clock = TimerManager::getClock(CLOCK);
  const bool isReady = percent_ == READY, isLong = clock && clock->leftTime() > MOST_WAIT;
  go_->setVisible(isReady);
  calls_->setVisible(isReady);
  reset_->setVisible(!isReady && isLong);
  buy_->setVisible(!isReady && !isLong);
  cost_->setVisible(!isReady);
  wait_->setVisible(!isReady);
  waitGround_->setVisible(!isReady && isLong);
  wait_->setColor(isLong ? ColorUtil::RED : ColorUtil::WHITE);
}

void TribeForeignWindow::buy() {
  awaitAnswer(*buy_, ActivityCGMessage::CG_DIPLOMACY_PURCHASE(country_, currency()),
              ApplicationCMD::GC_SHOW_DIPLOMACY_PANEL);
}
