/*
 * Shows a hero as waiting, as filling up against a clock, or as ready to start, and nothing but
 * the token line when there is no hero. refresh() derives all of this from the hero's present
 * values; only the tokens are bound here, so the owner has to call refresh() whenever his troops
 * or state change. The three buttons send their request in a home or a cross-world form and then
 * await the change of the hero's state, which leads back to refresh() through the owner.
 */
#include "game/module/hero/CollectSoldier.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/UINameType.h"
#include "game/module/hero/ForcesInfo.h"
#include "game/net/protocol/Cross.h"

namespace {
PlayerModelLocator& player() { return PlayerModelLocator::instance(); }
}  // namespace

// The missing troops in thousands times the price of a thousand: hpMax 5000, hp 3500 and
// recruitCostGrain 200 give 1.5 * 200 = 300. The result keeps its fraction, and it is negative
// when hp exceeds hpMax, so a caller that displays it has to round and clamp.
double CollectSoldier::foodFor(const UserHeroData& hero) {
  return (1. * hero.hpMax - hero.hp()) / 1000 * hero.recruitCostGrain;
}

void CollectSoldier::initialize() {
  constexpr float WIDTH = ForcesInfo::SIZE.x, BAR = 166, BUTTON = 24.5f, BUTTON_Y = 200;
  tokens_ = ForcesInfo::line(*this, "HeroWindow.heroSpecialToken", 0);
  player().bind(&PlayerModelLocator::specialToken, tokens_.get(), &GLabel::setText);
  const auto hint = [](const char* key) {
    const auto words =
        label("black-20", localText(key),
              {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = WIDTH - 20});
    words->setShrinks(true);
    return words;
  };
  waiting_ = add(hint("HeroWindow.btnCannotRecruit"), {10, 44});
  filling_ = add(make<Container>());
  filling_->add(hint("HeroWindow.heroReduceTime"), {10, 44});
  const Point bar{(WIDTH - BAR) / 2, 76};
  troops_ = filling_->add(StyleManager::createComponentByStyle<GProgressBar>(
                              StyleManager::STYLE_PROGRESSBAR_NORMAL, {BAR, 26}),
                          bar);
  time_ =
      filling_->add(countdown("black-16", {},
                              {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = BAR}),
                    bar + Point{0, 2});
  stop_ = filling_->add(StyleManager::createButton("hero_soldier_stop"), {45, 116});
  stop_->on(TRIGGERED, this, &CollectSoldier::stop);
  recruit_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("HeroWindow.btnCollectSoldier")),
          {BUTTON, BUTTON_Y});
  recruit_->setName(UINameType::BUTTON_GENERAL_COLLECT);
  recruit_->on(TRIGGERED, this, &CollectSoldier::recruit);
  speedUp_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("HeroWindow.btnSpeedup")),
                 {BUTTON, BUTTON_Y});
  speedUp_->setName(UINameType::BUTTON_GENERAL_COLLECT_CD);
  speedUp_->on(TRIGGERED, this, &CollectSoldier::speedUp);
  speedUp_->setWary();  // it comes where "Refill" was
  // Touches the widgets made above, so it has to come after them all. Without a hero it hides
  // everything but the tokens.
  refresh();
}

void CollectSoldier::setHero(const Ptr<UserHeroData>& hero) {
  hero_ = hero;
  refresh();
}

void CollectSoldier::refresh() {
  // Waiting wins over recruiting: a waiting hero is not active, so he gets the notice alone,
  // whatever his state says.
  const bool waits = hero_ && hero_->isWaiting, isActive = hero_ && !waits;
  const bool fills = isActive && BattleType::checkSoldierState(hero_->heroState(),
                                                               BattleType::SOLDIER_STATE_RECRUIT);
  waiting_->setVisible(waits);
  filling_->setVisible(fills);
  speedUp_->setVisible(fills);
  recruit_->setVisible(isActive && !fills);
  recruit_->setEnabled(isActive && hero_->hp() < hero_->hpMax);
  // There is one clock of this type for all heroes, so it is removed as soon as the shown one is
  // not filling up; otherwise the time of the former hero would run on.
  if (!fills) return TimerManager::removeClock(ClockType::CLOCK_COLLECT_SOLDIER);
  // The lower bound of 1 keeps an hpMax of 0 from dividing by zero. 300 of 1200 fills a quarter of
  // the bar.
  troops_->setValue(1. * hero_->hp() / std::max(1, hero_->hpMax));
  showTime();
}

// The speed is troops in a minute, the clock runs in seconds: 1500 missing at 500 a minute give 60
// * 1500 / 500 = 180. Without a speed there is no time to tell, so the label is hidden before the
// division is reached.
void CollectSoldier::showTime() {
  const int speed = player().soldierRecruitSpeed;  // in a minute
  time_->setVisible(speed > 0);
  if (speed <= 0) return;
  TimerManager::addClock(ClockType::CLOCK_COLLECT_SOLDIER,
                         60. * std::max(0, hero_->hpMax - hero_->hp()) / speed);
  time_->setClock(ClockType::CLOCK_COLLECT_SOLDIER);
}

void CollectSoldier::recruit() {
  if (hero_->hp() >= hero_->hpMax) return;
  awaitAnswer(*recruit_,
              player().inCrossWorld ? CrossCGMessage::CG_CROSS_RECRUIT(hero_->heroUUID)
                                    : HeroCGMessage::CG_START_RECRUIT(hero_->heroUUID),
              ApplicationCMD::ON_HERO_STATE_CHANGE);
}

void CollectSoldier::stop() {
  awaitAnswer(*stop_,
              player().inCrossWorld ? CrossCGMessage::CG_CROSS_STOP_RECRUIT(hero_->heroUUID)
                                    : HeroCGMessage::CG_STOP_RECRUIT(hero_->heroUUID),
              ApplicationCMD::ON_HERO_STATE_CHANGE);
}

// The order of the tests matters. Full ranks need nothing; without a token the payment comes next,
// and food is not looked at; only with a token in hand is the food compared. The payment is told
// the world by number, 2 for the cross world and 1 for home.
void CollectSoldier::speedUp() {
  if (hero_->hp() >= hero_->hpMax) return;
  const bool isCross = player().inCrossWorld;
  if (player().specialToken <= 0)
    return pay(*speedUp_, ConsumeType::RECRUIT_CD, {hero_->heroID, isCross ? 2 : 1});
  // Exactly enough will do: with 300 needed, 300 in store goes on and 299 ends in the bubble.
  if (foodFor(*hero_) > player().food) {
    return TipManager::bubble(localText("HeroWindow.heroFoodEnough"), speedUp_, {.size = 24});
  }
  awaitAnswer(*speedUp_,
              isCross ? CrossCGMessage::CG_CROSS_SPEED_RECRUIT(hero_->heroUUID)
                      : HeroCGMessage::CG_SPEED_RECRUIT(hero_->heroUUID),
              ApplicationCMD::ON_HERO_STATE_CHANGE);
}
