#include "game/module/milestone/LevelRewardItem.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/item/ItemIcon.h"
#include "game/net/protocol/Logiccontrol.h"

namespace {
constexpr int REACHED = 2, CLAIMED = 3;
constexpr int CURRENCY = 1, ITEM = 2;
}  // namespace

void LevelRewardItem::initialize() {
  SimpleListItem::initialize();
  const float width = SIZE.x;
  goal_ =
      add(label("black-22", "",
                {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = width - 16}),
          {8, 14});
  goal_->setShrinks(true);
  add(image("4/item_light", {176, 176}), {5, 46});
  picture_ = add(make<ItemIcon>(Point{104, 104}, ItemIcon::Stars::None), {41, 82});
  reached_ = add(image("4/dacheng"), {88, 60});
  claimed_ = add(image("4/tag_ylq"));
  claimed_->setPosition({std::trunc((width - claimed_->width()) / 2), 154});
  amount_ = add(label("black-30", "",
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = width - 16}),
                {8, 208});
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {17, 264});
  claim_->on(TRIGGERED, this, [this] {
    const int reason = data()->rewardReason, index = data()->index;
    prizes_[index].claim(*claim_, LogiccontrolCGMessage::CG_TAKE_REWARD_WITH_INDEX(reason, index),
                         kind_->answer);
  });
}

void LevelRewardItem::show(ChallengeRewardInfoData* milestone) {
  const int state = milestone ? milestone->state : 0;
  goal_->setText(milestone ? kind_->goal(milestone->name) : "");
  showReward(milestone && !milestone->briefs.empty() ? milestone->briefs[0].get() : nullptr);
  picture_->setEffect(state == REACHED || state == CLAIMED ? Effect::None : Effect::Grey);
  reached_->setVisible(state == REACHED || state == CLAIMED);
  claimed_->setVisible(state == CLAIMED);
  if (state == CLAIMED) prizes_[milestone->index].arrive(*picture_, picturesOf(milestone->briefs));
  claim_->setEnabled(state == REACHED);
  claim_->setText(localText(state == CLAIMED ? "NewHand.havePitchReward" : "NewHand.pitchReward"));
}

void LevelRewardItem::showReward(const RewardBriefData* reward) {
  amount_->setText(reward ? NumberFormatter::formatRound(reward->value) : "");
  if (reward && reward->rewardType == CURRENCY) {
    picture_->setSource(StyleManager::texture(kind_->currency(reward->currencyType)));
  } else {
    picture_->setSource(
        reward && reward->rewardType == ITEM ? ResourcePath::getItemImage(reward->iconId) : "");
  }
}
