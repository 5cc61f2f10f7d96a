/*
 * Shows what a round has earned, line by line, and lets the player claim the coupons until the
 * countdown ends. The server's bonus message drives it: show() fills the labels and stores the
 * price and the coupon sum, and claim() and confirm() check that price before the request goes
 * out. The answer is either another bonus message, which refills the dialog, or the message that
 * nothing is left, which goes through nothingLeft() to end(). A countdown that runs out ends there
 * too.
 */
#include "game/module/crossWorld/CrossFetchRewardDialog.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr float WIDTH = 620, HEIGHT = 520, LEFT = 28, ROOM = WIDTH - 2 * LEFT;
constexpr int FIRST_TIME = 60;  // for data that don't say how long

// Whoever has fought for his server has nothing left to do there.
void leaveWar() {
  // In the ordinary world the screen stays as it is, so closing the dialog there doesn't move the
  // player.
  if (!PlayerModelLocator::instance().inCrossWorld) return;
  ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
}

}  // namespace

CrossFetchRewardDialog::CrossFetchRewardDialog()
    : Dialog(localText("CrossBattle.rewardDialogTitle"), WIDTH, HEIGHT) {}

void CrossFetchRewardDialog::initialize() {
  Dialog::initialize();
  time_ = boxedCountdown(*this, {LEFT, 70});
  time_->setHours(NumberFormatter::Hours::Always);
  heading(*this, "CrossBattle.rewardTitleLabel", {LEFT, 110}, ROOM);
  country_ = makeLine("CrossBattle.occupiedCountryLabel", 154);
  heading(*this, "CrossBattle.privateRewardLabel", {LEFT, 194}, ROOM);
  title_ = makeLine(nullptr, 238);
  title_.value->setMarkup(true);
  duels_ = makeLine("CrossBattle.vsLabel", 272);
  captures_ = makeLine("CrossBattle.occupiedLabel", 306);
  add(image("4/rw_xian2", {ROOM, 0}), {LEFT, 346});
  total_ = makeLine(nullptr, 356);
  makeFoot();
  // The clock runs from the start, so a dialog whose news brings no time limit still ends; show()
  // restarts it when a limit comes.
  count(FIRST_TIME);
  always(ApplicationCMD::GC_CROSS_BATTLE_BONUS, &CrossFetchRewardDialog::show);
  always(ApplicationCMD::GC_NON_CROSS_BATTLE_BONUS, &CrossFetchRewardDialog::nothingLeft);
  opensOn(ApplicationCMD::GC_CROSS_BATTLE_BONUS, &CrossCGMessage::CG_CROSS_BATTLE_BONUS);
}

// What was done, and the coupons for it.
CrossFetchRewardDialog::Line CrossFetchRewardDialog::makeLine(const char* key, float y) {
  constexpr float VALUE = 190, BONUS = ROOM - 130;
  if (key) {
    add(label("black-20", localText(key), {.color = ColorUtil::LABEL_TITLE, .maxWidth = VALUE}),
        {LEFT + 12, y});
  }
  // Without a key the value takes the caption's place: it starts at 28 + 12 = 40 instead of 28 +
  // 190 + 12 = 230.
  const float x = key ? LEFT + VALUE + 12 : LEFT + 12;
  const auto value = add(label("black-22", "", {.color = ColorUtil::WHITE}), {x, y - 2});
  add(image(CapitalType::getIcon(CapitalType::TYPE_COUPON), {30, 30}), {LEFT + BONUS, y});
  return {value,
          add(label("black-22", "×0", {.color = ColorUtil::WHITE}), {LEFT + BONUS + 38, y - 2})};
}

void CrossFetchRewardDialog::makeFoot() {
  constexpr float Y = HEIGHT - 74;
  left_ = add(label("black-20", "", {.align = Align::Right, .maxWidth = 200}),
              {LEFT + ROOM - 200, 398});
  cost_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {90, Y + 4});
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossBattle.getRewardBtnName")),
               {(WIDTH - 152) / 2, Y});
  claim_->on(TRIGGERED, this, &CrossFetchRewardDialog::claim);
}

