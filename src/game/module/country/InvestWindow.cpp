#include "game/module/country/InvestWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Cooldown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"

namespace {

// Amounts come in units of ten thousand.
std::string silver(int amount) { return NumberFormatter::formatRound(amount * 1e4); }

// Either tells how long he must wait now.
const Answer CHANGED_WAIT{ApplicationCMD::GC_ACTIVITY_INVESTMENT,
                          ApplicationCMD::GC_UPDATE_INVEST_CD};

}  // namespace

void InvestWindow::initialize() {
  TabWindow::initialize();
  banner_ = add(make<GIcon>(Point{893, 319}), {26, 10});
  add(image("cktz"), {322, 16});
  add(make<ColorBox>(893.f, 92.f, rgb(0x000000)), {26, 148})->setAlpha(0.5f);
  title_ =
      add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 860}), {44, 158});
  desc_ = add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = 860}), {44, 190});
  add(image("windowBox2", {893, 234}), {26, 252});
  progress_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                      StyleManager::STYLE_PROGRESSBAR_NORMAL, {780, 24}),
                  {50, 274});
  percent_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE}), {844, 274});
  target_ = add(make<SimpleLabel>(localText("invest.investTarget")), {50, 320});
  invested_ = add(make<SimpleLabel>(localText("invest.haveTarget")), {360, 320});
  const auto icon = StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_SILVER));
  target_->setIcon(icon, SimpleLabel::Side::Left, 30);
  invested_->setIcon(icon, SimpleLabel::Side::Left, 30);
  rank_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL}), {50, 368});

  open_ = add(make<Container>());
  reward_ = open_->add(label("black-20", "", {.color = ColorUtil::GREEN}), {50, 420});
  price_ = open_->add(make<SimpleLabel>(), {612, 420});
  invest_ = open_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("invest.btnInvest")),
                       {736, 408});
  invest_->on(TRIGGERED, this, &InvestWindow::invest);
  wait_ = open_->add(make<Cooldown>(ClockType::CLOCK_INVESTMENT_CD, ConsumeType::INVEST_REFRESH_CD,
                                    List<int>(), Payment{.until = CHANGED_WAIT}),
                     {742, 344});
  wait_->payAtLimit(open_->add(
      button(StyleManager::STYLE_BUTTON_YELLOW, localText("invest.btnResetInvest")), {736, 408}));
  closed_ = add(make<Container>());
  const auto caption = closed_->add(
      label("black-22", localText("invest.nextInvestEvent"), {.color = ColorUtil::LABEL_NORMAL}),
      {50, 420});
  const float clock = 50 + caption->width() + 12;
  closed_->add(image("namebg", {140, 36}), {clock - 18, 416});  // a red time needs a dark ground
  next_ = closed_->add(countdown("black-24", {}, {.color = ColorUtil::RED}), {clock, 418});
  clear();
  always(ApplicationCMD::ROLE_END, &InvestWindow::clear);
  always(ApplicationCMD::GC_ACTIVITY_INVESTMENT, &InvestWindow::show);
  always(ApplicationCMD::GC_UPDATE_INVEST_CD, &InvestWindow::updateCD);
}

void InvestWindow::clear() {
  open_->setVisible(false);
  closed_->setVisible(false);
}

void InvestWindow::show(const ActivityGCMessage::GC_SHOW_INVESTMENT& event) {
  cost_ = event.investmentConsume;
  banner_->setSource(ResourcePath::getInvestImage(event.investmentImg));
  title_->setText(event.eventName);
  desc_->setText(event.eventDesc);
  target_->setText(silver(event.investmentTarget));
  invested_->setText(silver(event.investmentAmount));
  const double part = event.investmentTarget > 0
                          ? static_cast<double>(event.investmentAmount) / event.investmentTarget
                          : 0;
  progress_->setRange(0, 1);
  progress_->setValue(std::clamp(part, 0., 1.));
  percent_->setText(textOf(static_cast<int>(part * 100)) + "%");
  rank_->setText(
      event.rankIndex == -1
          ? localText("invest.currentNoInRank")
          : StringUtil::substitute(localText("invest.currentRankIndex"), event.rankIndex));
  reward_->setText(StringUtil::substitute(localText("invest.investExp"),
                                          NumberFormatter::formatRound(event.bonusExp)));
  price_->setCapital(CapitalType::TYPE_SILVER, cost_);
  const bool isOpen = event.eventClose == 0;
  open_->setVisible(isOpen);
  closed_->setVisible(!isOpen && event.nextEventPeriod > 0);
  updateCD(event.investmentCD, event.maxCD);

  const int clock = ClockType::CLOCK_NEXT_EVENT_PERIOD;
  if (event.nextEventPeriod <= 0) return TimerManager::stop(clock);
  TimerManager::addClock(clock, event.nextEventPeriod);
  next_->setClock(clock, [] { ActivityCGMessage::CG_SHOW_INVESTMENT(); });
}

void InvestWindow::updateCD(int investCD, int maxCD) {
  TimerManager::addClock(ClockType::CLOCK_INVESTMENT_CD, std::max(investCD, 0));
  wait_->setLimit(maxCD + 1, [this](bool isOver) { invest_->setVisible(!isOver); });
}

void InvestWindow::invest() {
  if (PlayerModelLocator::instance().silver < cost_) {
    return TipManager::bubble(localText("invest.investSilverNotEnf"), invest_);
  }
  awaitAnswer(*invest_, ActivityCGMessage::CG_INVESTMENT(), CHANGED_WAIT);
}
