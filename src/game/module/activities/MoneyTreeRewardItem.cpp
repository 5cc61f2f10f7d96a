/*
 * Fills a reward's tile from the server's brief: a picture, a name on a dark strip across its
 * foot, and a count below.
 */
#include "game/module/activities/MoneyTreeRewardItem.h"

#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"

void MoneyTreeRewardItem::initialize() {
  constexpr float ICON = 78, STRIP = 22;
  const LabelLook look{.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = ICON};
  icon_ = add(make<ItemIcon>(Point{ICON, ICON}, ItemIcon::Stars::None));
  add(make<ColorBox>(ICON, STRIP, rgb(0, 0.5f)), {0, ICON - STRIP});
  name_ = add(label("black-20", "", look), {0, ICON - STRIP - 3});
  name_->setShrinks(true);
  count_ = add(label("black-20", "", look), {0, ICON - 5});
}

void MoneyTreeRewardItem::setReward(const RewardBriefData* reward) {
  constexpr int CURRENCY = 1, ITEM = 2;
  setVisible(reward != nullptr);
  // Without a reward the tile is only hidden, and its old content stays unseen.
  if (!reward) return;
  // Whatever isn't currency gets its picture as an item.
  icon_->setPrize(reward->rewardType == CURRENCY ? CURRENCY : ITEM, reward->iconId);
  // A single piece shows no number; from 2 on the count is written.
  count_->setText(reward->value > 1 ? NumberFormatter::formatRound(reward->value) : "");
  const Data extra = Data::parse(reward->extraInfo);
  if (extra.has("name")) name_->setText(extra.text("name"));
}
