/*
 * Plays a purchase from the tap to the outcome: pay() asks the server for a price, the price
 * raises a question, and accepting it sends the confirmation or ends unpaid. Talk stands in for
 * the server, with say() delivering a message and asked() handing over what the client has sent
 * since the last call. The buttons given to pay() are locked on the way, and the tests check when
 * they come back. The last test covers awaitAnswer(), the same locking for requests without a
 * price.
 */
#include "game/component/common/Payment.h"

#include <gtest/gtest.h>

#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "platform/control/Button.h"
#include "platform/core/Loop.h"
#include "platform/data/Xml.h"
#include "support/Talk.h"

namespace {

// The question with the "?" comes from the type52 entry in SetUp, so the kind and that entry have
// to change together.
constexpr int KIND = ConsumeType::ADORN_CARVE_ATTR;

struct PaymentTest : testing::Test {
  void SetUp() override {
    LocaleManager::setLang(*Xml::read(
        "<l><consume><type52 text='{0} {1}?'/><changed text='changed'/></consume>"
        "<CapitalType><amount text='{0} {1}'/><TYPE_ADORN text='Jade'/><TYPE_GOLD text='Gold'/></CapitalType></l>"));
    // Gold covers the prices used below and jade covers none, so a jade purchase fails until a
    // test sets adorn.
    player.goldOfCharge = 100, player.goldOfGift = 0, player.adorn = 0;
  }
  void TearDown() override {
    TipManager::setView(nullptr);
    LocaleManager::setLang({});
  }
  // Overwrites both callbacks so that their order and number can be read from told; the other
  // fields of payment stay as the test gave them.
  void buy(Payment payment = {}) {
    payment.onPaid = [this] { told += "paid "; };
    payment.onUnpaid = [this] { told += "unpaid "; };
    pay({carve, change}, KIND, {7}, std::move(payment));
  }
  static void price(int cost) {
    Talk::say("GC_CONSUME_COST",
              {{"consumeType", KIND}, {"consumeParameters", {7}}, {"cost", cost}});
  }
  bool areOn() const { return carve->isEnabled() && change->isEnabled(); }
  // Not the opposite of areOn(): with one button on and one off, both are false.
  bool areOff() const { return !carve->isEnabled() && !change->isEnabled(); }

