#include "game/module/tower/ShiLianTaInfoPanel.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/Burst.h"
#include "game/component/common/Payment.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr float WIDTH = 371, INSET = 20;
constexpr int USUAL_BATCH = 10;
constexpr Color EXPERIENCE = rgb(0x16df00), PRIZE = rgb(0xffbd00), GATE = rgb(0xffffce);

std::string lineOf(const SimpleBonusInfoData& prize) {
  return ColorUtil::addHtmlColor(
      prize.bonusType == CapitalType::TYPE_CHARACTER_EXP ? EXPERIENCE : PRIZE,
      escapeMarkup(prize.bonusDesc));
}

std::string linesOf(const char* heading, const List<SimpleBonusInfoData>& prizes) {
  std::string lines = localText(heading) + "<br>";
  for (const auto& prize : prizes) lines += lineOf(*prize) + "<br>";
  return lines;
}

std::string gateText(const char* key, int gate) {
  return StringUtil::substitute(localText(key), gate);
}

}  // namespace

void ShiLianTaInfoPanel::initialize() {
  add(image("5000/stl_info_bg", {WIDTH, 480}));
  add(image("5000/slt_title_bg", {WIDTH, 54}));
  title_ = add(label("black-24", "", {.align = Align::Center, .maxWidth = WIDTH - 2 * INSET}),
               {INSET, 12});
  const auto line = [this](const char* key, float y) {
    return add(make<SimpleLabel>(localText(key), SimpleLabelLook{.maxWidth = WIDTH - 2 * INSET}),
               {INSET, y});
  };
  position_ = line("Tower.lblPosition", 60);
  enemy_ = line("Tower.lblEnemy", 90);
  strength_ = line("Tower.lblStrength", 120);
  purchases_ = line("Tower.lblBuyStrength", 150);
  plus_ = add(StyleManager::createButton("5000/slt_plus"), {178, 119});
  plus_->setLeastTouch(46, 46);
  plus_->on(TRIGGERED, this, &ShiLianTaInfoPanel::buyPower);
  prizes_ = add(make<ScrollText>(Point{WIDTH - 2 * INSET, 228}), {INSET, 186});
  makeActions();
}

void ShiLianTaInfoPanel::makeActions() {
  constexpr float Y = 420, BUTTON = 152;
  const auto action = [this](const std::string& text, float x) {
    const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, text), {x, Y});
    made->setVisible(false);
    return made;
  };
  challenge_ = action(localText("Tower.btnChallenge"), (WIDTH - BUTTON) / 2);
  challenge_->on(TRIGGERED, this, &ShiLianTaInfoPanel::challenge);
  once_ = action(localText("Tower.btnMopUp1"), WIDTH / 2 - 7 - BUTTON);
  once_->on(TRIGGERED, this, &ShiLianTaInfoPanel::sweepOnce);
  batch_ = action(gateText("Tower.btnMopUp10", USUAL_BATCH), WIDTH / 2 + 7);
  batch_->on(TRIGGERED, this, &ShiLianTaInfoPanel::sweepBatch);
}

void ShiLianTaInfoPanel::updateViewTowerBarrier(const TowerGCMessage::GC_TOWER_BARRIER& gate) {
  showGate(gate);
  title_->setText(gateText("Tower.lblTitle", gate.floor));
  prizes_->setText(linesOf("Tower.challengePrizeStr1", gate.challengePrize) + "<br>" +
                   linesOf("Tower.challengePrizeStr2", gate.sweepPrize));
  showActions(gate.canSweep ? Actions::Sweep : Actions::Challenge);
}

void ShiLianTaInfoPanel::updateViewSweepTower(const TowerGCMessage::GC_SWEEP_TOWER_BARRIER& sweep) {
  showGate(sweep);
  const std::string from =
      ColorUtil::addHtmlColor(GATE, gateText("Tower.tipsRews", sweep.barrier) + " ");
  std::string won = localText("Tower.challengePrizeStr3") + "<br>";
  for (const auto& reward : sweep.rewards) won += from + lineOf(*reward) + "<br>";
  prizes_->setText(won);
  burst(*prizes_, {"capital_3"}, {.count = 12, .height = 100});
  showActions(Actions::Sweep);
}

template <typename Message>
void ShiLianTaInfoPanel::showGate(const Message& message) {
  power_ = message.power, powerMax_ = message.powerMax, powerCost_ = message.powerCost;
  powerBuyLeft_ = message.powerBuyLeft, sweepBatch_ = message.sweepBatch;
  position_->setText(gateText("Tower.txtPosition", message.barrier));
  enemy_->setText(message.enemy);
  strength_->setText(textOf(power_) + "/" + textOf(powerMax_));
  purchases_->setText(textOf(powerBuyLeft_));
  batch_->setText(gateText("Tower.btnMopUp10", sweepBatch_));
}

void ShiLianTaInfoPanel::showActions(Actions actions) {
  challenge_->setVisible(actions == Actions::Challenge);
  once_->setVisible(actions == Actions::Sweep);
  batch_->setVisible(actions == Actions::Sweep);
}

void ShiLianTaInfoPanel::say(const char* key) {
  TipManager::bubble(localText(key), std::static_pointer_cast<Node>(shared_from_this()),
                     {.size = 25});
}

void ShiLianTaInfoPanel::buyPower() {
  if (power_ >= powerMax_) return say("Tower.btnStrengthClickHandlerError2");
  if (powerBuyLeft_ <= 0) return say("Tower.btnStrengthClickHandlerError");
  pay(*plus_, ConsumeType::PA_TA_BUY_STREING);
}

void ShiLianTaInfoPanel::challenge() {
  if (power_ < powerCost_) return say("Tower.btnMopUp1HandlerError2");
  BattleManager::checkSoliderFull([] { TowerCGMessage::CG_CHALLENGE_TOWER_BARRIER(); });
}

void ShiLianTaInfoPanel::sweepOnce() {
  if (power_ < powerCost_) return say("Tower.btnMopUp1HandlerError");
  sweep(0);
}

void ShiLianTaInfoPanel::sweepBatch() {
  if (power_ < powerCost_) return say("Tower.btnMopUp1HandlerError");
  if (power_ >= powerCost_ * sweepBatch_) return sweep(1);
  TipManager::ask(gateText("Tower.btnMopUp10HandlerError1", sweepBatch_), [this] { sweep(1); });
}

void ShiLianTaInfoPanel::sweep(int isBatch) {
  awaitAnswer({once_, batch_}, TowerCGMessage::CG_SWEEP_TOWER_BARRIER(isBatch),
              {ApplicationCMD::GC_SWEEP_TOWER_BARRIER, ApplicationCMD::GC_TOWER_BARRIER});
}
