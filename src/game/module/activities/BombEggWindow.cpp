/*
 * Shows two eggs that are broken with hammers, next to a prize, a text and the hammers that can
 * still be drawn. initialize builds the parts that stay; onData fills them and makes both eggs
 * anew, and onClose takes the eggs away. Two server messages then keep the window current: one
 * brings new hammer counts, the other tells how a smash went. The request to smash is sent by the
 * EggPanel, not from here.
 */
#include "game/module/activities/BombEggWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/CapitalType.h"
#include "game/constant/UINameType.h"
#include "game/module/activities/EggPanel.h"
#include "game/module/activities/FestiveScene.h"

namespace {

enum StatisticsType { GOLD_ADDED = 1, GOLD_SPENT = 2 };

}  // namespace

void BombEggWindow::initialize() {
  constexpr float LEFT = 48, TOP = 28, WIDTH = 252, FOOT = 446;
  SimpleWindow::initialize();
  windowContainer->add(festiveScene("", {600, 210}), {24, 14});
  const LabelLook centred{.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 640};
  title_ = windowContainer->add(label("blackgrow-30", "", centred), {151, -46});
  title_->setShrinks(true);

  // The box spans x 36 to 288. The text in it starts at 48 and is 252 - 24 = 228 wide, so it ends
  // at 276 and keeps 12 free on either side.
  windowContainer->add(image("itemBox", {WIDTH, 404}), {LEFT - 12, TOP});
  windowContainer->add(image("4/item_light", {190, 150}), {LEFT + 19, TOP + 4});
  prize_ = windowContainer->add(make<ItemIcon>(Point{100, 100}, ItemIcon::Stars::None),
                                {LEFT + 64, TOP + 28});
  detail_ = windowContainer->add(make<ScrollText>(Point{WIDTH - 24, 240}), {LEFT, TOP + 150});
  gold_ = windowContainer->add(make<SimpleLabel>(), {LEFT - 6, FOOT});

  toDraw_ = windowContainer->add(make<SimpleLabel>(localText("BombEgg.canGet")), {560, FOOT});
  left_ = windowContainer->add(make<SimpleLabel>(localText("BombEgg.leftTimes")), {330, FOOT});
  for (const auto& hammers : {toDraw_, left_}) {
    hammers->setIcon(StyleManager::texture("chuizi"), SimpleLabel::Side::Right, 34);
  }
  draw_ = windowContainer->add(
      button(StyleManager::STYLE_BUTTON_GREEN, localText("BombEgg.btnGet")), {744, FOOT - 10});
  draw_->setName(UINameType::BUTTON_QQVIP_GETAWARD);
  // The claim names GC_BOMBEGG_GETAWARD as its answer, the same message that showHammers is bound
  // to below, so a draw comes back as new counts.
  draw_->on(TRIGGERED, this, [this] {
    hammers_.claim(*draw_, IntentionCGMessage::CG_DRAW_HAMMER(),
                   ApplicationCMD::GC_BOMBEGG_GETAWARD);
  });
  notice_ = windowContainer->add(
      label("black-20", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 560}),
      {330, 32});
  notice_->setShrinks(true);
  always(ApplicationCMD::GC_SMASH_EGG, &BombEggWindow::smashed);
  always(ApplicationCMD::GC_BOMBEGG_GETAWARD, &BombEggWindow::showHammers);
}

void BombEggWindow::onData() {
  const auto* eggs = data<IntentionGCMessage::GC_EGG_INTENTION>();
  title_->setText(eggs->title);
  detail_->setText(eggs->detail);
  notice_->setText(eggs->notice);
  showHammers(eggs->hammerLeft, eggs->hammerDraw);
  prize_->setPrize(eggs->prizeType, eggs->prizeIcon);
  // For another statType the gold line keeps what it showed last.
  if (eggs->statType == GOLD_ADDED || eggs->statType == GOLD_SPENT) {
    gold_->setTitle(
        localText(eggs->statType == GOLD_ADDED ? "BombEgg.addCoin" : "BombEgg.spendCoin"));
    gold_->setCapital(CapitalType::TYPE_GOLD_CHARGE, eggs->statis);
  }
  // Data can come again while the window is open. The old eggs go first, or a second pair would
  // lie over them; they can't be reused, as the cost is given to an EggPanel when it is made.
  onClose();
  golden_ = windowContainer->add(make<EggPanel>(EggPanel::Golden, eggs->seniorCost), {340, 80});
  silver_ = windowContainer->add(make<EggPanel>(EggPanel::Silver, eggs->juniorCost), {622, 80});
}

// Also called by onData, at first with no eggs yet, so each pointer is tested before its egg is
// removed.
void BombEggWindow::onClose() {
  for (auto* egg : {&golden_, &silver_}) {
    if (*egg) (*egg)->removeFromParent();
    egg->reset();
  }
}

void BombEggWindow::showHammers(int left, int toDraw) {
  left_->setText(textOf(left));
  toDraw_->setText(textOf(toDraw));
  // With nothing to draw the button is off: 2 waiting hammers turn it on, 0 turns it off.
  draw_->setEnabled(toDraw > 0);
  hammers_.arrive(*left_, {"chuizi"});
}

void BombEggWindow::smashed(int eggType, const std::string& detail, int hammerLeft) {
  left_->setText(textOf(hammerLeft));
  // The count above is set even when the window has been closed in the meantime; the bubble and
  // the egg are only for an open one.
  if (!isOpen()) return;
  TipManager::bubble(detail, nullptr, {.size = 25});
  // A type that is neither golden nor silver gives null, and then no egg changes.
  const auto egg = eggType == EggPanel::Golden   ? golden_
                   : eggType == EggPanel::Silver ? silver_
                                                 : nullptr;
  if (egg) egg->changeState();
}
