#include "game/module/treasure/TreasureWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/module/treasure/TreasurePanel.h"

void TreasureWindow::initialize() {
  TabWindow::initialize();
  panel_ = add(make<TreasurePanel>(), {26, 10});
  today_ = add(label("black-20", "",
                     {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 290}),
               {364, 26});
  makeProgress();
  always(ApplicationCMD::GC_DRAGON_TREASURE, &TreasureWindow::showBoard);
  always(ApplicationCMD::ROLE_END, [this] { showBoard({}); });
  always(ApplicationCMD::GC_DRAGON_TREASURE_RANDOM, &TreasureWindow::showPick);
  always(ApplicationCMD::GC_GET_DRAGON_TREASURE_EXTRA_REWARD, &TreasureWindow::showCoupons);
  always(ApplicationCMD::GC_DRAGON_TREASURE_GET, [this](int canGet, const std::string& extraInfo) {
    panel_->collected(canGet == 0, extraInfo);
  });
}

void TreasureWindow::makeProgress() {
  add(image("windowBox2", {890, 94}), {26, 396});
  progress_ = add(make<GSeparateProgressBar>(500.f, 24.f), {50, 430});
  add(image(CapitalType::getIcon(CapitalType::TYPE_COUPON)), {564, 424});
  coupons_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 140}), {606, 431});
  coupons_->setShrinks(true);
  claim_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("playerKilling.receive")), {752, 419});
  claim_->setEnabled(false);
  claim_->on(TRIGGERED, this, [this] {
    awaitPrize(*claim_, DragontreasureCGMessage::CG_GET_DRAGON_TREASURE_EXTRA_REWARD(),
               ApplicationCMD::GC_GET_DRAGON_TREASURE_EXTRA_REWARD,
               {CapitalType::getIcon(CapitalType::TYPE_COUPON)});
  });
}

void TreasureWindow::onOpen() {
  panel_->showBackIcon();
  DragontreasureCGMessage::CG_DRAGON_TREASURE();
}

void TreasureWindow::onClose() { panel_->stop(); }

void TreasureWindow::showBoard(const DragontreasureGCMessage::GC_DRAGON_TREASURE& board) {
  panel_->setBoard(board);
  progress_->setSteps(board.extraReward, [](const DragonTreasureExtraRewardData& step) {
    return BarStep{.threshold = step.levelNeed,
                   .above = textOf(step.levelReward),
                   .below = "×" + textOf(step.levelNeed)};
  });
  showToday(board.todayCount);
  showCoupons(board.remainExtraReward);
}

void TreasureWindow::showPick(const DragontreasureGCMessage::GC_DRAGON_TREASURE_RANDOM& pick) {
  if (!isOpen()) return;
  SoundModelLocator::playSound(SoundType::SOUND_COINS);
  panel_->showPick(pick);
  showToday(pick.todayCount);
  showCoupons(pick.remainExtraReward);
}

void TreasureWindow::showToday(int count) {
  today_->setText(StringUtil::substitute(localText("Treasure.todayTreasure"), count));
  progress_->setValue(count);
}

void TreasureWindow::showCoupons(int amount) {
  coupons_->setText(StringUtil::substitute(localText("Treasure.canGetDianquan"),
                                           NumberFormatter::formatRound(amount)));
  claim_->setEnabled(amount != 0);
}