  Ptr<Tips> tips = Tips::shown();
  PlayerModelLocator& player = PlayerModelLocator::instance();
  Ptr<Button> carve = make<Button>(), change = make<Button>();
  std::string told;
  Talk talk;
};

TEST_F(PaymentTest, AllItsButtonsAreOffUntilThePlayerHasDecidedWhateverElseHappens) {
  buy();
  EXPECT_TRUE(areOff());
  price(5);
  carve->setEnabled(true);  // the window shows new data in the meantime
  change->setEnabled(false);
  // A failure message that arrives while the question is open must not unlock the buttons.
  Talk::say("GC_FAILED_MSG", {{"msg", "something else"}});
  EXPECT_TRUE(areOff());
  tips->question->accept.callBack();
  EXPECT_EQ(told, "paid ");
  // What was set during the lock is kept back and takes effect now: carve was set on, change off.
  EXPECT_TRUE(carve->isEnabled());
  EXPECT_FALSE(change->isEnabled()) << "the window wants it off";
}

TEST_F(PaymentTest, ThePriceIsNamedAndComparedInItsCurrency) {
  const auto jade = [&] { buy({.currency = CapitalType::TYPE_ADORN}); };
  jade();
  price(5);
  EXPECT_EQ(tips->question->text, "5 jade?");
  tips->question->accept.callBack();
  EXPECT_EQ(talk.asked(), "CG_REQUEST_CONSUME") << "he has only gold";
  EXPECT_EQ(std::exchange(told, ""), "unpaid ");
  // Exactly the price in jade and no gold at all, so the confirmation can only come from comparing
  // jade.
  player.adorn = 5, player.goldOfCharge = 0;
  jade();
  price(5);
  tips->question->accept.callBack();
  EXPECT_EQ(talk.asked(), "CG_REQUEST_CONSUME CG_CONFIRM_CONSUME");
  buy();
  price(5);
  // Without a named currency gold is used. The question appears although he has no gold left,
  // because the comparison waits until he accepts.
  EXPECT_EQ(tips->question->text, "5 gold?");
}

TEST_F(PaymentTest, WhatHasChangedSinceTheTapIsNotPaidFor) {
  bool isThere = true;
  buy({.isStillThere = [&] { return isThere; }});
  price(5);
  isThere = false;
  // Empties the record of the first request, so the next check sees only what accepting sends.
  talk.asked();
  tips->question->accept.callBack();
  EXPECT_EQ(talk.asked(), "");
  EXPECT_EQ(told + tips->said, "unpaid changed ");
  EXPECT_TRUE(areOn());
}

TEST_F(PaymentTest, APriceThatComesLateIsStillTheRightOne) {
  player.adorn = 5;
  buy({.currency = CapitalType::TYPE_ADORN});
  // Sixteen seconds outlast the wait for a price. The purchase counts as unpaid, yet its currency
  // must be remembered for the answer that still comes.
  Loop::step(16s);
  EXPECT_TRUE(areOn());
  EXPECT_EQ(told, "unpaid ");
  price(5);
  EXPECT_EQ(tips->question->text, "5 jade?");
  EXPECT_TRUE(areOff());
}

TEST_F(PaymentTest, AQuestionThatTheServerHasForgottenCostsNothing) {
  buy();
  price(5);
  NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, "");
  EXPECT_TRUE(areOn());
  talk.asked();
  // The question is still on the screen after the link is lost; accepting it must neither send
  // anything nor report a second outcome.
  tips->question->accept.callBack();
  EXPECT_EQ(talk.asked(), "");
  EXPECT_EQ(told, "unpaid ");
}

TEST_F(PaymentTest, AButtonCanStayOffUntilWhatWasPaidForIsThere) {
  const Event<int> washed("washed");
  buy({.until = washed});
  // A price of 0 is paid without a question, so nothing is accepted here.
  price(0);
  EXPECT_EQ(told, "paid ");
  EXPECT_TRUE(areOff());
  NResponder::dispatch(washed, 1);
  EXPECT_TRUE(areOn());
}

TEST_F(PaymentTest, ARequestCanBeSentAgainOnceItsAnswerHasComeOrNoneCan) {
  const Event<int> answer("answer"), other("other answer");
  // Each entry holds a name for failure messages, the way the wait ends, and what told must
  // contain afterwards.
  const std::tuple<const char*, std::function<void()>, const char*> endings[] = {
      {"answered", [&] { NResponder::dispatch(answer, 1); }, ""},
      {"answered otherwise", [&] { NResponder::dispatch(other, 1); }, ""},
      {"refused",
       [] {
         Talk::say("GC_FAILED_MSG", {{"msg", "no"}});
       },
       "refused"},
      {"the link is lost", [] { NResponder::dispatch(ApplicationCMD::ON_DISCONNECT, ""); },
       "refused"},
      {"no answer", [] { Loop::step(16s); }, "refused"}};
  for (const auto& [what, ends, outcome] : endings) {
    told.clear();
    awaitAnswer({carve, change}, true, {answer, other}, [this] { told += "refused"; });
    EXPECT_TRUE(areOff()) << what;
    ends();
    EXPECT_TRUE(areOn()) << what;
    // Lets the time limit pass after the wait is over; a timer still running would add a second
    // "refused".
    Loop::step(16s);
    EXPECT_EQ(told, outcome) << what;
  }
  awaitAnswer(*carve, false, answer);
  EXPECT_TRUE(areOn()) << "nothing was sent";
}

}  // namespace
