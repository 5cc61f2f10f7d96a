/*
 * Offers two kinds of help in a battle for a city: luring an enemy out with a hero, and borrowing
 * troops. A press sends a request, and the answers come back through NResponder. No price or count
 * is kept here, as the redraws read them anew from the model locators. The redraws are nested:
 * showPrices ends in showBorrow, which ends in showCrossTime, so a handler needs only the
 * outermost one that covers its change.
 */
#include "game/module/battle/hud/BattleAssist.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/module/battle/hud/HudButton.h"
#include "game/net/protocol/Cross.h"

namespace {

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

}  // namespace

void BattleAssist::initialize() {
  constexpr float STRIP = 30;
  // Gives back the label alone, so hiding a price later leaves the picture behind it in place.
  const auto strip = [this](float y) {
    add(image("gz_heidi", {WIDTH, STRIP}), {0, y})->setTouchable(false);
    return add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = WIDTH, .align = Align::Center}),
               {0, y});
  };
  const LabelLook centred{.align = Align::Center, .maxWidth = WIDTH};
  lure_ = add(hudButton(""), {(WIDTH - HUD_BUTTON.x) / 2, 0});
  lurePrice_ = strip(44);
  lureTime_ = add(countdown("black-20", {}, centred), {0, 74});
  borrow_ = add(hudButton("Battle.btnBorrow"), {(WIDTH - HUD_BUTTON.x) / 2, 104});
  cross_ = add(label("black-20", "", centred), {0, 146});
  // The price and the text below share one backing picture, at 174 and 176. showBorrow sees to it
  // that they don't show together.
  borrowPrice_ = strip(174);
  borrowText_ = add(label("black-20", "", centred), {0, 176});
  for (const auto& text : {cross_, borrowText_}) text->setShrinks(true);

  borrowing_ = make<BattleBorrow>();
  borrowing_->changed().add(scope(), [this] { showBorrow(); });
  lure_->on(TRIGGERED, this, &BattleAssist::lure);
  borrow_->on(TRIGGERED, this, &BattleAssist::borrow);

  NResponder::add(ApplicationCMD::GC_ASSIST_INFO, this, &BattleAssist::hearAssist);
  NResponder::add(ApplicationCMD::GC_PHANTOM_BATTLE, this, &BattleAssist::borrowed);
  // The bubble starts with the button's own text, so it follows the wording that showPrices chose
  // for attack or defence.
  NResponder::add(ApplicationCMD::GC_SINGLE_BATTLE, this, [this](const Long&) {
    TipManager::bubble(lure_->text() + localText("Battle.success"));
  });
  // The payment is passed on to the BattleBorrow first, and only then is the state drawn again.
  const auto paid = [this](BattleBorrow::Payment by) {
    borrowing_->paid(by);
    showBorrow();
  };
  const auto paidFree = [paid] { paid(BattleBorrow::Payment::Free); };
  NResponder::add(ApplicationCMD::BATTLE_FREE_BORROW_COUNT, this, paidFree);
  NResponder::add(ApplicationCMD::GC_CROSS_PHANTOM_INFO, this, paidFree);
  // Other items and other bags are ignored: only a change of the item that pays for borrowing, in
  // the item bag, counts as a payment.
  NResponder::add(ApplicationCMD::GC_ITEM_UPDATE, this, [paid](const Ptr<CommonItem>& item) {
    if (item && item->bagId == ItemType::ITEM_BAG && item->templateId == battle().freeBorrowItemId)
      paid(BattleBorrow::Payment::Item);
  });
  // A countdown from the battle before must not stay on view, and the prices and the side may
  // differ now.
  NResponder::add(ApplicationCMD::GC_ENTER_BATTLEFIELD, this, [this] {
    lureTime_->setVisible(false);
    showPrices();
  });
  // The text can name how many of the paying items are left, so a change in the bags redraws it.
  ItemModelLocator::instance().bind(&ItemModelLocator::bags, this,
                                    [this](const List<CommonItem>&) { showBorrow(); });
  showPrices();
}

