/*
 * Runs the daily draw, from the button through three reels to the bubble with the result. The try
 * button sends the request, and the answer starts the reels and stores the text for the end. Each
 * reel reports its rest through DAILY_BONUS_ROLL_COMMPLETE, which lowers a count. When the count
 * reaches zero, the confirm button takes the place of the try button.
 */
#include "game/module/rewards/DailyRewardWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/Burst.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/rewards/DailyrewardRender.h"

DailyRewardWindow::DailyRewardWindow() : Dialog(localText("Bonus.DailyTitle"), 545, 328) {
  setTextures("dailyReward", "3301", Memory::GivenBack);
}

void DailyRewardWindow::initialize() {
  // Centers the row: (545 - 450 - 28) / 2 = 33.5, so the reels start at 33.5, 197.5 and 361.5,
  // with 33.5 left over at the right.
  constexpr float GAP = 14, LEFT = (545 - 3 * DailyrewardRender::SIZE.x - 2 * GAP) / 2;
  constexpr Point BUTTON{(545 - 152) / 2, 258};
  Dialog::initialize();
  reels_ = {
      make<DailyrewardRender>("Bonus.DailyGold", std::vector<std::string>{"1003", "1004", "1005"}),
      make<DailyrewardRender>("Bonus.DailySacrifice",
                              std::vector<std::string>{"1006", "1007", "1008"}),
      make<DailyrewardRender>("Bonus.DailyMultiple",
                              std::vector<std::string>{"1000", "1001", "1002"})};
  float x = LEFT;
  for (const auto& reel : reels_) {
    add(reel, {x, 70});
    x += DailyrewardRender::SIZE.x + GAP;
  }
  try_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Bonus.btnTry")), BUTTON);
  try_->on(TRIGGERED, this, [this] {
    spinning_.begin({try_, closeBtn}, BonusCGMessage::CG_ASK_DAILY_BONUS());
  });
  confirm_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), BUTTON);
  confirm_->on(TRIGGERED, this, &DailyRewardWindow::closeDialog);
}

void DailyRewardWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_ASK_DAILY_BONUS, &DailyRewardWindow::spin);
  whileOpen(ApplicationCMD::DAILY_BONUS_ROLL_COMMPLETE, &DailyRewardWindow::rest);
  for (const auto& reel : reels_) reel->reset();
  try_->setVisible(true);
  confirm_->setVisible(false);
}

void DailyRewardWindow::onClose() {
  // Resetting also ends a running spin, and a count of 0 makes rest() ignore any report that still
  // comes.
  for (const auto& reel : reels_) reel->reset();
  spinning_.end();
  turning_ = 0;
}

void DailyRewardWindow::spin(const List<DailyBonusInfoData>& bonuses, int multiple, int icon) {
  if (turning_ > 0 || confirm_->visible()) return;  // the same answer again
  const DailyBonusInfoData none;
  // A missing entry reads as a default one, so a short answer doesn't index past the list.
  const auto bonus = [&](std::size_t index) -> const DailyBonusInfoData& {
    return index < bonuses.size() ? *bonuses[index] : none;
  };
  // Widened before multiplying: 1000000 times 3000 would not fit an int.
  const auto times = [=](int value) { return std::int64_t{value} * multiple; };
  const auto &gold = bonus(0), &offerings = bonus(1);
  result_ = StringUtil::substitute(localText("Bonus.DailyBubble"), times(gold.bonusValue),
                                   times(offerings.bonusValue));
  spinning_.show({try_, closeBtn});
  SoundModelLocator::playSound(SoundType::SOUND_SHOPREFRESH);
  // Each true counts as one turning reel. A spin lasts 1 + 4 + 3 seconds, so with these delays the
  // reels rest after about 8, 9 and 10 seconds.
  turning_ = reels_[0]->rollTo(gold.iconId, gold.bonusValue, 0s) +
             reels_[1]->rollTo(offerings.iconId, offerings.bonusValue, 1s) +
             reels_[2]->rollTo(icon, multiple, 2s);
  // If no reel has its symbol, no report will come, so the end has to be called from here.
  if (turning_ == 0) finish();
}

void DailyRewardWindow::rest(const std::string& icon) {
  if (turning_ == 0) return;
  SoundModelLocator::playSound(SoundType::SOUND_USEITEM);
  // The report names an icon, not a reel, so each reel is told and compares it with its own.
  for (const auto& reel : reels_) reel->rested(icon);
  if (--turning_ == 0) finish();
}

void DailyRewardWindow::finish() {
  spinning_.end();
  try_->setVisible(false);
  confirm_->setVisible(true);
  TipManager::bubble(result_, background, {.size = 24});
  burst(*this, {272, 170}, {"capital_1"}, {.count = 30, .height = 220});
}
