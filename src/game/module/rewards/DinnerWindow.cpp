/*
 * Seats the player's heroes at a feast and starts it. Opening clears the seats and requests the
 * banquet's state; the answer writes the remaining and highest counts into the player's model,
 * starts the recovery clock and seats the heroes. Bindings to the model keep the seats, the
 * countdown and the start button in step with later changes. The result of a feast is shown at the
 * seats of the heroes it names.
 */
#include "game/module/rewards/DinnerWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UserHeroData.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"
#include "game/module/rewards/DinnerItem.h"

namespace {

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

constexpr int MODE = 10000;
constexpr Point HALL{896, 372};

bool isInBattle(const Ptr<UserHeroData>& hero) {
  return (hero->heroState() & BattleType::SOLDIER_STATE_BATTLE) != 0;
}

}  // namespace

void DinnerWindow::initialize() {
  TabWindow::initialize();
  add(image("yh_di", HALL), {24, 10});
  add(icon(ResourcePath::getDinnerBackground(), HALL - Point{12, 12}), {30, 16});
  constexpr Point SEATS[] = {{48, 60}, {216, 190}, {392, 60}, {568, 190}, {736, 60}};
  for (const Point& place : SEATS) {
    // The size before the push is the index of the new seat, so the second and fifth seats are
    // mirrored.
    const bool isMirrored = seats_.size() == 1 || seats_.size() == 4;
    seats_.push_back(add(
        make<DinnerItem>(isMirrored ? DinnerItem::Side::Right : DinnerItem::Side::Left), place));
  }
  add(make<SimpleLabel>(localText("dinner.lblTip")), {40, 396})
      ->setText(localText("dinner.txtTip"));
  times_ = add(make<SimpleLabel>(localText("dinner.lblKaiYan")), {40, 436});
  recovery_ = add(countdown("black-22"), {300, 436});
  recovery_->setWords(localText("dinner.lblTime") + ": {0}");
  // When the clock runs out the flag falls too, or the next showTimes() would bring the finished
  // countdown back.
  recovery_->setClock(ClockType::CLK_DINNER_OPEN_TIME, [this] {
    isRecovering_ = false;
    recovery_->setVisible(false);
  });
  start_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("dinner.btnStart")), {752, 412});
  start_->setName(UINameType::BUTTON_DINNER_START);
  start_->on(TRIGGERED, this, &DinnerWindow::feast);
  always(ApplicationCMD::GC_BANQUET_INFO,
         [this](int left, int most, int seconds, const List<BanquetModeInfoData>&) {
           times_->setText(textOf(left) + "/" + textOf(most));
           // Set before the model is written, because the bindings to the two counts call
           // showTimes(), which reads this flag.
           isRecovering_ = seconds > 0;
           if (isRecovering_) TimerManager::addClock(ClockType::CLK_DINNER_OPEN_TIME, seconds);
           player().setProperty(&PlayerModelLocator::dinnerMaxTime, most);
           player().setProperty(&PlayerModelLocator::dinnerLeftTime, left);
           seatHeroes();
         });
  always(ApplicationCMD::GC_BANQUET_RESULT, [this](const List<HeroHPChangeInfoData>& changes) {
    // These listeners also run while the window is closed, when the seats may be updated but no
    // sound should be heard.
    if (isOpen()) SoundModelLocator::playSound(SoundType::SOUND_TASKCOMPLETE);
    for (const auto& change : changes) {
      for (const auto& seat : seats_) {
        // An empty seat is hidden and has no hero, so the test for visibility has to come before
        // hero() is followed.
        if (seat->visible() && seat->hero()->heroID == change->heroID)
          seat->showGain(change->hpChange);
      }
    }
  });
  player().bind(&PlayerModelLocator::heros, this, [this] { seatHeroes(); });
  player().bind(&PlayerModelLocator::dinnerLeftTime, this, [this] { showTimes(); });
  player().bind(&PlayerModelLocator::dinnerMaxTime, this, [this] { showTimes(); });
}

void DinnerWindow::onOpen() {
  // Empties the seats until the answer comes, so heroes from the last visit don't stand there
  // meanwhile.
  for (const auto& seat : seats_) seat->setHero(nullptr);
  HeroCGMessage::CG_REQUEST_BANQUET_INFO();
}

// The time left arrives anew with the answer to the next opening.
void DinnerWindow::onClose() { TimerManager::stop(ClockType::CLK_DINNER_OPEN_TIME); }

void DinnerWindow::seatHeroes() {
  const auto& heroes = player().heros;
  for (std::size_t i = 0; i < seats_.size(); ++i) {
    // With three heroes the last two seats are emptied; heroes beyond the fifth get no seat.
    seats_[i]->setHero(i < heroes.size() ? heroes[i] : nullptr);
  }
  showTimes();
}

void DinnerWindow::showTimes() {
  const auto& own = player();
  // The countdown needs both a running clock and a missing turn: at 2 of 3 it shows, at 3 of 3 it
  // doesn't.
  recovery_->setVisible(isRecovering_ && own.dinnerLeftTime != own.dinnerMaxTime);
  start_->setEnabled(own.dinnerLeftTime != 0 && !own.heros.empty());
}

void DinnerWindow::feast() {
  const auto& heroes = player().heros;
  const BubbleArgs look{.size = 25};
  // This also holds for an empty list, but showTimes() disables the button when there are no
  // heroes.
  if (std::ranges::all_of(heroes, isInBattle)) {
    return TipManager::bubble(localText("dinner.tipCntJi"), nullptr, look);
  }
  // One hero who is out of battle and short of health is enough. If a wounded hero is fighting and
  // the others are at full health, the request isn't sent and the bubble says why.
  const bool isNeeded = std::ranges::any_of(
      heroes, [](const auto& hero) { return !isInBattle(hero) && hero->hp() != hero->hpMax; });
  if (!isNeeded) return TipManager::bubble(localText("dinner.tipSFull"), nullptr, look);
  // The button waits on the events that carry the new counts and the health gained.
  awaitAnswer(*start_, HeroCGMessage::CG_START_BANQUET(MODE),
              {ApplicationCMD::GC_BANQUET_INFO, ApplicationCMD::GC_BANQUET_RESULT});
}