// It can be pressed all the same: the server decides.
void BattleAssist::hearAssist() {
  lureTime_->setVisible(true);
  lureTime_->start(battle().singleCd, [this] { lureTime_->setVisible(false); });
  showPrices();
}

// The label depends on whether the player attacks or defends. A price of 0 hides the number.
void BattleAssist::showPrices() {
  const bool attacks = battle().location == BattleType::LOCATION_ATTRACK;
  lure_->setText(localText(attacks ? "Battle.btnLure" : "Battle.btnLure2"));
  lurePrice_->setVisible(battle().singleGlod > 0);
  lurePrice_->setCapital(CapitalType::TYPE_SILVER, battle().singleGlod);
  showBorrow();
}

// A ban comes before every way of paying. With gold the price shows and the text is emptied; in
// the other cases the price is hidden and the text, if there is one, takes its place.
void BattleAssist::showBorrow() {
  using Payment = BattleBorrow::Payment;
  const Payment payment = BattleBorrow::payment();
  const bool isForbidden = BattleBorrow::isForbidden();
  borrow_->setEnabled(borrowing_->isOn());
  borrowPrice_->setCapital(CapitalType::TYPE_GOLD_CHARGE, battle().phantomGlod);
  borrowPrice_->setVisible(!isForbidden && payment == Payment::Gold);
  const int item = battle().freeBorrowItemId;
  borrowText_->setText(
      isForbidden ? localText("Battle.borrowForbid")
      : payment == Payment::Free
          ? StringUtil::substitute(localText("Battle.freeTimes"), battle().freePhantomAmount)
      : payment == Payment::Item
          ? StringUtil::substitute(
                localText("Battle.borrowUseItem"),
                ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(item))
          : "");
  showCrossTime();
}

// Between servers troops can be borrowed only so often, and not all the time.
void BattleAssist::showCrossTime() {
  // This runs on each redraw, so the earlier registration with the clock has to end first, or
  // callbacks would pile up and write to the same label.
  crossTime_.end();
  cross_->setText("");
  if (!battle().isCrossBattle || BattleBorrow::isForbidden()) return;
  const auto clock = TimerManager::getClock(ClockType::CLOCK_CALLPHANTOM);
  // A running wait hides the number of times left: the label shows one or the other.
  if (clock && clock->leftTime() > 0) {
    return clock->registCallBack(
        crossTime_,
        [this] {
          // The wait is over, so the clock is let go before the server is asked.
          // GC_CROSS_PHANTOM_INFO then leads back here through showBorrow.
          crossTime_.end();
          CrossCGMessage::CG_CROSS_REQUEST_PHANTOM_INFO();
        },
        [this, clock = clock.get()](double) { cross_->setText(clock->leftTimeFormat()); });
  }
  const int times = CrossWorldModelLocator::getInstance().maxPhantomAmount;
  if (times > 0) cross_->setText(StringUtil::substitute(localText("Battle.times"), times));
}

void BattleAssist::lure() {
  if (!isBattleOn()) return;
  const auto hero = BattleCommand::luring();
  if (!hero) return TipManager::bubble(localText("Battle.tipNoWaitHero"));
  awaitAnswer(*lure_, WorldMessageManager::CG_SINGLE_BATTLE(hero->heroUUID),
              ApplicationCMD::GC_SINGLE_BATTLE);
}

// The way of paying is looked up again at the press, not taken from the last redraw. Gold goes
// through the payment dialogue, the rest straight through the BattleBorrow.
void BattleAssist::borrow() {
  if (!isBattleOn()) return;
  if (BattleBorrow::payment() == BattleBorrow::Payment::Gold)
    return pay(*borrow_, ConsumeType::PHANTOM_GOLD);
  borrowing_->ask();
}

void BattleAssist::borrowed(const std::string& extraInfo) {
  const Data info = Data::parse(extraInfo);
  // The bonus is announced only when the answer carries one and the panel is on the stage; the
  // redraw below happens in either case.
  if (info.has("expBonus") && isOnStage()) {
    const auto icon = StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_CHARACTER_EXP));
    TipManager::bubble("+" + NumberFormatter::formatRound(info.integer("expBonus")), borrow_,
                       {.offset = 0.f, .icon = icon});
  }
  showBorrow();
}