void CrossFetchRewardDialog::onClose() { leaveWar(); }

void CrossFetchRewardDialog::show(const CrossGCMessage::GC_CROSS_BATTLE_BONUS& news) {
  const auto fill = [](const Line& line, const std::string& value, int bonus) {
    line.value->setText(value);
    line.bonus->setText("×" + NumberFormatter::formatRound(bonus));
  };
  const auto words = [](const char* key, const auto& value) {
    return StringUtil::substitute(localText(key), value);
  };
  fill(country_, news.cityRate, news.countryBonusCount);
  fill(title_, news.title, news.titleBonusCount);
  fill(duels_, textOf(news.singleCount), news.singleBonusCount);
  fill(captures_, textOf(news.occupyCount), news.occupyBonusCount);
  const auto& factor = news.bonusMulti;
  // An empty factor leaves the words out, but the final sum is still shown.
  fill(total_, factor.empty() ? "" : words("CrossBattle.rewardTimes", factor),
       news.finalBonusCount);
  left_->setText(words("CrossBattle.rewardsRemained", news.leftBonusCount));
  consumeGold_ = news.consumeGold;
  // Kept for nothingLeft(), whose message brings no sum of its own.
  coupons_ = news.finalBonusCount;
  prize_.arrive(*claim_, {CapitalType::getIcon(CapitalType::TYPE_COUPON)});
  cost_->setVisible(consumeGold_ > 0);
  cost_->setCapital(CapitalType::TYPE_GOLD_CHARGE, consumeGold_);
  // Zero or less is no new limit: the countdown already running goes on.
  if (news.bonusLimitTime > 0) count(news.bonusLimitTime);
}

void CrossFetchRewardDialog::count(int seconds) {
  time_->start(seconds, [this] { end(); });
}

void CrossFetchRewardDialog::nothingLeft() {
  // After a claim this message can come in place of a new bonus message; the coupons won are then
  // the ones the last show() stored.
  if (prize_.arrived()) {  // the last one
    celebrate(CapitalType::getAmount(CapitalType::TYPE_COUPON, coupons_),
              {CapitalType::getIcon(CapitalType::TYPE_COUPON)});
  }
  end();
}

void CrossFetchRewardDialog::end() {
  NResponder::dispatch(REWARDS_GONE);
  // Read before hideWindow(), which would change the answer. A dialog on show leaves the war
  // through onClose(); one that is still opening has to do it here.
  const bool isOpening = WindowManager::isActiving(windowID) && !isShown();
  WindowManager::hideWindow(windowID);
  if (isOpening) leaveWar();
}

void CrossFetchRewardDialog::claim() {
  if (consumeGold_ < 0) return;
  if (consumeGold_ == 0) return confirm(0);
  // The price is captured as it was asked, so that confirm() can compare it with the one in force
  // when the player agrees.
  TipManager::ask(StringUtil::substitute(localText("consume.type37"), consumeGold_),
                  [this, price = consumeGold_] { confirm(price); });
}

// The request doesn't say the price: one that has changed is asked about again.
void CrossFetchRewardDialog::confirm(int price) {
  // Asked at 10 and now 20: claim() asks again, about 20. If the price has dropped to 0, claim()
  // calls confirm(0), which matches and sends at once.
  if (price != consumeGold_) return claim();
  if (price > PlayerModelLocator::instance().gold()) {
    return TipManager::bubble(localText("dialog.dialogGoldNotEnough"), claim_);
  }
  prize_.claim(*claim_, CrossCGMessage::CG_CROSS_BATTLE_BONUS_RECEIVE(),
               {ApplicationCMD::GC_CROSS_BATTLE_BONUS, ApplicationCMD::GC_NON_CROSS_BATTLE_BONUS});
}
